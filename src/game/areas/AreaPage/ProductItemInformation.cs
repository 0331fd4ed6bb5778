using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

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
            icon.Sprite = FindSprite(facility.goodsIconName + "03");
            nameText.Text = facility.goodsName;
            detailText.Text = Format.Text("productFacility", facility.level, facility.productPower);
            return;
        }
        var product = recipe.Int("product");
        var facade = Tables.Row("MaterialFacade", product);
        var seconds = Math.Ceiling(recipe.Number("need_power") / Math.Max(1, facility.productPower));
        icon.Sprite = FindSprite(facade.Text("icon_normal"));
        nameText.Text = NameOf(facade.Text("string"));
        detailText.Text = Format.Text("productRun", recipe.Int("count"), Format.Duration(seconds),
            Format.Number(Tables.Row("Material", product).Number("price")));
    }
}
