/*
 * Checks purchases: store receipts, the diamond shop and rewards for ads. The tests send requests
 * through TestClient and compare the kinds of frames in the reply, the refusal word and the last
 * balances received. Receipts are tested with TestStore switched on, and WithPlayer reads or
 * prepares server state that the replies don't show.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class ShopTests
{
    /// <summary>
    /// A test receipt names its product and ends in a number. The first test shows that seven
    /// digits, another product's name or free text are refused.
    /// </summary>
    const string Token = "test-gift_1-12345678";

    [Fact]
    public void A_receipt_counts_once_for_all_players()
    {
        using var game = new TestGame(settings => settings with { TestStore = true });
        using (var player = game.Login())
        {
            foreach (var wrong in new[] { "test-gift_1-1234567", "test-pack_1-12345678", "bought" })
                Assert.Equal(Refusal.BadRequest, player.Ask(Net_receipt, "app", "gift_1", wrong).Refusal);
            var bought = player.Ask(Net_receipt, "app", "gift_1", Token);
            Assert.Equal("CardItemsChanged KeyedUpdates GiftChanged GiftChanged Balances*", bought.Messages);
            // The gift adds 1000 cash and 50 diamonds to the starting 20000 and 200. The pack
            // below adds 500 diamonds, which makes 750.
            Assert.Equal((21000, 250), (player.Balances.Cash, player.Balances.Diamonds));
            player.Ask(Net_receiptFields, "a", "b", "pack_1", "test-pack_1-12345678");
            Assert.Equal(750, player.Balances.Diamonds);
        }
        // Used receipts must outlast a restart and hold across accounts. The second player gets a
        // reply without any balances, and the tester command then shows 200 diamonds, unchanged.
        game.Restart();
        using var other = game.Login("somebody-else-altogether");
        Assert.Equal("KeyedUpdates*", other.Ask(Net_receipt, "app", "gift_1", Token).Messages);
        Assert.Equal(200, other.Ask(Net_testerCommand, "x").Get<Balances>().Diamonds);
        Assert.Equal([2, 3], game.Login().Me.Gifts.OfType<PurchasesGift>().Single().Bought.Order());
    }

    /// <summary>
    /// Each string is a whole request, code first, that takes the player to another map. Line by
    /// line the purchase is the same, so only the destination differs.
    /// </summary>
    [Theory]
    [InlineData("7020 101")]
    [InlineData("7060 1")]
    public void The_cash_of_a_pack_goes_to_the_hotel(string travel)
    {
        using var game = new TestGame(settings => settings with { TestStore = true });
        using var player = game.Login();
        game.WithPlayer(me => me.Venue.GetArea(TestTables.Restaurant).SetLevel(101400, 3));
        game.WithPlayer(me => me.Venue.GetArea(TestTables.Bar).SetLevel(101500, 3));
        player.Ask(travel.Split(' '));
        // Makes sure that the trip succeeded; otherwise the purchase would be tested at home and
        // prove nothing.
        Assert.NotEqual(1, game.WithPlayer(me => me.CurrentMap));
        var bought = player.Ask(Net_receipt, "app", "gift_1", Token);
        Assert.Equal("CardItemsChanged KeyedUpdates GiftChanged GiftChanged Balances*", bought.Messages);
        // The 1000 cash lands in venue 1, while the venue being visited stays at 20000. Diamonds
        // belong to the player, not to a venue.
        Assert.Equal((21000, 20000, 250), game.WithPlayer(me => (me.GetVenue(1).Cash, me.Venue.Cash, me.Diamonds)));
    }

    [Fact]
    public void Without_the_setting_neither_receipts_nor_tester_commands_count()
    {
        using var game = new TestGame(settings => settings with { Tester = false });
        using var player = game.Login();
        Assert.Equal(Refusal.ServerOff, player.Ask(Net_receipt, "app", "gift_1", Token).Refusal);
        var answer = player.Ask(Net_testerCommand, "AddCash||1000");
        // A disabled tester command is not refused. It gets balances without the star of a primary
        // message, and the cash stays at 20000.
        Assert.Equal("Balances", answer.Messages);
        Assert.Equal(20000, answer.Get<Balances>().Cash);
    }

    [Fact]
    public void Diamonds_buy_gold_and_managers_and_ads_give_some()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_BuyGold, "1");
        // One purchase turns 40 of the 200 diamonds into 10 gold.
        Assert.Equal((160, 10), (player.Balances.Diamonds, player.Balances.Gold));
        Assert.Equal(Refusal.NotFound, player.Ask(Net_BuyGold, "2").Refusal);
        var answer = player.Ask(Net_C_DiamondManager, "3");
        Assert.Equal("Balances GiftChanged*", answer.Messages);
        Assert.Equal(Refusal.AlreadyDone, player.Ask(Net_C_DiamondManager, "3").Refusal);
        Assert.Equal(Refusal.DiamondShort, player.Ask(Net_C_DiamondManager, "1").Refusal);
        Assert.Equal("Balances* DayChanged", player.Ask(Net_AdDiamondBox, "1").Messages);
        player.Ask(Net_AdDiamondBox, "1");
        // From 160, the manager's price goes off and two ads are added, which leaves 70. The third
        // ad exceeds the limit.
        Assert.Equal(70, player.Balances.Diamonds);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_AdDiamondBox, "1").Refusal);
    }
}
