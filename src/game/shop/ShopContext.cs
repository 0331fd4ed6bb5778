using System.Globalization;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Shortcuts that the shop's windows share. Import with <c>using static</c>.</summary>
static class ShopContext
{
    public static ShopRules Prices => new(Tables);

    /// <summary>A price in real money, such as "$1,234.5".</summary>
    public static string StorePrice(float price) => "$" + price.ToString("#,0.0#", CultureInfo.InvariantCulture);

    public static void FlyToWarehouse(RectTransform source, Picture? goods) =>
        Hud.RewardGoodsEffectInit(source.Center.AsVector3(), Hud.uiMainInterface.warehouseRt.Position, goods);
}
