using Quarnel.Rules;

namespace Quarnel;

/// <summary>One row of "SceneProductRecipe", and what the player can do with it on the current map.</summary>
public sealed record ProductInformationPage(RowData Row)
{
    public string Id => Row.id;

    public GoodsInfo Product => new(Row.GetValue("product"));

    public string name => Product.Name;

    public int tradingValue => Product.Price;

    /// <summary>The cash price of one run; 0 if it is paid with <see cref="consumableMaterial"/>.</summary>
    public int needMoney => Row.Int("need_money");

    /// <summary>Units per run.</summary>
    public int productionVal => Row.Int("count");

    /// <summary>The work that one run needs.</summary>
    public int productivityVal => Row.Int("need_power");

    public int Level => Row.Int("level");

    /// <summary>The materials that one run consumes. A cash recipe has none: its list names the pages that teach it.</summary>
    public GoodsAmount[] consumableMaterial =>
        needMoney > 0 ? [] : GoodsAmount.Read(Row, "need_material_list", "need_count_list");

    /// <summary>Whether the player can pay for one run.</summary>
    public bool IsManufacture => Map.CashNum >= needMoney && consumableMaterial.All(input => input.IsHeld);

    /// <summary>The duration of one run at the facility's current level.</summary>
    public double parturitionTime => Math.Ceiling(productivityVal / (double)Math.Max(1, productivityPerSecond));

    /// <summary>Why the recipe cannot be started; empty if it can.</summary>
    public string LockReason =>
        Map.StarNum < Row.Int("scene_star") ? Format.Text("starTsTex", Row.Int("scene_star"))
        : productivityPerSecond == 0 ? Format.Text("noBuildTex")
        : "";

    /// <summary>The area of the current map that has this recipe, or null.</summary>
    public RegionData? Region => Map.RegionDatas.FirstOrDefault(region => region.RegionId == Row.GetValue("area"));

    /// <summary>The work per second of the recipe's facility; 0 until it is bought.</summary>
    int productivityPerSecond =>
        Region?.ItemDatas.FirstOrDefault(item => item.Id == Row.GetValue("area_item")) is { Level: > 0 } facility
            ? GlobalDataManater.Economy.Facilities.At(facility.Facility.Item, facility.Level)?.Power ?? 0
            : 0;

    public static ProductInformationPage Of(string recipeId) =>
        new(Tables.Row("SceneProductRecipe", recipeId)!);

    public static ProductInformationPage[] OfArea(string areaId) =>
        [.. Tables.Rows("SceneProductRecipe", "area", areaId).Select(row => new ProductInformationPage(row))];
}
