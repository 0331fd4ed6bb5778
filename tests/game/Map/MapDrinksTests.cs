/*
 * Follows the drinks machine's money button on two maps: it appears when its time comes, hides
 * while the player is away from production, and pays out when clicked.
 */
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
        game.Player.IsInProduct = true;
        game.Run(1);
        Assert.Null(game.Venue.moneyObj);
        // Jumps two seconds past the moment when the money is due.
        game.Skip(game.Player.ShowDropMoneyTime - game.Player.GetCurServerTimeStamp() + 2);
        var button = game.Venue.moneyObj!;
        Assert.True(button.IsActive);
        Assert.InRange(((RectTransform)button.Transform).Width, 100, 200);
        game.Player.IsInProduct = false;
        game.Run(0.1f);
        Assert.False(button.IsActive);
        game.Player.IsInProduct = true;
        game.Run(0.1f);
        // Coming back must show the same button and not create a second one.
        Assert.Same(button, game.Venue.moneyObj);

        var cashBefore = game.Player.GetCurMapData().CashNum;
        button.GetBelow<Button>()!.Clicked!();
        // The cash arrives some time after the click, so the test waits for it before checking
        // that the offer is over.
        game.WaitUntil(() => game.Player.GetCurMapData().CashNum > cashBefore);
        Assert.False(game.Venue.showDropMoney);
    }
}
