/*
 * Follows the two daily offers across midnight and counts the requests that claim them. OpenChests
 * opens the store and returns the chest tiles, and CloseReward waits until the reward window has
 * gone, after which the balances can be compared with the server. BeforeMidnight starts the clock
 * two minutes before the day changes, so a test passes midnight within a short run.
 */
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>The chests for time online and the sales promotion, which both restart each day.</summary>
public sealed class DailyRewardTests
{
    const string WatchButton = "FunctionInterface/SalesPromotion(Clone)/Bg/WatchTheVideo/WatchBtn";

    static readonly GameOptions BeforeMidnight = new()
    {
        Date = new DateTime(2026, 6, 1, 23, 58, 0),
        ChangeTables = tables =>
        {
            // Each chest gets a waiting time of 20 seconds, so two of them can be opened before
            // the day ends.
            foreach (var chest in tables.Rows("OnlineTime")) chest.Add("times", "20");
        },
    };

    [Fact]
    public void Chests_open_one_after_another_and_begin_anew_at_midnight()
    {
        using var game = GameFixture.StartWithHotel(options: BeforeMidnight);
        var tiles = OpenChests(game);
        // A chest that cannot be opened yet shows its contents instead.
        game.Tap(tiles[1]);
        Assert.Equal(["×5", "×30", "×3"], game.Texts("OnLineParticularsPage(Clone)/Count"));
        game.Tap("OnLineParticularsPage(Clone)/Close");

        foreach (var tile in tiles.Take(2))
        {
            game.WaitUntil(() => tile.getButton.Object.IsActive, seconds: 25);
            game.Tap(tile.getButton, wait: 1);
            // The diamonds are held aside until the reward window closes. It is 5 for the second
            // chest too, not 10, so the first amount has been cleared by then.
            Assert.Equal(5, game.Player.TempDiamond);
            // The second chest alone brings materials, so the banner must show for it and not for
            // the first.
            Assert.Equal(tile == tiles[1], game.Shown("GetMaterialTips(Clone)/BG"));
            CloseReward(game);
            game.AssertBalancesMatchServer();
        }
        // The last number of the request is the chest, counted from 1.
        Assert.Equal(["7202 1 1", "7202 1 2"], game.Sent(Net_OnlinePrize));
        Assert.Equal([true, true, false, false], tiles.Select(tile => tile.alreadyReceivedRt.IsActive));

        // This chest has been taken, so the tap must not leave the page with its contents open.
        game.Tap(tiles[0]);
        game.WaitUntil(() => OnlineChest.Current!.Id == 1, seconds: 120);
        game.Run(0.5f);
        Assert.False(game.IsOpen<OnLineParticularsPage>());
        // After midnight the first chest is the current one again, and the marks of the day before
        // no longer count.
        Assert.Equal([true, false, false, false], tiles.Select(tile => tile.effectClip.IsActive));
    }

    [Fact]
    public void The_advertising_manager_opens_a_chest_without_waiting()
    {
        using var game = GameFixture.StartWithHotel(player => player.Managers((int)ManagerType.adType));

        var chest = OpenChests(game)[2];
        game.Tap(chest);
        CloseReward(game);
        // The second tap comes after the chest was taken and must not send another request.
        game.Tap(chest);

        Assert.Equal(["7202 3 3"], game.Sent(Net_OnlinePrize));
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void A_promotion_lasts_an_hour_even_over_midnight_and_then_starts_again()
    {
        using var game = GameFixture.StartWithHotel(player => player.PassLevel(12), BeforeMidnight);
        game.Tap("SalesPromotionButton");
        // The diamonds are not earned yet, so this tap must send nothing; the one request below is
        // for the advertisement.
        game.Tap("WatchCount/Diamond");
        game.Tap(WatchButton);
        game.WatchAd();
        game.Run(2);

        Assert.Equal(["7101 1"], game.Sent(Net_C_SalesPromotion));
        Assert.Equal("+10%", game.Text("Earnings/Bonus"));
        // Two seconds of the hour have passed, and the open last digit allows for the time the
        // taps take.
        Assert.StartsWith("59:5", game.Text("EarningsTime"));
        // Passes midnight while the promotion still runs, so bonus and progress must stay. Another
        // hour ends it and sets both back.
        game.Skip(120);
        Assert.Equal(["+10%", "1/6"], [game.Text("Earnings/Bonus"), game.Text("WatchCount/Progress")]);
        game.Skip(3600);
        Assert.Equal(["+0%", "0/6"], [game.Text("Earnings/Bonus"), game.Text("WatchCount/Progress")]);
    }

    [Fact]
    public void The_sixth_step_of_the_promotion_gives_its_diamonds_once()
    {
        using var game = GameFixture.StartWithHotel(player => player.PassLevel(12).Managers((int)ManagerType.adType).Diamonds(0));
        game.Tap("SalesPromotionButton");
        // With the advertising manager a tap counts as a step without an advertisement to watch.
        for (var step = 0; step < 6; step++) game.Tap(WatchButton);
        Assert.True(game.Shown("Diamond/CanReceive"));

        // Three taps in all may claim the diamonds just once: one request, and 30 diamonds from a
        // start at 0.
        game.DoubleTap("WatchCount/Diamond");
        game.Tap("WatchCount/Diamond");

        Assert.Single(game.Sent(Net_C_SalesPromotion, "2"));
        Assert.True(game.Shown("Diamond/Select"));
        game.AssertBalancesMatchServer();
        Assert.Equal(30, game.Player.m_diamondNum);
    }

    static IReadOnlyList<OnlinePrizeItem> OpenChests(GameFixture game)
    {
        game.Tap("StoreButton", wait: 0.8f);
        return game.All<OnlinePrizeItem>();
    }

    /// <summary>
    /// Waits without tapping, because the window closes by itself.
    /// </summary>
    static void CloseReward(GameFixture game) => game.WaitUntil(() => !game.IsOpen<BoxReward>());
}
