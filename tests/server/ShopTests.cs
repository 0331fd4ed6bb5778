using Quarnel.Rules;

namespace Quarnel.Server.Tests;

public class ShopTests
{
    const string Token = "test-gift_1-12345678";

    [Fact]
    public void A_receipt_counts_once_for_all_players()
    {
        using var game = new TestGame(settings => settings with { TestStore = true });
        using (var player = game.Login())
        {
            foreach (var wrong in new[] { "test-gift_1-1234567", "test-pack_1-12345678", "bought" })
                Assert.Equal(Refusal.BadRequest, player.Ask("700c", "app", "gift_1", wrong).Refusal);
            Assert.Equal("a039 a00a a014 a014 a020*", player.Ask("700c", "app", "gift_1", Token).Codes);
            Assert.Equal((21000, 250), (player.Balances.Cash, player.Balances.Diamonds));
            player.Ask("700b", "a", "b", "pack_1", "test-pack_1-12345678");
            Assert.Equal(750, player.Balances.Diamonds);
        }
        game.Restart();
        using var other = game.Login("somebody-else-altogether");
        Assert.Equal("a00a*", other.Ask("700c", "app", "gift_1", Token).Codes);
        Assert.Equal(200, other.Ask("0000", "x").Get<Balances>().Diamonds);
        Assert.Equal([2, 3], game.Login().Me.Gifts.OfType<PurchasesGift>().Single().Bought.Order());
    }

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
        Assert.NotEqual(1, game.WithPlayer(me => me.CurrentMap));
        var bought = player.Ask("700c", "app", "gift_1", Token);
        Assert.Equal("a039 a00a a014 a014 a020*", bought.Codes);
        Assert.Equal((21000, 20000, 250), game.WithPlayer(me => (me.GetVenue(1).Cash, me.Venue.Cash, me.Diamonds)));
    }

    [Fact]
    public void Without_the_setting_neither_receipts_nor_tester_commands_count()
    {
        using var game = new TestGame(settings => settings with { Tester = false });
        using var player = game.Login();
        Assert.Equal(Refusal.ServerOff, player.Ask("700c", "app", "gift_1", Token).Refusal);
        var answer = player.Ask("0000", "AddCash||1000");
        Assert.Equal("a020", answer.Codes);
        Assert.Equal(20000, answer.Get<Balances>().Cash);
    }

    [Fact]
    public void Diamonds_buy_gold_and_managers_and_ads_give_some()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask("7040", "1");
        Assert.Equal((160, 10), (player.Balances.Diamonds, player.Balances.Gold));
        Assert.Equal(Refusal.NotFound, player.Ask("7040", "2").Refusal);
        var answer = player.Ask("7305", "3");
        Assert.Equal("a020 a014*", answer.Codes);
        Assert.Equal(Refusal.AlreadyDone, player.Ask("7305", "3").Refusal);
        Assert.Equal(Refusal.DiamondShort, player.Ask("7305", "1").Refusal);
        Assert.Equal("a020* a019", player.Ask("700f", "1").Codes);
        player.Ask("700f", "1");
        Assert.Equal(70, player.Balances.Diamonds);
        Assert.Equal(Refusal.LimitReached, player.Ask("700f", "1").Refusal);
    }
}
