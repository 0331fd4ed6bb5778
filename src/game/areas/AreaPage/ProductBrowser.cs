using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Lists what a facility of a production area makes. It takes the place of the area page while it is shown.</summary>
public sealed class ProductBrowser : Component
{
    public RectTransform productBrowseContentRt = null!;
    public Button exitButton = null!, exitMaskButton = null!;

    AreaEmployeeAttribute area = null!;
    SceneObject pageLayout = null!;

    /// <summary>The facility to list. By default it is that of the area's first recipe.</summary>
    public int? curFacilitiesId { get; set; }

    public void SetUp(AreaEmployeeAttribute area, Button openButton, SceneObject pageLayout)
    {
        this.area = area;
        this.pageLayout = pageLayout;
        openButton.Clicked = ProductionBrowseOnClick;
        exitButton.Clicked = exitMaskButton.Clicked = ExitProductItemInformationOnClick;
    }

    void ProductionBrowseOnClick()
    {
        var facilities = area.Facilities;
        var facility = facilities.Find(each => curFacilitiesId is { } id ? each.facilitiesId == id : RecipesOf(each).Any())
            ?? facilities[0];
        SetShown(true);

        // The row without a recipe is the facility's own.
        productBrowseContentRt.ShowRows([null, .. RecipesOf(facility)],
            (ProductItemInformation row, RowData? recipe) => row.Init(facility, recipe));
    }

    void ExitProductItemInformationOnClick() => SetShown(false);

    static IEnumerable<RowData> RecipesOf(GoodsUpAttribute facility) =>
        Tables.Rows("SceneProductRecipe", "area_item", facility.facilitiesId);

    void SetShown(bool isShown)
    {
        Object.SetActive(isShown);
        pageLayout.SetActive(!isShown);
    }
}
