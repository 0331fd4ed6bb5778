/*
 * Takes one ad after another through the same bad connection. The table gives each ad a player,
 * the taps that lead to it and a count taken from the server's record. The test starts the ad,
 * breaks the connection twice around the payment request and expects the count to rise by exactly
 * one.
 */
using Quarnel.Rules;
using ServerPlayer = Quarnel.Server.Player;

namespace Quarnel.Game.Tests;

/// <summary>A watched ad pays exactly once, although the connection breaks during the ad and again before the reply.</summary>
public sealed class PaidByAdTests
{
    /// <summary>The flying box and the offer to raise the wheel's prizes come after three minutes.</summary>
    const int MaxWaitSeconds = 200;

    /// <summary>For each ad, the player, the taps that start it, and the number of times that it has paid.</summary>
    static readonly Dictionary<AdEventId, (Action<PlayerSetup> Player, string[] Taps, Func<ServerPlayer, long> Count)> ads = new()
    {
        [AdEventId.Reward_gold] = (player => player.PassLevel(4).ReservedGold(500).Gold(0),
            ["FunctionSelect", "SelectMapButton2", "extract"], player => player.Gold / 200),
        [AdEventId.Sales_Promotion] = (player => player.PassLevel(12),
            ["SalesPromotionButton", "WatchTheVideo/WatchBtn"], player => player.Day[DayKey.PromotionAds]),
        [AdEventId.normalchest_click] = (
            player => player.With(record => record.StartDay()).With(record => record.Day.FreeBoxes = 1),
            ["StoreButton", "BuyBoxItem[0]/buyButton"], player => player.Day.AdBoxes),
        [AdEventId.AddEmployPlace] = (player => player.Staff("restaurant", 5),
            ["ProductionButton", "BtnGroup/Employee", "ExtraPlace"], player => player.Venue.Areas.Sum(area => area.FreePlaces)),
        [AdEventId.Reward_Animal_Feed] = (player => player.Map(101),
            ["Animal_Paradise_FeedBtn", "VideoFeed"], player => player.Day.Feeds),
        [AdEventId.Reward_Production_New] = (_ => { },
            ["ProductionButton", "FabricateBtn", "Recipe/2002", "adBtn"], player => player.Recipes.Count),
        [AdEventId.Daily_LogIn] = (_ => { }, ["dailyLogInBtn", "CollectTwice"], player => player.SignInDays),
        [AdEventId.ProductionUnlock] = (_ => { },
            ["TrucksButton", "OrderInterface/Warehouse", "GiftBoxCard[1]", "AdUnlockOrProductionBtn"],
            player => player.Recipes.Count),
        [AdEventId.FinishGiftBox] = (_ => { },
            ["TrucksButton", "OrderInterface/Warehouse", "AdUnlockOrProductionBtn", "adProductionBtn"],
            player => player.Materials.GetValueOrDefault(4001)),
        [AdEventId.ProductFlyBox] = (player => player.Diamonds(0),
            ["ProductionButton", "FlyingBox", "FlightBox/GetBtn"], player => player.Diamonds / 2),
        [AdEventId.ProductRollDouble] = (_ => { },
            ["ProductionButton", "RaffleUpBtn", "Double/btn"], player => player.Raffle.Multiplier),
    };

    /// <summary>
    /// Built from the table's keys, so a new entry there becomes a test case without further
    /// changes.
    /// </summary>
    public static TheoryData<AdEventId> Ads => [.. ads.Keys];

    [Theory]
    [MemberData(nameof(Ads))]
    public void A_watched_ad_pays_once_on_a_bad_connection(AdEventId ad)
    {
        var (setup, taps, count) = ads[ad];
        // The entry's setup runs after TasksThrough, so it adds to a player who has already come
        // that far.
        using var game = GameFixture.Start(player => setup(player.TasksThrough(110)));
        foreach (var path in taps)
        {
            // Some buttons appear only after a while, so time passes in steps of five seconds, up
            // to 200, until the button is shown.
            for (var waited = 0; !game.Shown(path) && waited < MaxWaitSeconds; waited += 5) game.Skip(5);
            game.Tap(path, wait: 1);
        }
        // Taken after the last tap, so that whatever the taps themselves change is not counted as
        // payment.
        var before = game.OnServer(count);

        game.DropConnection();
        game.WaitForMessage(Msg.AdDoneCallback);
        // Replies are held before the connection is cut, so the client cannot learn whether its
        // request was handled and has to send it again.
        game.HoldReplies();
        game.CutConnection();
        // A request must still be waiting for its reply, otherwise the second break would test
        // nothing.
        Assert.NotEqual("", game.Socket.Resend.sendType);
        game.RestoreConnection();
        game.Run(2);

        Assert.Equal("", game.Socket.Resend.sendType);
        // Each count is scaled so that one payment adds 1. For Reward_gold, 200 gold from a start
        // of 0 gives 1, and a double payment of 400 would give 2.
        Assert.Equal(before + 1, game.OnServer(count));
        Assert.Empty(game.Fired(Msg.RequestRefused));
    }
}
