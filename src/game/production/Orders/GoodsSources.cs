using Quarnel.Rules;

namespace Quarnel;

/// <summary>Takes the player to where a material comes from.</summary>
public static class GoodsSources
{
    public static bool IsOnAnotherMap(GoodsInfo goods) =>
        goods.Kind is GoodsKind.Product or GoodsKind.RecipePages && AreaOf(goods) == "";

    /// <param name="from">
    /// The window that the player leaves. It stays open if the source is on another map or still locked.
    /// </param>
    public static void GoTo(GoodsInfo goods, Window? from)
    {
        if (IsOnAnotherMap(goods))
        {
            Bus.Fire(Msg.Tips, Format.Text("goodsMadeElsewhere", goods.Name));
            return;
        }
        if (IsLocked(goods))
        {
            Bus.Fire(Msg.Tips, Format.Text("goodsLocked", goods.Name));
            return;
        }
        from?.Close();
        switch (goods.Kind)
        {
            case GoodsKind.Product:
                Hud.CurOrderJumpToManufacture.productId = goods.Id;
                Hud.PositionAreaGoto(AreaOf(goods), isGotoEmployees: (int)GotoKind.Queue);
                break;
            case GoodsKind.RecipePages:
                Hud.PositionAreaGoto(AreaOf(goods), isGotoEmployees: (int)GotoKind.Raffle);
                break;
            case GoodsKind.BuildingMaterial when StarLevels.HasTrucks(Player.m_mapId):
                Hud.OrderInterfaceInit(goods.Id);
                break;
            case GoodsKind.BuildingMaterial:
                Windows.Open<SpecialShopInterface>();
                break;
            default:
                LookAtStorehouse();
                Hud.WarehouseInterfaceInit();
                break;
        }
    }

    /// <summary>Does nothing in the production view, which has a camera of its own.</summary>
    public static void LookAtStorehouse()
    {
        var camera = CameraController.Instance;
        if (!camera.IsProductionAreaCamera()) camera.LookRegion(AreaName.Storehouse, showUI: false);
    }

    /// <summary>Orders and the storehouse open with a task.</summary>
    static bool IsLocked(GoodsInfo goods) =>
        goods.Kind is not (GoodsKind.Product or GoodsKind.RecipePages) && !Hud.isThreeLvUnlock;

    static string AreaOf(GoodsInfo goods) =>
        goods.Kind == GoodsKind.RecipePages ? MapTraits.Current.SellingArea : goods.Recipe?.Region?.RegionName ?? "";
}
