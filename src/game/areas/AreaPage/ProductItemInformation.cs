using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A row of the product browser: the facility itself, or one of its products.</summary>
public sealed class ProductItemInformation : Component
{
    public Image icon = null!;
    public Label nameText = null!, detailText = null!;

    /// <param name="recipe">A row of "SceneProductRecipe"; null for the facility's own row.</param>
    public void Init(GoodsUpAttribute facility, RowData? recipe)
    {
        Get<Image>()!.Skin = FindSkin(recipe == null ? "todayCard" : "plainCard");
        if (recipe == null)
        {
            icon.ShowSprite(facility.goodsIconName + "03");
            nameText.Text = facility.goodsName;
            detailText.Text = Format.Text("productFacility", facility.level, facility.productPower);
            return;
        }
        var product = new GoodsInfo(recipe.Int("product"));
        var seconds = Math.Ceiling(recipe.Number("need_power") / Math.Max(1, facility.productPower));
        icon.Sprite = product.Icon;
        nameText.Text = product.Name;
        detailText.Text = Format.Text("productRun", recipe.Int("count"), Format.Duration(seconds),
            Format.Number(product.Price));
    }
}
