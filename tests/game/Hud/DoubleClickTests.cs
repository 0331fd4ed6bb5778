/*
 * Plays double taps against a running game and checks whether the second press counts. One theory
 * walks a table of openers in a single game: an opener navigates to a control and returns its
 * screen point, the point is double-tapped, and the windows are closed before the next opener
 * runs. The two other tests count sent messages or read the resulting figures, first for controls
 * that must take one press only, then for controls that must take both.
 */
using System.Numerics;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class DoubleClickTests
{
    const string Room = "front_desk";

    /// <summary>
    /// Each opens what it needs and returns a point where the first click brings something else under the pointer, or gives the
    /// control another meaning.
    /// </summary>
    static readonly Func<GameFixture, Vector2>[] examples =
    [
        game => game.Reach("OfflineEarnings(Clone)/Enter"),
        game => game.Reach("SettingButton"),
        game => game.Reach("Stars"),
        game => game.Reach("StatisticsButton"),
        game =>
        {
            game.Arrive(AIActionEventType.SponsorArrive);
            return game.Reach("TriggerEvent(Clone)");
        },
        game =>
        {
            game.Tap("ContributingStaffButton");
            game.Tap("MainUI/GetCardButton", wait: 1);
            return game.Reach("BuyBoxItem[1]/ParticularButton/panel");
        },
        game =>
        {
            OpenWarehouse(game);
            // Moves the point right by an eighth of the screen width, for example 135 on a width
            // of 1080, and keeps its height.
            var rightHalf = new Vector2(game.World.Host.ScreenSize.X / 8, 0);
            return game.Reach("AdUnlockOrProductionBtn") + rightHalf;
        },
        game =>
        {
            OpenWarehouse(game);
            game.Tap("GoodsTab");
            game.Tap("warehouseGoodsItem[0]");
            // The theory stocks 12 of these goods and the amount starts at the full stock, so
            // eleven presses leave 1 to sell.
            for (var i = 0; i < 11; i++) game.Tap("Less");
            return game.Reach("Sell");
        },
        game =>
        {
            game.Tap("StatisticsButton");
            game.Tap("EmployeePageButton");
            game.Tap("StaffList/restaurant/Unfold", wait: 0.5f);
            return game.Reach("Dismiss");
        },
        game =>
        {
            game.Offer(1);
            game.Play<RepairPipesGameWindow>();
            return game.Reach("TipButton");
        },
        game =>
        {
            // The area's page covers the lower part of the screen.
            var center = ModelManager.Instance.GetRegionCentreByName(Room);
            // Run comes before the point is computed, because a screen position depends on where
            // the camera stands by then.
            CameraController.Instance.Center(center - new Vector3(10, 0, 10), size: 20);
            game.Run(1);
            return ScreenPoints.InVenue(center, Room);
        },
    ];

    [Theory]
    [InlineData(0.15f)]
    [InlineData(0.4f)]
    public void The_second_click_does_nothing(float pause)
    {
        using var game = GameFixture.Start(player =>
            player.OpenHotel().Rich().CardProps(50).Goods(2001, 12).Staff("restaurant", 4).Away(600));
        // The time away has to come before the loop: the first example presses a button in the
        // offline earnings window without opening it.
        game.Restart(awaySeconds: 300);
        // The examples share one game, so what one of them buys, sells or dismisses is still gone
        // for the next.
        foreach (var example in examples)
        {
            game.DoubleTap(example(game), pause);
            CloseAll(game);
        }
    }

    [Fact]
    public void A_double_click_buys_a_facility_without_its_first_upgrade_and_activates_a_card_without_raising_it()
    {
        // The player has fragments of card 1 but not the card, so the first press on its button
        // activates it.
        using var game = GameFixture.Start(player => player.OpenHotel().Rich().Area("room_1").CardFragments(1, 1000));
        game.OpenArea("room_1");
        game.SelectFacility(2);
        game.DoubleTap("UpButton");
        Assert.Single(game.Sent(SocketMessage.Net_upgrade));
        CloseAll(game);

        game.OpenFromTray("CardButton");
        game.DoubleTap("Card1/LvButton");
        Assert.Single(game.Sent(SocketMessage.Net_CardUpgrade));
    }

    [Fact]
    public void Fast_clicks_count_where_they_are_meant()
    {
        // Owning card 1 besides its fragments is the difference from the test above: both presses
        // now raise it.
        using var game = GameFixture.Start(player =>
            player.OpenHotel().Rich().Area("room_1").Goods(2001, 12).Card(1).CardFragments(1, 1000));
        game.OpenArea("room_1");
        game.SelectFacility(0);
        game.DoubleTap("UpButton");
        Assert.Equal(2, game.Sent(SocketMessage.Net_upgrade).Count);
        CloseAll(game);

        game.OpenFromTray("CardButton");
        game.DoubleTap("Card1/LvButton");
        Assert.Equal(2, game.Sent(SocketMessage.Net_CardUpgrade).Count);
        CloseAll(game);

        OpenWarehouse(game);
        game.Tap("GoodsTab");
        game.Tap("warehouseGoodsItem[0]");
        game.DoubleTap("Less");
        Assert.Equal("×10", game.Text("warehouseSalesInterface/Amount"));
        CloseAll(game);

        game.Offer(1);
        game.Play<RepairPipesGameWindow>();
        var pipe = game.All<Item>().First(item => item.IsPipe).Cell;
        var turn = pipe.Turn;
        game.DoubleTap(ScreenPoints.Of(pipe.Object));
        // Four quarter turns bring a pipe back, so both sides are taken modulo 4: from turn 3, two
        // presses give (3 + 2) % 4 = 1.
        Assert.Equal((turn + 2) % 4, pipe.Turn % 4);
        CloseAll(game);

        game.OpenFromTray("SelectMapButton1");
        game.DoubleTap("BetsFrame1/Red");
        Assert.Equal("20", game.Text("BetsText/Count"));
    }

    static void CloseAll(GameFixture game)
    {
        // Iterates over a copy, because closing a window may change the collection.
        foreach (var window in Windows.All.ToArray()) window.Close();
        game.Run(1);
    }

    static void OpenWarehouse(GameFixture game)
    {
        game.Tap("TrucksButton");
        game.Tap("OrderInterface/Warehouse", wait: 1);
    }
}
