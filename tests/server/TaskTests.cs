using Quarnel.Rules;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class TaskTests
{
    [Fact]
    public void Main_tasks_are_measured_by_the_server()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7026", "1", "1").Refusal);
        player.Ask("7022", "1014", "0");
        var claimed = player.Ask("7026", "1", "1");
        Assert.Equal("a00a a020* a010 a010", claimed.Codes);
        Assert.Equal(new MainTaskFinished(1, 1), claimed.Pairs<MainTaskFinished>().Single());
        Assert.Equal(203, player.Balances.Diamonds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask("7026", "1", "1").Refusal);

        Assert.Equal(2, player.Ask("7026", "1", "2").Pairs<MaterialChanged>().Single().Total);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7026", "1", "3").Refusal);
        game.WithPlayer(me => me.Venue.AddArea(Room, game.Now + 5));
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7026", "1", "3").Refusal);
        player.Wait(5);
        Assert.Null(player.Ask("7026", "1", "3").Refusal);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7026", "1", "4").Refusal);
        player.Ask("7022", "1002", "100200");
        Assert.Null(player.Ask("7026", "1", "4").Refusal);
        Assert.Equal(Refusal.NotFound, player.Ask("7026", "1", "5").Refusal);
    }

    [Fact]
    public void A_counter_counts_only_what_the_texts_of_its_tasks_name()
    {
        using var game = new TestGame();
        using var player = game.Login();

        // The bus is paid for by an ad or with diamonds; the missing cash for an upgrade is no visit.
        player.Ask("7052", "0", "2");
        player.Ask("7052", "1", "2");
        game.WithPlayer(me => me.Venue.Cash = 150);
        player.Ask("7092", "0", "2", "1014", "101400");
        player.Ask("7092", "1", "2", "1014", "101400");
        Assert.Equal(2, Count(Counter.VisitsAccepted));

        player.Ask("7045", "1", "1001", "1");
        player.Ask("7045", "1", "1301", "5");
        player.Wait(600);
        Assert.Equal(0, Count(Counter.GoodsMade));
        player.Ask("7046", "1", "1014", "-1");
        player.Ask("7046", "1", "0", "1301");
        Assert.Equal((2, 3), (Count(Counter.GoodsMade), Count(Counter.GoodsCollected)));

        player.Ask("704d", "1303", "2");
        Assert.Contains(1303, game.WithPlayer(me => me.Recipes));
        Assert.Equal(0, Count(Counter.RecipesLearned));

        game.WithPlayer(me => me.Venue.AddArea(Room, game.Now + 5));
        Assert.Equal(0, Count(Counter.AreasBuilt));
        player.Wait(5);
        Assert.Equal(1, Count(Counter.AreasBuilt));

        long Count(int counter) => game.WithPlayer(me => me.Venue.Counters.GetValueOrDefault(counter));
    }

    [Fact]
    public void The_hotel_clock_starts_with_the_task_that_opens_the_hotel()
    {
        using var game = new TestGame();
        using (var player = game.Login())
        {
            player.Wait(60);
            player.Ask("7022", "1014", "0");
            player.Ask("7026", "1", "1");
            player.Wait(30);
        }
        using var again = game.Login();
        Assert.Equal(480 + 60, again.Me.GameMinute);
        again.Ask("703f", "1", "1");
        game.Restart();
        Assert.Equal(7 * 60, game.Login().Me.GameMinute);
    }

    [Fact]
    public void Daily_tasks_open_the_daily_chest()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7030", "1", "1").Refusal);
        player.Ask("7022", "1014", "0");
        player.Ask("7022", "1002", "100200");
        Assert.Equal("a00a a020* a010", player.Ask("7030", "1", "1").Codes);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask("7030", "1", "1").Refusal);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7031", "1").Refusal);
        player.Ask("7023", "0", "1015");
        player.Ask("7030", "1", "2");
        game.WithPlayer(me => me.Managers.Add(1));

        // The chest extends the double earnings that a guest has brought.
        player.Ask("702a", "1");
        var chest = player.Ask("7031", "1");
        Assert.Equal("a014 a010 a020*", chest.Codes);
        Assert.Equal(1800 + 1800, WireJson.Read<BuffRecord>(chest.Get<GameValue>().Value).Seconds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask("7031", "1").Refusal);
    }

    [Fact]
    public void Achievements_complete_their_group_and_open_the_next()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7055", "1").Refusal);
        player.Ask("7022", "1014", "0");
        player.Ask("7022", "1002", "100200");
        Assert.Equal("a020* a055", player.Ask("7055", "1").Codes);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask("7055", "1").Refusal);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7054", "1").Refusal);
        Assert.Equal("1,2", player.Ask("7055", "2").Get<Achievements>().Claimed);
        Assert.Equal(Refusal.NotFound, player.Ask("7055", "3").Refusal);
        var group = player.Ask("7054", "1");
        Assert.Equal("a00a a020* a054", group.Codes);
        Assert.Equal(4, group.Pairs<MaterialChanged>().Single().Total);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7055", "3").Refusal);
    }

    [Fact]
    public void Levels_of_the_pass_pay_and_raise_earnings()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7200", "0").Refusal);
        Assert.Equal(Refusal.TaskNotFinish, player.Ask("7200", "1").Refusal);
        game.WithPlayer(me => me.GainExperience(50));
        Assert.Equal("a020* a120", player.Ask("7200", "1").Codes);
        Assert.Equal(205, player.Balances.Diamonds);
        Assert.Equal(Refusal.TaskHaveOver, player.Ask("7200", "1").Refusal);
        Assert.Equal(11, player.Ask("7025", "1014", "1", "1", "2").Get<Booked>().Amount);
    }

    [Fact]
    public void Ads_raise_the_income_for_an_hour()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(new PromotionChanged(1, game.Now), player.Ask("7101", "1").Get<PromotionChanged>());
        Assert.Equal(11, player.Ask("7025", "1014", "1", "1", "2").Get<Booked>().Amount);
        Assert.Equal(Refusal.NotReady, player.Ask("7101", "2").Refusal);
        for (var i = 0; i < 6; i++) player.Ask("7101", "1");
        Assert.Equal("a020* a101 a019", player.Ask("7101", "2").Codes);
        Assert.Equal(Refusal.NotReady, player.Ask("7101", "2").Refusal);
        Assert.Equal(20, player.Ask("7025", "1014", "1", "1", "2").Get<Booked>().Amount);
        player.Wait(3600);
        Assert.Equal(10, player.Ask("7025", "1014", "1", "1", "2").Get<Booked>().Amount);
    }

    [Fact]
    public void Gifts_for_newcomers_are_given_once()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal(Refusal.NotReady, player.Ask("709a", "2").Refusal);
        var gift = player.Ask("709a", "1").Get<NewcomerGift>();
        Assert.Equal(new NewcomerGift(20000, game.Now, 50), gift);
        game.WithPlayer(me => me.Gift = gift with { Start = game.Now - 86400 });
        Assert.Equal(Refusal.NotReady, player.Ask("709a", "2").Refusal);
        game.WithPlayer(me => me.Gift = gift);
        Assert.Equal("a020* a08a a011", player.Ask("709a", "2").Codes);
        Assert.Equal(Refusal.AlreadyDone, player.Ask("709a", "2").Refusal);
        for (var i = 0; i < 2; i++) player.Ask("7035", "2", "1");
        Assert.Equal((42000, 250), (player.Balances.Cash, player.Balances.Diamonds));
        Assert.Equal(Refusal.NotReady, player.Ask("7302", "2", "2").Refusal);
        player.Ask("7302", "2", "1");
        Assert.Equal("a00a a020* a019", player.Ask("7302", "2", "2").Codes);
        Assert.Equal(Refusal.NotReady, player.Ask("7302", "2", "2").Refusal);
    }

    [Fact]
    public void The_advertiser_pays_without_a_report_but_not_twice_in_a_minute()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var diamonds = player.Balances.Diamonds;
        player.Ask("7302", "2", "1");
        player.Ask("7302", "1", "2");
        Assert.Equal(Refusal.NotReady, player.Ask("7302", "1", "2").Refusal);
        player.Wait(60);
        player.Ask("7302", "1", "2");
        Assert.Equal(diamonds + 2 * game.Tables.Row("AdsReward", 1).Int("diamonds"), player.Balances.Diamonds);

        // The chest's award is still waiting.
        Assert.Null(player.Ask("7302", "2", "2").Refusal);
    }
}
