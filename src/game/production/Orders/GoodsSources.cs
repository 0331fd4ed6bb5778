namespace Quarnel;

/// <summary>Takes the player to where a material comes from.</summary>
public static class GoodsSources
{
    static ServiceUpManage Hud => ServiceUpManage.instance!;

    /// <param name="from">The window that the player leaves. It stays open if the source is on another map.</param>
    public static void GoTo(GoodsInfo goods, Window? from)
    {
        var area = goods.Kind == GoodsKind.RecipePages ? MapTraits.Current.SellingArea : goods.Recipe?.Region?.RegionName ?? "";
        if (goods.Kind is GoodsKind.Product or GoodsKind.RecipePages && area == "")
        {
            Bus.Fire(Msg.Tips, Format.Text("goodsMadeElsewhere", goods.Name));
            return;
        }
        from?.Close();
        switch (goods.Kind)
        {
            case GoodsKind.Product:
                Hud.CurOrderJumpToManufacture.productId = goods.Id;
                Hud.PositionAreaGoto(area, isGotoEmployees: (int)GotoKind.AreaPage);
                break;
            case GoodsKind.RecipePages:
                Hud.PositionAreaGoto(area, isGotoEmployees: (int)GotoKind.Raffle);
                break;
            case GoodsKind.BuildingMaterial:
                Hud.OrderInterfaceInit(goods.Id);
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
        if (!camera.IsProductionAreaCamera()) camera.LookRegion(MapTaps.Storehouse, showUI: false);
    }
}
