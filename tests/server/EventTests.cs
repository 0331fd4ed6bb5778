using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server.Tests;

public class EventTests
{
    [Fact]
    public void Each_sponsor_offers_a_share_of_the_present_income_and_pays_it_once()
    {
        using var game = new TestGame(settings => settings with { SponsorShare = [50, 50] });
        using var player = game.Login();
        Assert.Equal(OfferAtLevel(2), OfferAtLevel(1) * 2);
        var reward = OfferAtLevel(3);
        Assert.Equal("Balances*", player.Ask(Net_sponsor, "1").Messages);
        player.Ask(Net_sponsor, "1");
        Assert.Equal(20000 + reward, player.Balances.Cash);

        long OfferAtLevel(int level)
        {
            game.WithPlayer(me =>
                me.Venue.Areas.ForEach(area => area.Items = [.. area.Items.Select(item => item with { Level = level })]));
            return player.Ask(Net_sponsor, "0").Get<SponsorReward>().Cash;
        }
    }

    [Fact]
    public void Each_event_of_a_kind_costs_diamonds_even_right_after_another()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("Balances EventPaid*", player.Ask(Net_RandomEvent, "1", "2").Messages);
        Assert.Equal("Balances EventPaid*", player.Ask(Net_RandomEvent, "1", "2").Messages);
        Assert.Equal("", player.Ask(Net_RandomEvent, "1", "5").Messages);
        Assert.Equal(200 - 13 - 13, player.Balances.Diamonds);
        game.WithPlayer(me => me.Diamonds = 13);
        Assert.Equal(Refusal.DiamondShort, player.Ask(Net_RandomEvent, "1", "4").Refusal);
        Assert.Null(player.Ask(Net_RandomEvent, "1", "2").Refusal);
    }

    [Fact]
    public void Missing_cash_is_given_for_the_purchase_that_was_quoted()
    {
        using var game = new TestGame();
        using var player = game.Login();
        game.WithPlayer(me => me.Venue.Cash = 150);
        Assert.Equal(new MissingCash(1, 50), player.Ask(Net_MakeUpDifference, "0", "2", "1014", "101400").Get<MissingCash>());
        Assert.Equal(Refusal.NotFound, player.Ask(Net_MakeUpDifference, "1", "2", "1002", "100200").Refusal);
        Assert.Equal("DayChanged Balances*", player.Ask(Net_MakeUpDifference, "1", "2", "1014", "101400").Messages);
        Assert.Equal(200, player.Balances.Cash);
        Assert.Equal(Refusal.NotFound, player.Ask(Net_MakeUpDifference, "1", "2", "1014", "101400").Refusal);

        game.WithPlayer(me => me.Venue.Cash = 10);
        var person = player.Ask(Net_JobMarket, "1015", "0").Get<Talents>().Offer[1];
        string[] hire = ["3", "1015", "0", "1", $"{person.Role}", "0", "0"];
        Assert.Equal(new MissingCash(2, 40), player.Ask([Net_MakeUpDifference, "0", .. hire]).Get<MissingCash>());
        player.Ask([Net_MakeUpDifference, "1", .. hire]);
        Assert.Equal(50, player.Balances.Cash);
        player.Ask([Net_MakeUpDifference, "0", .. hire]);
        player.Ask([Net_MakeUpDifference, "1", .. hire]);
        player.Ask([Net_MakeUpDifference, "0", .. hire]);
        Assert.Equal(Refusal.LimitReached, player.Ask([Net_MakeUpDifference, "1", .. hire]).Refusal);
    }

    [Fact]
    public void Missing_cash_is_given_only_up_to_the_income_of_five_days()
    {
        const int FiveDays = 5 * (720 + 840);
        var tables = TestTables.Create();
        foreach (var level in tables.Rows("SceneAreaItemLvCost")) level.Add("price", $"{FiveDays + 1}");
        using var game = new TestGame(tables: tables);
        using var player = game.Login();
        string[] upgrade = ["2", "1014", "101400"];

        AskWith(cash: 0);
        Assert.Equal(Refusal.NotFound, player.Ask(Net_RandomEvent, "1", "7").Refusal);
        Assert.Equal(Refusal.NotFound, player.Ask([Net_MakeUpDifference, "1", .. upgrade]).Refusal);
        AskWith(cash: 1);
        Assert.Equal("Balances EventPaid*", player.Ask(Net_RandomEvent, "1", "7").Messages);
        player.Ask([Net_MakeUpDifference, "1", .. upgrade]);
        Assert.Equal(FiveDays + 1, player.Balances.Cash);

        void AskWith(int cash)
        {
            game.WithPlayer(me => me.Venue.Cash = cash);
            Assert.Equal(FiveDays + 1 - cash, player.Ask([Net_MakeUpDifference, "0", .. upgrade]).Get<MissingCash>().Cash);
        }
    }

    [Fact]
    public void The_drinks_machine_fills_up_again()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask(Net_OrderAreaDropMoney, "2", "1014").Refusal);
        player.Wait(1800);
        Assert.Equal(1, player.Ask(Net_OrderAreaDropMoney, "1", "1014").Get<DrinksMachines>().Waiting);
        Assert.Equal("Balances* PlayerValue", player.Ask(Net_OrderAreaDropMoney, "2", "1014").Messages);
        Assert.Equal(20500, player.Balances.Cash);
        Assert.Equal(0, player.Ask(Net_OrderAreaDropMoney, "1", "1014").Get<DrinksMachines>().Waiting);
    }

    [Fact]
    public void A_mini_game_pays_once_and_games_are_limited_per_day()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(new MiniGame(3, 1, 200), player.Ask(Net_RepairPipesGame, "0", "3").Get<MiniGame>());
        Assert.Equal("Balances MiniGameHint*", player.Ask(Net_RepairPipesHint, "1", "3", "1").Messages);
        for (var hint = 2; hint <= 5; hint++)
            Assert.Equal(hint, player.Ask(Net_RepairPipesHint, "1", "3", "1").Get<MiniGameHint>().HintsUsed);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_RepairPipesHint, "1", "3", "1").Refusal);
        Assert.Equal(0, player.Ask(Net_RepairPipesHint, "2", "3", "1").Get<MiniGameHint>().HintsUsed);
        Assert.Equal("DayChanged Balances*", player.Ask(Net_RepairPipesFinish, "2", "3", "1").Messages);
        Assert.Equal((20000 - 5 * 40 + 400, 200 - 8 + 4), (player.Balances.Cash, player.Balances.Diamonds));
        Assert.Equal("Balances*", player.Ask(Net_RepairPipesFinish, "2", "3", "1").Messages);
        for (var i = 0; i < 2; i++)
        {
            player.Ask(Net_RepairPipesGame, "0", "1");
            player.Ask(Net_RepairPipesFinish, "1", "1", "1");
        }
        Assert.Equal(20220, player.Balances.Cash);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_RepairPipesGame, "0", "1").Refusal);
    }

    [Fact]
    public void Animals_are_fed_for_an_ad_or_for_diamonds()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotFound, player.Ask(Net_C_Animal_Feed, "1", "0").Refusal);
        game.WithPlayer(me => me.OpenMap(101));
        Assert.Equal(new Feeding(1000, 10, 5, 5, -1), player.Ask(Net_C_Animal_Feed, "0", "0").Get<Feeding>());
        var answer = player.Ask(Net_C_Animal_Feed, "1", "0");
        Assert.Equal("Balances Feeding*", answer.Messages);
        Assert.Equal((101, 21000), (answer.Get<Balances>().Map, answer.Get<Balances>().Cash));
        Assert.Equal(Refusal.NotReady, player.Ask(Net_C_Animal_Feed, "1", "0").Refusal);
        for (var i = 0; i < 4; i++) player.Ask(Net_C_Animal_Feed, "1", "1");
        Assert.Equal(160, player.Balances.Diamonds);
        Assert.Equal(Refusal.LimitReached, player.Ask(Net_C_Animal_Feed, "1", "1").Refusal);
    }
}
