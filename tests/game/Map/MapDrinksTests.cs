using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class MapDrinksTests
{
    [Theory]
    [InlineData(1, "restaurant")]
    [InlineData(2, "local_store")]
    public void The_drinks_machine_offers_its_money_once_while_the_player_works_beside_it(int map, string shop)
    {
        using var game = GameFixture.Start(player => player.Map(map).Area(shop, 1));
        var hud = new SceneObject("Hud", transform: new RectTransform()).Add<Hud>();
        game.World.SetService<IVenueHud>(hud);
        game.Player.IsInProduct = true;
        game.Run(1);
        Assert.Null(game.Venue.moneyObj);
        game.Skip(game.Player.ShowDropMoneyTime - game.Player.GetCurServerTimeStamp() + 2);
        var button = game.Venue.moneyObj!;
        Assert.True(button.IsActive);
        game.Player.IsInProduct = false;
        game.Run(0.1f);
        Assert.False(button.IsActive);
        game.Player.IsInProduct = true;
        game.Run(0.1f);
        Assert.Same(button, game.Venue.moneyObj);

        button.GetBelow<Button>()!.Clicked!();
        game.Run(1);
        Assert.True(hud.Gained > 0);
        Assert.False(game.Venue.showDropMoney);
    }

    sealed class Hud : Component, IVenueHud
    {
        public int Gained { get; private set; }

        public bool isThreeLvUnlock => true;

        public Vector3 CashCounter => default;

        public void WarehouseInterfaceInit() { }

        public void DiamondOrGreenBackEffectInit(
            int iType, Vector3 startPos, Vector3 endPos, int earningsVal, int effectLayer, bool isGreenBackUp) =>
            Gained += earningsVal;
    }
}
