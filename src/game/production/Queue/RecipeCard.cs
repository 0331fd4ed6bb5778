/*
 * Fills the note with a recipe's figures and places it above the element passed in, within the
 * width of its parent. One call does it all, and a later call overwrites the texts, rows and
 * position.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The note that describes a recipe while its icon is held.</summary>
public sealed class RecipeCard : Component
{
    const float Gap = 60;

    public Label productName = null!, tradingValue = null!, needMoney = null!, productionVal = null!, productivityVal = null!;
    public SceneObject consumptionMoneyItemRt = null!;
    public RectTransform materialItemsRt = null!;

    public void GetInformationData(ProductInformationPage recipe, RectTransform above)
    {
        Object.SetActive(true);
        productName.Text = recipe.name;
        tradingValue.Text = $"${Format.Number(recipe.tradingValue)}";
        needMoney.Text = Format.Number(recipe.needMoney);
        productionVal.Text = Format.Signed(recipe.productionVal);
        productivityVal.Text = Format.Duration(recipe.parturitionTime);
        consumptionMoneyItemRt.SetActive(recipe.needMoney > 0);
        materialItemsRt.Object.SetActive(recipe.needMoney == 0);
        materialItemsRt.ShowRows(recipe.consumableMaterial,
            (AmountChip chip, GoodsAmount input) => chip.Show(input.Goods.Icon, $"×{input.Count}"));

        // Half the free width: in a parent 1000 wide, a note 400 wide may have its centre from
        // -300 to 300. The note must not be wider than its parent, because Math.Clamp throws when
        // its lower bound exceeds its upper one.
        var maxX = (((RectTransform)Transform.Parent!).Width - ((RectTransform)Transform).Width) / 2;
        Transform.Position = new(Math.Clamp(above.Center.X, -maxX, maxX), above.Center.Y + above.Height / 2 + Gap, 0);
    }
}
