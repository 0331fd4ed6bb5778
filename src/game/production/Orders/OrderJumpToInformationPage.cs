/*
 * Shows what one run of a recipe costs, as a cash row or a row per material, and lets the row of a
 * short material point the recipe tabs at that material's own recipe; that button and a tap on the
 * note both hide it.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The note in the queue panel that lists what an ordered product needs.</summary>
public sealed class OrderJumpToInformationPage : Component, IPointerClick
{
    public Image ico = null!;
    public Label productNameTex = null!;
    public RectTransform materialItemsRt = null!;
    public OrderJumpToPage cashRow = null!;

    public void Init(ProductInformationPage recipe, RecipeTabs tabs)
    {
        SetActive(true);
        ico.Sprite = recipe.Product.Icon;
        productNameTex.Text = Format.Text("queueNeeds", recipe.name);
        cashRow.Object.SetActive(recipe.needMoney > 0);
        var cash = FindSprite("cash");
        // Without an action the row shows no button, even when the cash is short.
        cashRow.Init(cash, Format.Number(recipe.needMoney), recipe.IsManufacture, onGoTo: null);
        materialItemsRt.ShowRows(recipe.consumableMaterial, (OrderJumpToPage row, GoodsAmount input) =>
            row.Init(input.Goods.Icon, Format.Stock(input.Goods.Held, input.Count), input.IsHeld, () => GoTo(input.Goods, tabs)));
    }

    public void SetActive(bool isActive) => Object.SetActive(isActive);

    public void OnPointerClick(Pointer pointer) => SetActive(false);

    void GoTo(GoodsInfo input, RecipeTabs tabs)
    {
        // A material without a recipe only closes the note.
        if (input.Recipe is { } recipe) tabs.PointAt(recipe);
        SetActive(false);
    }
}
