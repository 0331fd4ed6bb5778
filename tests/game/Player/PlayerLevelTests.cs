/*
 * Runs the game manager in a world without a full game around it and checks how level time, the
 * night skip, general managers and suspensions show up on the bus. PlayerPair supplies the player
 * state, the test server and the shared clock, and the constructor adds the manager to it. A level
 * begins only with Start, so tests that prepare server data do so first and reconnect, which makes
 * the client log in with the changed data.
 */
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Game.Tests;

/// <summary>Tests of the game manager during a level.</summary>
public sealed class PlayerLevelTests : IDisposable
{
    readonly PlayerPair pair = new();

    public PlayerLevelTests() => new SceneObject("Game").Add<GameManager>();

    public void Dispose() => pair.Dispose();

    [Fact]
    public void Half_a_second_is_a_game_minute_once_the_hotel_is_open()
    {
        Start();
        pair.World.RunFor(10);
        Assert.Equal(480, Minute);
        // The task that opens the hotel.
        ServerMessages.Apply(new KeyedUpdates([new MainTaskFinished(1, 1)]).ToFields());
        pair.World.RunFor(10, frame: 1 / 60f);
        pair.World.RunFor(10, frame: 0.3f);
        // The clock stands at 8:00, minute 480, until the task is finished. After that 20 seconds
        // at two minutes each add 40, up to 520, whatever the frame length; one minute of slack
        // covers a leftover fraction.
        Assert.InRange(Minute, 519, 520);
    }

    [Theory]
    [InlineData(90, 702, "7:00")]
    [InlineData(421, 702, "7:00")]
    [InlineData(90, 600, "5:58")]
    public void Skipping_the_night_leads_to_two_minutes_before_the_guests_get_up(int minute, int wakeUp, string time)
    {
        // The start minute counts from midnight, so 90 is 1:30 and 421 is 7:01. The wake-up value
        // is written as hour and minute digits instead: 702 is 7:02 and leads to 7:00, 600 is 6:00
        // and leads to 5:58.
        var config = pair.Server.Tables.Find("Config")!;
        config.Find("4")!.Add("deploy", $"{wakeUp}");
        config.AddRow("3").Add("deploy", $"{wakeUp}");
        pair.Server.Tables.Row("SceneArea", 1015)!.Add("openTime", "5_30|21_0");
        ExcelDataHelper.Instance.Data = pair.Server.Tables;
        pair.Server.WithPlayer(me =>
        {
            me.Venue.FinishedTasks.Add(1);
            me.Clock.Set(minute, pair.Server.Now);
        });
        pair.Disconnect();
        pair.Connect();
        Start();
        pair.Messages.Clear();
        Bus.Fire(Msg.SkipNight);
        Assert.Equal(time, $"{pair.Player.m_curHour}:{pair.Player.m_curMinute:00}");
        Assert.Equal([Net_skipNight, "1", "1"], pair.Sent.Last());
        // Events scheduled in the skipped period still fire.
        var isNight = minute < 330;
        Assert.Equal(isNight ? [["bar", true]] : [], pair.ArgumentsOf(Msg.RegionOpenState));
        // The change to day lies at 6:00. A skip to 7:00 passes it and fires it at once; a skip to
        // 5:58 stops short, and it fires during the 1.2 seconds below, which are a little over two
        // game minutes.
        Assert.Equal(isNight && wakeUp > 602 ? 1 : 0, pair.ArgumentsOf(Msg.DayNightChange).Count());

        pair.World.RunFor(1.2f);
        Assert.Equal([AIActionEventType.WakeUp], pair.ArgumentsOf(Msg.AIActionEvent).Single());
        Assert.Equal(isNight ? [[WorkType.daytime]] : [], pair.ArgumentsOf(Msg.DayNightChange));
        // Once the guests are up, a second skip must not send another request.
        Bus.Fire(Msg.SkipNight);
        Assert.Single(pair.Sent, request => request[0] == Net_skipNight);
    }

    [Fact]
    public void General_managers_stand_in_the_venue_from_the_start_or_from_the_purchase()
    {
        pair.Ask(Net_C_DiamondManager, "2");
        Assert.Empty(pair.ArgumentsOf(Msg.SpecialEmploy));
        Start();
        pair.Ask(Net_C_DiamondManager, "1");
        var places = pair.ArgumentsOf(Msg.SpecialEmploy).Select(args => args[0]);
        // The first purchase came before the level and was silent until Start, which places two
        // managers; the second is placed as soon as it is bought, hence the order.
        Assert.Equal(["manager_area", "manager_area2", "manager_area1"], places);
    }

    [Fact]
    public void A_process_suspension_is_reported_in_seconds()
    {
        Start();
        pair.World.Frame(0.1f);
        pair.PassIdle(60);
        pair.World.Frame(0.1f);
        pair.World.Frame(0.1f);
        Assert.Equal(60, (float)pair.ArgumentsOf(Msg.AppPauseTime).Single()[0], 0.2f);
    }

    int Minute => pair.Player.m_curHour * 60 + pair.Player.m_curMinute;

    void Start()
    {
        Bus.Fire(Msg.LoadingMapFinish, "Level1");
        pair.World.Frame(0.01f);
    }
}
