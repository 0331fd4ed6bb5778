/*
 * Compares the figures on the main screen with the game's state: cash, diamonds, electricity,
 * earnings, guests, clock and service bubbles. Pure formatting is tested without a game; the other
 * tests start a GameFixture with a prepared player, send requests or fire messages, and read the
 * texts back. A gain is first held in TempCash or TempDiamond, then released to a counter that
 * rolls towards the balance, so many tests look at three stages: held back, rolling and settled.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class CounterTests
{
    /// <summary>
    /// Balances are grouped and rounded to one decimal, so 7.26 gives 7.3. Earnings differ by size:
    /// 999.5 keeps its decimal, 12345.6 is rounded to a whole number, and -2500 has no comma.
    /// </summary>
    [Theory]
    [InlineData(7.26, false, "7.3")]
    [InlineData(-2500, true, "-2500")]
    [InlineData(10, false, "10")]
    [InlineData(1234.56, false, "1,234.6")]
    [InlineData(999.5, true, "999.5")]
    [InlineData(12345.6, true, "12,346")]
    [InlineData(130_000_001, false, "130,000,001")]
    public void Numbers_follow_the_hud_format(double value, bool isEarnings, string expected) =>
        Assert.Equal(expected, CounterBar.Text(value, isEarnings));

    /// <summary>
    /// 8 of 9 is 0.889, less than nine tenths, yet it warns: this fits a limit of 8.1 cut down to
    /// 8. With a capacity of 100 the limit is exactly 90.
    /// </summary>
    [Theory]
    [InlineData(89, 100, false)]
    [InlineData(90, 100, true)]
    [InlineData(8, 9, true)]
    public void Electricity_warns_from_nine_tenths(int used, int capacity, bool warns) =>
        Assert.Equal(warns, CounterBar.ElectricityText(used, capacity).Contains(CounterBar.WarningColor));

    /// <summary>
    /// A full hour drops its zero minutes, and 5390 seconds are 1h 29m 50s, of which the seconds
    /// are cut.
    /// </summary>
    [Theory]
    [InlineData(3599, "59:59")]
    [InlineData(3600, "1h")]
    [InlineData(5390, "1h 29m")]
    public void The_buff_counts_minutes_or_hours(int seconds, string expected) =>
        Assert.Equal(expected, OfferRow.BuffTimeText(seconds));

    [Fact]
    public void A_reward_rolls_in_after_its_flight_and_ends_at_the_servers_figure()
    {
        using var game = GameFixture.Start(player => player.Diamonds(100));
        game.Tap("SettingButton");
        game.Tap("ShareBtn");
        game.Tap("ShareDialog/Done", wait: 0);
        game.WaitUntil(() => game.Player.TempDiamond > 0);
        var total = 100 + game.Player.TempDiamond;
        // The reward is already credited but still held in TempDiamond, so the counter has to show
        // the old figure.
        Assert.Equal("100", game.Text("Counters/Diamonds/Text"));

        game.Get<SettingsPage>().Object.Destroy();
        var shown = new HashSet<string>();
        // Add collects each new text as the game runs, and the wait ends at the moment when the
        // total first appears.
        game.WaitUntil(() => shown.Add(game.Text("Counters/Diamonds/Text")) & shown.Contains($"{total}"));

        // More than three different figures prove that the counter rolled instead of jumping to
        // the total.
        Assert.True(shown.Count > 3);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void A_gain_that_no_window_presents_is_not_held_back_for_good()
    {
        using var game = GameFixture.Start(player => player.Cash(1000));
        game.Player.IsInProduct = false;
        // Moves the server clock two seconds past the time at which money may drop, before the
        // request is sent.
        game.Skip(game.Player.ShowDropMoneyTime - game.Player.GetCurServerTimeStamp() + 2);
        game.Send(SocketMessage.Net_OrderAreaDropMoney, "2", "1014");
        Assert.True(game.Map.TempCash > 0);

        // No window presents this gain, so it has to be released without one, or it would stay
        // missing from the counter.
        game.WaitUntil(() => game.Map.TempCash == 0);
        game.Run(4);

        game.AssertBalancesMatchServer();
        Assert.Equal(Format.Number(game.Map.CashNum), game.Text("Counters/Cash/Text"));
    }

    [Fact]
    public void Cash_can_be_spent_from_its_landing_on_while_the_counter_still_rolls()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("power_area", 12).Area("room_1", 3).Cash(1200)
            .With(record => record.DrinksMachineAt = 1));
        game.OpenArea("room_1");
        game.SelectFacility(0);
        // The price carries colour markup while it can't be paid, here with 1200 in cash.
        Assert.Contains("color", game.Text("UpButton/Price/Text"));

        game.Send(SocketMessage.Net_OrderAreaDropMoney, "2", "1014");
        game.WaitUntil(() => game.Map.TempCash == 0, seconds: 30);
        game.Run(0.1f);

        // The upper bound makes sure that the counter is still short of the balance. Only then
        // does the plain price below show that spending goes by the balance and not by the rolling
        // figure.
        Assert.InRange(Hud.Counters.Cash, 1200, game.Map.CashNum - 1);
        Assert.DoesNotContain("color", game.Text("UpButton/Price/Text"));
    }

    [Fact]
    public void An_upgrade_rolls_the_cash_down_and_redraws_electricity_and_earnings()
    {
        using var game = GameFixture.Start(player => player.Cash(130_000_001).Area("bar", 1).Staff("bar", 1));
        var before = game.Text("Earnings/Text");
        var bar = game.Player.GetRegion("bar")!;

        // The loop runs over a copy, so a change to the list by an upgrade can't break the
        // enumeration.
        foreach (var facility in bar.ItemDatas.ToArray()) game.Send(SocketMessage.Net_upgrade, bar.RegionId, facility.Id);
        // Right after the upgrades the counter must still be above the new balance, which shows
        // that it rolls down.
        Assert.InRange(Hud.Counters.Cash, game.Map.CashNum + 1, 130_000_001);
        game.Run(8);

        Assert.Equal(Format.Number(game.Map.CashNum), game.Text("Counters/Cash/Text"));
        Assert.Equal(CounterBar.ElectricityText(game.Map.OxygenNum, game.Map.MaxOxygenNum),
            game.Text("Counters/Electricity/Text"));
        Assert.NotEqual(before, game.Text("Earnings/Text"));
        Assert.Equal(game.Map.TotalIncome - game.Map.EmployeePay, Hud.Counters.DayEarnings);

        // Repeated purchases must not leave the counter behind: it has caught up a second after
        // each of them.
        for (var purchase = 0; purchase < 6; purchase++)
        {
            game.Send(SocketMessage.Net_upgrade, bar.RegionId, bar.ItemDatas[0].Id);
            game.Run(1);
            Assert.Equal(game.Map.CashNum, Hud.Counters.Cash);
        }
    }

    [Fact]
    public void The_clock_runs_and_the_badge_shows_the_pass_level()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(104).Hour(13).PassLevel(2));
        // The game starts at hour 13, so five past one is reached only if the clock runs.
        game.WaitUntil(() => game.Text("TimeBg/Time") == "01:05  PM");

        Assert.Equal("2", game.Text("experienceLevelIcoBtn/Level"));
        Assert.True(game.Shown("TimeBg/Sun") && game.Shown("experienceLevelIcoBtn/Dot"));
        // The second argument is the total experience. Level 0 takes 10 points, so 5 is half;
        // level 1 starts at 10 and takes 15, so a total of 15 is 5/15.
        Assert.Equal([0.5f, 0, 1 / 3f], new[] { PassLevel.Progress(0, 5), PassLevel.Progress(1, 10), PassLevel.Progress(1, 15) });
    }

    [Fact]
    public void Rooms_are_taken_when_the_player_arrives_at_night_and_even_a_small_hotel_does_not_lack_guests()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("room_1").Area("room_2").AllStaff().Hour(3));
        game.Run(5);
        // The last message counts, and both rooms must be in use by then.
        Assert.Equal([2], game.Fired(Msg.UpdateUsedRoomNum)[^1]);
        Assert.False(game.Shown("ReceptionBoxBg/Lack"));
    }

    [Theory]
    [InlineData(1, "parking_area")]
    [InlineData(2, "ship_area")]
    public void Too_few_guests_blink_and_a_tap_leads_to_where_they_arrive(int map, string arrival)
    {
        using var game = GameFixture.Start(player => player.Map(map).Area(arrival, 1).Staff("front_desk", 1));
        var capacity = GuestCounter.receptionMaxVal;
        ShowGuests(capacity + 5);
        // The count is capped for display: five guests over the limit still read as capacity out
        // of capacity, in colour.
        Assert.EndsWith($">{capacity}</color>/{capacity}", game.Text("ReceptionBoxBg/Text"));
        Assert.False(game.Shown("ReceptionBoxBg/Lack"));

        ShowGuests(game.Map.CurrentCapacity / 2);
        Assert.True(game.Shown("ReceptionBoxBg/Lack"));
        game.Tap("ReceptionBoxBg", wait: 2);
        Assert.Equal(arrival, game.Get<GoodsProperty>().areaName);
        game.Tap("PageLayout/Close", wait: 1);
        // Visiting the arrival area silences the warning for a while; after the 30 seconds below
        // it may blink again.
        Assert.False(game.Shown("ReceptionBoxBg/Lack"));

        game.Run(30);
        ShowGuests(0);
        Assert.True(game.Shown("ReceptionBoxBg/Lack"));

        // LateUpdate is called by hand, so the counter is drawn from these messages at once,
        // without a frame in which the game's own guests could change it.
        void ShowGuests(int count)
        {
            Bus.Fire(Msg.UpdateUsedRoomNum, 0);
            Bus.Fire(Msg.UpdateInsideCustomNum, $"{count}");
            Hud.uiMainInterface.LateUpdate();
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(101)]
    public void The_guest_counter_follows_the_guests_who_come_and_go(int map)
    {
        using var game = GameFixture.Start(player => player.TasksThrough(109).Map(map).AllAreas(4).Hour(10));
        var counts = new List<int>();
        // The argument is turned into text before parsing, so it may be a number or a string.
        Bus.On(Hud, Msg.UpdateInsideCustomNum, args => counts.Add($"{args[0]}".ToInt()));

        // Waits until the latest count is below the one before it, which means that guests have
        // left as well as come.
        game.WaitUntil(() => counts is [.., var before, var now] && now < before, seconds: 720);

        Assert.True(counts.Max() > 0 && counts.Min() >= 0);
    }

    [Fact]
    public void The_plus_signs_hide_while_a_page_keeps_taps_from_the_counters()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(109));
        // The cast gives the collection expression a type, without which the lambda and the method
        // group could not be put in one list.
        foreach (var open in (Action[])[() => Hud.GoodsPropertyInit("front_desk"), Hud.eventManager.OpenAnyVisit])
        {
            open();
            game.Run(1);
            Assert.DoesNotContain(Hud.uiMainInterface.counters.plusSigns, plus => plus.IsActive);

            // Single also checks that exactly one window is open.
            Windows.All.Single().Dismiss();
            game.Run(1);
            Assert.All(Hud.uiMainInterface.counters.plusSigns, plus => Assert.True(plus.IsActive));
        }
    }

    [Fact]
    public void The_service_bubbles_follow_their_messages()
    {
        using var game = GameFixture.Start();
        var (first, second) = (new SceneObject("first"), new SceneObject("second"));
        Bus.Fire(Msg.CallServiceEvent, first.Transform, true);
        Bus.Fire(Msg.CallServiceEvent, second.Transform, true);
        // The first caller withdraws, but the bubble must stay for the second.
        Bus.Fire(Msg.CallServiceEvent, first.Transform, false);
        Bus.Fire(Msg.BunnyGirlCurState, 1);
        game.Run(1);
        Assert.True(game.Shown("CallService") && game.Shown("BunnyGirlState/Serving") && !game.Shown("BunnyGirlState/Missing"));

        // The second caller vanishes without ending its call, and the bubble must go all the same.
        // The other bubble disappears in this second without a further message.
        second.Destroy();
        game.Run(1);
        Assert.False(game.Shown("CallService") || game.Shown("BunnyGirlState"));
    }
}
