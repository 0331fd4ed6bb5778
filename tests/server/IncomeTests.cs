using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;
using static Quarnel.Server.Tests.TestTables;

namespace Quarnel.Server.Tests;

public class IncomeTests
{
    [Fact]
    public void An_area_earns_over_time_and_carries_fractions_over()
    {
        using var game = new TestGame();
        using var player = game.Login();
        Assert.Equal("", player.Ask(Net_income, "1014").Messages);
        player.Wait(60);
        var answer = player.Ask(Net_income, "1014");
        Assert.Equal("Booked* Balances", answer.Messages);
        // One facility that earns 720 a day: one a second.
        Assert.Equal(new Booked(true, 1, Restaurant, 60), answer.Get<Booked>());
        Assert.Equal(20060, player.Balances.Cash);
        player.Ask(Net_vip, "1");
        player.Wait(10);
        Assert.Equal(20, player.Ask(Net_income, "1014").Get<Booked>().Amount);
    }

    [Fact]
    public void Staff_leave_when_two_bookings_cannot_pay_them()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_employ, "0", "1015");
        player.Ask(Net_employ, "0", "1015");
        player.Wait(120);
        // Two staff members, each paid 2 twelve times a day.
        Assert.Equal(new Booked(false, 1, Bar, 8), player.Ask(Net_pay, "1015").Get<Booked>());
        game.WithPlayer(me => me.Venue.Cash = 3);
        player.Wait(120);
        Assert.Equal(new Booked(false, 1, Bar, 3), player.Ask(Net_pay, "1015").Get<Booked>());
        game.WithPlayer(me => me.Venue.Cash = 20);
        player.Wait(120);
        Assert.Equal(new Booked(false, 1, Bar, 5 + 8), player.Ask(Net_pay, "1015").Get<Booked>());

        game.WithPlayer(me => me.Venue.Cash = 3);
        player.Wait(120);
        player.Ask(Net_pay, "1015");
        player.Wait(120);
        game.WithPlayer(me => me.Venue.DiscardPending());
        var answer = player.Ask(Net_pay, "1015");
        Assert.Equal("StaffChanged Booked* Balances", answer.Messages);
        Assert.Equal((1, 1), (answer.Get<StaffChanged>().Kind, answer.Get<StaffChanged>().DayStaff));
    }

    [Fact]
    public void Nobody_leaves_while_the_income_that_is_not_booked_yet_covers_the_debt()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_employ, "0", "1015");
        game.WithPlayer(me => me.Venue.Cash = 0);
        player.Wait(120);
        Assert.Equal("", player.Ask(Net_pay, "1015").Messages);
        player.Wait(120);
        var answer = player.Ask(Net_pay, "1015");
        Assert.Equal("Booked* Balances", answer.Messages);
        Assert.Equal(4 + 4, answer.Get<Booked>().Amount);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(30)]
    [InlineData(300)]
    public void Nobody_leaves_unpaid_at_a_logout_or_in_a_short_absence(int secondsAway)
    {
        using var game = new TestGame(tables: WithWages(1000));
        using (var player = game.Login())
        {
            player.Ask(Net_SaveToturial, "12", "13");
            player.Ask(Net_employ, "0", "1015");
            player.Wait(100);
            game.WithPlayer(me => me.Venue.Cash = 0);
        }
        game.Clock.Pass(secondsAway);
        using var again = game.Connect();
        Assert.DoesNotContain("OfflineEarningsReport", again.Login(TestGame.Account).Messages);
        Assert.Equal((1, 0), game.WithPlayer(me => (me.Venue.FindArea(Bar)!.Staff.Count, (int)me.Venue.Cash)));
    }

    [Fact]
    public void An_absence_also_pays_the_wages_that_were_owed_before_it()
    {
        using var game = new TestGame();
        using (var first = game.Login())
        {
            first.Ask(Net_SaveToturial, "12", "13");
            first.Ask(Net_employ, "0", "1015");
            first.Wait(300);
            foreach (var area in (string[])["1014", "1015"]) first.Ask(Net_income, area);
            game.WithPlayer(me => me.Venue.Cash = 0);
        }
        game.Clock.Pass(720);
        using var player = game.Login();
        game.WithPlayer(me => me.Venue.Cash = 0);
        player.Ask(Net_pay, "1015");
        Assert.Single(game.WithPlayer(me => me.Venue.GetArea(Bar).Staff));
    }

    [Fact]
    public void A_further_absence_is_added_to_the_open_report()
    {
        using var game = new TestGame();
        using (var first = game.Login()) first.Ask(Net_SaveToturial, "12", "13");
        game.Clock.Pass(720);
        game.Login().Dispose();
        game.Clock.Pass(599);
        game.Login().Dispose();
        game.Clock.Pass(1440);
        using var player = game.Connect();
        var report = player.Login(TestGame.Account).Get<OfflineEarningsReport>().Records.Single();
        Assert.Equal((1, 720 + 1440, 3 * 1560), (report.Id, report.Seconds, report.Cash));
    }

    [Fact]
    public void Paid_boosts_go_on_while_the_player_is_away()
    {
        using var game = new TestGame();
        using (var first = game.Login())
        {
            first.Ask(Net_SaveToturial, "12", "13");
            first.Ask(Net_vip, "1");
            first.Ask(Net_C_SalesPromotion, "1");
        }
        game.Clock.Pass(7200);
        using var player = game.Connect();

        // The VIP doubles the first 2.5 of the ten game days, and the promotion adds a tenth to the first five.
        var report = player.Login(TestGame.Account).Get<OfflineEarningsReport>().Records.Single();
        Assert.Equal(1560 * (2.5 * 2.2 + 2.5 * 1.1 + 5), report.Cash);
    }

    [Fact]
    public void Guest_payments_are_rate_limited()
    {
        using var game = new TestGame();
        using var player = game.Login();
        var first = player.Ask(Net_immediateIncome, "1014", "7", "1", "2");
        Assert.Equal(new Booked(true, 2, Restaurant, 10, 7), first.Get<Booked>());
        var second = player.Ask(Net_immediateIncome, "1014", "201", "100", "1");
        Assert.Equal(new Booked(true, 2, Restaurant, 990, 201), second.Get<Booked>());
        Assert.Equal(0, player.Ask(Net_immediateIncome, "1014", "201", "100", "1").Get<Booked>().Amount);
        player.Wait(2);
        Assert.Equal(100, player.Ask(Net_immediateIncome, "1014", "201", "100", "1").Get<Booked>().Amount);
        Assert.Equal("", player.Ask(Net_immediateIncome, "1014", "201", "101", "1").Messages);
        Assert.Equal("", player.Ask(Net_immediateIncome, "2001", "201", "1", "1").Messages);

        // The bar has no staff yet.
        player.Wait(1);
        Assert.Equal(0, player.Ask(Net_immediateIncome, "1015", "201", "1", "1").Get<Booked>().Amount);

        // The wheel doubles only the payments in the kitchen.
        player.Ask(Net_employ, "0", "1015");
        game.WithPlayer(me => me.Raffle.DoubleEarningsEnd = me.Server.Now + 60);
        player.Wait(1);
        Assert.Equal(20, player.Ask(Net_immediateIncome, "1014", "201", "1", "1").Get<Booked>().Amount);
        Assert.Equal(10, player.Ask(Net_immediateIncome, "1015", "201", "1", "1").Get<Booked>().Amount);
    }

    [Fact]
    public void An_absence_earns_once_the_tutorial_is_over_and_can_be_multiplied()
    {
        using var game = new TestGame();
        using (var beginner = game.Login()) Assert.Equal("PlayerValue*", beginner.Ask(Net_SaveToturial, "12", "13").Messages);
        game.Clock.Pass(720);
        using var player = game.Connect();
        Assert.Equal("LoginReply MapChanged Balances OfflineEarningsReport", player.Login(TestGame.Account).Messages);
        // The restaurant and the bar each earn 720 a game day. The restaurant's cook also serves twelve guests, who pay 10.
        Assert.Equal(20000 + 1560, player.Balances.Cash);
        Assert.Equal("Balances*", player.Ask(Net_offlineIncome, "3", "1").Messages);
        Assert.Equal((20000 + 3 * 1560, 185), (player.Balances.Cash, player.Balances.Diamonds));
        player.Ask(Net_offlineIncome, "2", "1");
        player.Ask(Net_offlineIncome, "2", "");
        Assert.Equal(20000 + 3 * 1560, player.Balances.Cash);
    }

    [Fact]
    public void A_short_absence_counts_as_online_time_and_a_long_one_is_capped()
    {
        using var game = new TestGame();
        using (var first = game.Login()) first.Ask(Net_SaveToturial, "12", "13");
        game.Clock.Pass(59);
        using (var second = game.Login()) Assert.Equal(20000 + 2 * 59, second.Balances.Cash);
        game.Clock.Pass(100_000);
        using var third = game.Connect();
        Assert.Equal(7200, third.Login(TestGame.Account).Get<OfflineEarningsReport>().Records.Single().Seconds);
    }

    [Theory]
    [InlineData]
    [InlineData(Net_income, "1014")]
    public void Sleeping_with_the_game_open_counts_as_an_absence(params string[] firstRequest)
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_SaveToturial, "12", "13");
        player.Wait(30);

        // The game can send a request before the server's clock ticks.
        if (firstRequest.Length > 0) game.Clock.Jump(100_000, runTimers: false);
        else game.Clock.Jump(100_000);
        var awake = firstRequest.Length == 0 ? player.Poll() : player.Ask(firstRequest);
        Assert.StartsWith("MapChanged Balances OfflineEarningsReport", awake.Messages);
        var absence = awake.Get<OfflineEarningsReport>().Records.Single();
        Assert.Equal(7200, absence.Seconds);
        Assert.Equal(20000 + 2 * 30 + absence.Cash, game.WithPlayer(me => me.Venue.Cash));
        Assert.Equal(30, game.WithPlayer(me => me.VaultSeconds));
    }

    [Fact]
    public void Staff_unpaid_during_an_absence_leave_until_income_covers_wages()
    {
        using var game = new TestGame(tables: WithWages(100));
        using (var first = game.Login())
        {
            first.Ask(Net_SaveToturial, "12", "13");
            for (var i = 0; i < 3; i++) first.Ask(Net_employ, "0", "1015");
            game.WithPlayer(me => me.Venue.Cash = 10);
        }
        game.Clock.Pass(720);
        using var player = game.Connect();
        var answer = player.Login(TestGame.Account);
        Assert.Equal("LoginReply MapChanged Balances OfflineEarningsReport StaffChanged", answer.Messages);
        // Each of the three gets 1200 a day, the map earns 1680.
        Assert.Equal(1, answer.Get<StaffChanged>().DayStaff);
        Assert.Equal(2, answer.Get<OfflineEarningsReport>().Records.Single().LeftStaff.Single().DayStaff);
        Assert.Equal(0, player.Balances.Cash);
        Assert.Equal(0, player.Ask(Net_offlineIncome, "2", "1").Get<Balances>().Cash);
    }

    [Fact]
    public void The_first_cook_stays_unpaid_during_an_absence()
    {
        var tables = WithWages(1000);
        tables.Row("SceneAreaNumber", TestTables.Restaurant)!.Add("staff_expense_cd", "59");
        using var game = new TestGame(tables: tables);
        using (var first = game.Login())
        {
            first.Ask(Net_SaveToturial, "12", "13");
            first.Ask(Net_employ, "0", "1015");
            game.WithPlayer(me =>
            {
                me.Venue.Cash = 10;
                me.Venue.FindArea(TestTables.Restaurant)!.Staff.Add(4);
            });
        }
        game.Clock.Pass(720);
        using var player = game.Connect();
        player.Login(TestGame.Account);
        Assert.Equal((1, 0), game.WithPlayer(me => (StaffOf(me, TestTables.Restaurant), StaffOf(me, TestTables.Bar))));

        static int StaffOf(Player player, int area) => player.Venue.FindArea(area)!.Staff.Count;
    }

    [Fact]
    public void Another_map_earns_while_the_player_is_away_from_it()
    {
        using var game = new TestGame();
        using var player = game.Login();
        player.Ask(Net_SaveToturial, "12", "13");
        player.Ask(Net_unlockMap, "2");
        player.Wait(720);
        var answer = player.Ask(Net_changeMap, "1");
        Assert.Equal("MapChanged OfflineEarningsReport GameValue*", answer.Messages);
        Assert.Equal(20000 + 1560, answer.Get<MapChanged>().Map.Cash);
        Assert.Equal(20000 + 720, game.WithPlayer(me => me.GetVenue(2).Cash));
    }

    static ExcelData WithWages(int wage)
    {
        var tables = TestTables.Create();
        tables.Rows("SceneAreaStaffSpecies")[0].Add("settlement_price", $"{wage}");
        return tables;
    }
}
