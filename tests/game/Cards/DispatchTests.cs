/*
 * Checks trips on which two staff members are sent from one map to a place, from selection through
 * countdown and recall to the reward. The usual setup hires people on maps 1 and 2 and leaves the
 * player on map 2, with Hugo on both staffs. Tests open the page through the map selection, send
 * people with SendTrip and let time pass by restarting with seconds away. A place is addressed as
 * map and number, such as 1_101, and is found only under the tab of the map that sends.
 */
using Quarnel.Rules;
using Quarnel.Server;

namespace Quarnel.Game.Tests;

public sealed class DispatchTests
{
    /// <summary>Hugo makes a trip 15 % shorter and Ines brings 30 % more; the others have no effect.</summary>
    const int Hugo = 4, Ines = 16, Rosa = 21, Karl = 22;

    [Fact]
    public void Both_maps_send_staff_and_a_finished_trip_counts_for_the_map_of_its_people()
    {
        using var game = StartOnTheSeaside();
        OpenPage(game);
        Assert.Equal(["Scene1", "Scene2", "Scene4", "Scene5"], game.All<DispatchMapTab>().Select(tab => tab.Name));
        Assert.False(game.Usable("Scene4"));
        Assert.False(game.Shown("2_201"));

        SendTrip(game, "1_101", Hugo, Rosa);
        game.Tap("Scene1");
        Assert.True(game.Shown("1_101/OtherDispatch"));
        // Hugo is already away for map 2, but map 1 has its own entry for him, so he can go again
        // from here.
        SendTrip(game, "2_201", Hugo, Ines);
        Assert.Equal("2/6", game.Text("DispatchCountBG"));
        // An hour less Hugo's 15 % is 51 minutes, so the clock reads 00:50:5x during the first ten
        // seconds.
        Assert.StartsWith("00:50:5", game.Text("2_201/TimeCountDown"));

        game.Tap("Scene2");
        Assert.False(game.Shown("1_101/CanDispatch"));
        game.Tap("1_101/CurDispatch");
        Assert.False(game.Shown("ReceiveButton"));
        game.Tap("RecallButton");
        Assert.True(game.Shown("1_101/CanDispatch"));

        game.Restart(awaySeconds: 3600);
        game.CollectOfflineEarnings();
        OpenPage(game);
        game.Tap("Scene1");
        game.Tap("2_201/DispatchFinish");
        Assert.Equal(["7"], game.Texts("DispatchReceiveUI/Rewards/Count"));
        var before = game.Player.MaterialDic.GetValueOrDefault("5002").Held;
        game.DoubleTap("ReceiveButton");

        Assert.Equal(before + 7, game.Player.MaterialDic["5002"].Held);
        Assert.Empty(game.Player.DispatchDatas);
        // The player collects while on map 2, yet the trip counts for map 1, whose people made it.
        // The recalled trip counts for neither.
        Assert.Equal((1, 0), game.OnServer(player => (Trips(player.FindVenue(1)!), Trips(player.FindVenue(2)!))));

        static long Trips(Venue venue) => venue.Counters.GetValueOrDefault(Counter.Dispatches);
    }

    [Fact]
    public void A_trip_takes_exactly_two_people_who_are_not_away()
    {
        using var game = StartOnTheSeaside();
        OpenPage(game);
        game.Tap("1_101/CanDispatch");
        game.Tap($"Staff{Hugo}");
        game.Tap("DispatchButton");
        Assert.Equal("This trip needs two people", game.Text("TipsUI"));
        game.Tap("TipsUI/Close");

        game.Tap($"Staff{Rosa}");
        game.Tap($"Staff{Karl}");
        Assert.False(game.Shown($"Staff{Karl}/SelectImage"));
        // Empties the second place, held by Rosa, since a third person is ignored while both
        // places are taken.
        game.Tap("Card2/CardIcon");
        game.Tap($"Staff{Karl}");
        game.Tap("Time2");
        Assert.Equal("51 minutes", game.Text("Duration"));
        game.DoubleTap("DispatchButton");
        Assert.EndsWith($" 2 101 2 2 {Hugo} {Karl}", Assert.Single(game.Sent(SocketMessage.Net_DispatchConfirm)));

        game.Tap("1_102/CanDispatch");
        // Intersect keeps the order of the list and drops other names, so this checks that Rosa,
        // who is free, comes before the two who are away.
        Assert.Equal(["Rosa", "Hugo", "Karl"], game.Texts("DispatchDetailsUI/Staff/Name").Intersect(["Rosa", "Hugo", "Karl"]));
        Assert.False(game.Usable($"Staff{Hugo}"));
    }

    [Fact]
    public void A_countdown_that_runs_out_closes_the_panel_and_offers_the_reward()
    {
        using var game = StartOnTheSeaside();
        OpenPage(game);
        SendTrip(game, "1_101", Rosa, Karl);
        // Neither person changes the duration. After 1780 seconds the trip must still run and then
        // end within the next 20, while its panel is open.
        game.Restart(awaySeconds: 1780);
        game.CollectOfflineEarnings();
        OpenPage(game);
        game.Tap("1_101/CurDispatch");

        game.WaitFor("1_101/DispatchFinish", seconds: 20);
        game.Run(0.5f);

        Assert.False(game.IsOpen<DispatchReceivePanel>());
        game.Tap("1_101/DispatchFinish");
        game.Tap("ReceiveButton");
        Assert.Equal("4", game.Text("UIGetItem/Award1"));
    }

    [Fact]
    public void A_trip_of_the_casino_s_staff_can_be_collected_from_another_map()
    {
        using var game = GameFixture.Start(
            player => player.Stars(3).Map(102).AllAreas().AllStaff().Dispatch(101, secondsLeft: 0).Map(2),
            CasinoSetup.DuringActivity);
        OpenPage(game);
        game.Tap("1_101/DispatchFinish");
        game.Tap("ReceiveButton");

        Assert.Empty(game.Player.DispatchDatas);
    }

    static GameFixture StartOnTheSeaside() => GameFixture.Start(player => player
        .Stars(3).Area("restaurant").With(record => Hire(record, Hugo, Ines))
        .Map(2).Area("restaurant").With(record => Hire(record, Hugo, Rosa, Karl)));

    /// <summary>
    /// Adds to the first area of the current map, so the setup must have created an area there
    /// before.
    /// </summary>
    static void Hire(Player player, params int[] staff) => player.Venue.Areas[0].Staff.AddRange(staff);

    static void OpenPage(GameFixture game)
    {
        game.Tap("SelectMapButton");
        game.Tap("Map2/Dispatch");
    }

    /// <summary>
    /// Requires the page to be open on the tab that shows the place, and leaves the duration at its
    /// preset.
    /// </summary>
    static void SendTrip(GameFixture game, string place, int first, int second)
    {
        game.Tap($"{place}/CanDispatch");
        game.Tap($"Staff{first}");
        game.Tap($"Staff{second}");
        game.Tap("DispatchButton");
    }
}
