/*
 * Tests cards, card boxes and sending staff to other maps. The tests put fragments, keys or staff
 * straight into the player's state, then send requests and check the messages, what was spent and
 * what came back. The effects of cards are checked by their results, such as a lower price or a
 * shorter trip.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class CardTests
{
    [Fact]
    public void Fragments_upgrade_a_card_and_its_effect_applies_immediately()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.CardShort, player.Ask(Net_CardStage, "1").Refusal);
        // Nine fragments pay for exactly three steps: getting the card, one upgrade and the
        // promotion. That is why the total is 0 after the promotion.
        game.WithPlayer(me => me.CardItems[201] = 9);
        Assert.Equal("CardItemChanged CardChanged* CardEffectChanged", player.Ask(Net_CardStage, "1").Messages);
        Assert.Equal(15, player.Ask(Net_immediateIncome, "1014", "1", "1", "2").Get<Booked>().Amount);
        // The card is already owned, so asking for it again is refused and costs no fragments.
        Assert.Equal(Refusal.NotReady, player.Ask(Net_CardStage, "1").Refusal);
        Assert.Equal(new CardEffectChanged(1, 100), player.Ask(Net_CardUpgrade, "1").Get<CardEffectChanged>());
        // At the stage's maximum level, an upgrade promotes the card, which adds an effect.
        var promoted = player.Ask(Net_CardUpgrade, "1");
        Assert.Equal(new CardRecord { Id = 1, Level = 2, Stage = 2 }, promoted.Get<CardChanged>().Card);
        Assert.Equal(0, promoted.Get<CardItemChanged>().Total);
        player.Ask(Net_upgrade, "1002", "100200");
        // The effect added by the promotion lowers the upgrade's price from 200 to 180. The 15 is
        // the income booked above.
        Assert.Equal(20000 + 15 - 180, player.Balances.Cash);
        // Replaces the card with one at its last level, to reach the limit without collecting more
        // fragments.
        game.WithPlayer(me => me.Cards = [new CardRecord { Id = 1, Level = 3, Stage = 2 }]);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_CardUpgrade, "1").Refusal);
    }

    /// <summary>
    /// The same request for box 1 is first free, then counts as an ad and is then refused. Boxes 2
    /// and 3 have a price, in card items and in diamonds.
    /// </summary>
    [Fact]
    public void Boxes_open_free_once_then_for_an_ad_then_for_their_price()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var free = player.Ask(Net_buyCardBox, "2", "1");
        Assert.Equal("CardItemsChanged GiftChanged GotCards*", free.Messages);
        Assert.IsType<FreeBoxGift>(free.Get<GiftChanged>().Gift);
        Assert.Equal(2, free.Get<GotCards>().Counts.Values.Sum());
        Assert.IsType<AdBoxGift>(player.Ask(Net_buyCardBox, "2", "1").Get<GiftChanged>().Gift);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_buyCardBox, "2", "1").Refusal);
        Assert.Equal(Refusal.CardShort, player.Ask(Net_buyCardBox, "0", "2").Refusal);
        // Box 2 is paid with card item 100, and three of them are enough.
        game.WithPlayer(me => me.CardItems[100] = 3);
        Assert.Equal("CardItemChanged CardItemsChanged GotCards*", player.Ask(Net_buyCardBox, "0", "2").Messages);
        Assert.Equal("Balances CardItemsChanged GotCards*", player.Ask(Net_buyCardBox, "0", "3").Messages);
        // Box 3 took 30 of the 200 diamonds; the boxes before it took none.
        Assert.Equal(170, player.Balances.Diamonds);
    }

    [Fact]
    public void A_dispatch_to_another_map_returns_with_a_reward()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me =>
        {
            me.OpenMap(2);
            me.Venue.GetArea(Bar).Staff.AddRange([1, 2, 3, 4]);
        });
        // Naming the same card twice is refused like naming one that is not on the bar's staff.
        Assert.Equal(Refusal.NotFound, Send(201, 3, 3).Refusal);
        Assert.Equal(Refusal.NotFound, Send(201, 3, 5).Refusal);
        Assert.Equal(Refusal.Locked, Send(101, 3, 4).Refusal);
        Assert.Equal(Refusal.Locked, Send(204, 3, 4).Refusal);
        // One of them halves the time, the other brings 30 % more.
        Assert.Equal(game.Now + 300, Send(201, 3, 4).Pairs<DispatchStarted>().Single().Dispatch.Finish);
        // Cards 3 and 4 are away now, so they cannot be sent elsewhere. Cards 1 and 2 are free,
        // but the place is taken.
        Assert.Equal(Refusal.NotFound, Send(202, 3, 4).Refusal);
        Assert.Equal(Refusal.PlaceFull, Send(201, 1, 2).Refusal);
        Assert.Equal(Refusal.NotReady, player.Ask(Net_ReceiveDispatch, "1", "201").Refusal);
        player.Wait(300);
        // A trip that has ended can no longer be recalled, only received.
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_RecallDispatch, "1", "201").Refusal);
        var home = player.Ask(Net_ReceiveDispatch, "1", "201");
        Assert.Equal("KeyedUpdates CardItemsChanged Balances* KeyedUpdates", home.Messages);
        // The place gives 10 of the material, and 30 % more makes 13.
        Assert.Equal((13L, 1L), (home.Pairs<MaterialChanged>().Single().Total, home.Get<CardItemsChanged>().Totals[100]));
        // Receiving removes the dispatch, so there is nothing left to recall.
        Assert.Equal(Refusal.NotFound, player.Ask(Net_RecallDispatch, "1", "201").Refusal);

        Answers Send(int place, int first, int second) =>
            player.Ask(Net_DispatchConfirm, "1", "1", $"{place}", "1", "2", $"{first}", $"{second}");
    }
}
