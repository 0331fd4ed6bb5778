using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Lists what the facilities of a production area make. It takes the place of the area page while it is shown.
/// </summary>
public sealed class ProductBrowser : Component
{
    public RectTransform productBrowseContentRt = null!;
    public Button exitButton = null!, exitMaskButton = null!;

    AreaEmployeeAttribute area = null!;
    SceneObject pageLayout = null!;

    /// <summary>The facility to list; by default every one that can produce.</summary>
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
        SetShown(true);
        var facilities = area.Facilities.Where(each =>
            curFacilitiesId is { } id ? each.facilitiesId == id : each.productPower > 0 && RecipesOf(each).Any());

        // The row without a recipe is the facility's own.
        var rows = facilities.SelectMany(facility => RecipesOf(facility).Prepend(null), (facility, recipe) => (facility, recipe));
        productBrowseContentRt.ShowRows(rows,
            (ProductItemInformation row, (GoodsUpAttribute Facility, RowData? Recipe) item) =>
                row.Init(item.Facility, item.Recipe));
    }

    void ExitProductItemInformationOnClick() => SetShown(false);

    static IEnumerable<RowData?> RecipesOf(GoodsUpAttribute facility) =>
        Tables.Rows("SceneProductRecipe", "area_item", facility.facilitiesId);

    void SetShown(bool isShown)
    {
        Object.SetActive(isShown);
        pageLayout.SetActive(!isShown);
    }
}
