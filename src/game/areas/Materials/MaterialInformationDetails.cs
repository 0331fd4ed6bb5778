using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Describes a material, and takes the player from the owning window to where the material comes from.</summary>
public sealed class MaterialInformationDetails : Component, IDismissible
{
    public SceneObject itemDetailsRt = null!, productPage = null!;
    public Image curIco = null!;
    public Label curNameTex = null!, describeTex = null!;
    public RectTransform facts = null!, inputs = null!;
    public Button goButton = null!;

    /// <summary>The row of "Material" that is shown.</summary>
    public string curItemId { get; private set; } = "";

    public bool IsShown => itemDetailsRt.IsActive;

    bool IsMadeElsewhere => GoodsSources.IsOnAnotherMap(new GoodsInfo(curItemId));

    RowData? MaterialRow => Tables.Row("Material", curItemId.ToInt());

    /// <summary>Adds the popup, hidden, to a window.</summary>
    public static MaterialInformationDetails Create(Window owner) =>
        Templates.Create<MaterialInformationDetails>("ItemDetails", owner.Transform)!;

    /// <summary>
    /// The production power of a facility of an area; 1 if the area has no such facility. The game does not use it.
    /// </summary>
    public static int EstimateFacilityIsUnlock(int facilityId, string areaName) =>
        AreaEmployeeAttribute.Of(areaName).Facilities.Find(each => each.facilitiesId == facilityId)?.productPower ?? 1;

    /// <summary>Goes to a material's source at once. If that is on another map, the popup describes the material.</summary>
    public void SetData(string itemId)
    {
        curItemId = itemId;
        if (IsMadeElsewhere) Show(itemId);
        else GoToTarget();
    }

    /// <summary>Shows the popup, whose button goes to the material's source.</summary>
    public void Show(string itemId)
    {
        curItemId = itemId;
        Cues.PlayMenu(isOpen: true);
        var goods = new GoodsInfo(itemId);
        var isProduct = goods.Kind == GoodsKind.Product;
        itemDetailsRt.SetActive(true);
        curIco.Sprite = goods.Icon;
        curNameTex.Text = goods.Name;
        describeTex.Text = goods.Description;
        describeTex.Object.SetActive(!isProduct);
        productPage.SetActive(isProduct);
        goButton.Clicked = GoToTarget;
        goButton.Reason = IsMadeElsewhere ? Format.Text("materialElsewhere") : "";
        if (isProduct) ShowRecipe(goods.Recipe);
    }

    public void ShadeHidle()
    {
        if (!IsShown) return;
        Cues.PlayMenu(isOpen: false);
        itemDetailsRt.SetActive(false);
    }

    void IDismissible.Dismiss() => ShadeHidle();

    /// <summary>Closes the owning window and opens the production view, the orders or the warehouse.</summary>
    public void GoToTarget() => Hud.GoToSourceOf(curItemId, Object.GetAbove<Window>());

    void ShowRecipe(ProductInformationPage? recipe)
    {
        var needs = recipe?.consumableMaterial ?? [];
        inputs.Object.SetActive(needs.Length > 0);
        inputs.ShowRows(needs, (MaterialItem cell, GoodsAmount need) => cell.SetData(need.Goods.Icon, $"{need.Count}"));
        List<Fact> shown =
        [
            new("box", "factStock", Format.Number(Hud.GetMaterialSum(curItemId))),
            new("clock", "factTime", Format.Duration(recipe?.parturitionTime ?? 0)),
        ];
        if (needs.Length == 0) shown.Add(new(CashIcon, "factPrice", Format.Number(MaterialRow.Number("price"))));
        FactCard.ShowAll(facts, shown);
    }
}
