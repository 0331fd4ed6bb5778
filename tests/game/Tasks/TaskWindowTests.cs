/*
 * Tests the task window with its daily, main and achievement tabs, and the two display helpers for
 * numbers and stages. A test describes a player whose counters fulfil certain tasks, opens the
 * window and taps claims by task id. Rows reads the ids in display order, which shows how
 * claimable, open and claimed rows are sorted. Where rewards are paid, the balances of client and
 * server are usually compared at the end.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class TaskWindowTests
{
    /// <summary>
    /// Ids of the counters that the achievements 11, 12 and 13 read, in that order.
    /// </summary>
    const int LevelsBought = 1, AreasBuilt = 2, GoodsCollected = 4;

    [Fact]
    public void A_beginner_sees_only_the_daily_tab_and_no_dot_for_hidden_achievements()
    {
        // Two built areas fulfil achievement 12, but its tab is hidden at pass level 12. A dot
        // would send the player to a reward that cannot be reached.
        using var game = GameFixture.Start(player => player.PassLevel(12).Counter(AreasBuilt, 2));
        game.Run(1);
        Assert.False(game.Shown("TaskButton/Dot"));

        // The window is opened twice because the tracking event may be reported for the first
        // visit only.
        for (var visit = 0; visit < 2; visit++)
        {
            game.Tap("TaskButton");
            Assert.Equal("Daily tasks", game.Text("taskmanagement/Ribbon"));
            Assert.False(game.Shown("AchievementTab"));
            Assert.False(game.Usable("Task1/Claim"));
            game.Tap("escButton");
        }

        Assert.Single(game.HostCalls(HostCall.TrackEvent), call => call.Contains("ftue_30_Gotask"));
        Assert.True(game.Shown("TaskTips/Goal"));
    }

    [Fact]
    public void Main_tasks_are_claimed_in_a_row_and_the_list_refills_at_its_end()
    {
        using var game = GameFixture.Start(player => player.PassLevel(13).Area("restaurant", 4));
        game.Tap("TaskButton");
        game.Tap("MainTab");
        // Restaurant level 4 makes 101, 111 and 122 claimable, so they precede the open tasks.
        Assert.Equal(["101", "111", "122", "102", "103", "104"], Rows(game));

        game.Tap("Task111/Claim");
        // The list keeps six rows: 111 leaves and 105 moves in at the end.
        Assert.Equal(["101", "122", "102", "103", "104", "105"], Rows(game));
        // The next claims run on a new connection, which shows that the open window still works
        // after a reconnect.
        game.DropConnection();
        game.Run(1);
        game.Tap("Task101/Claim");
        game.Tap("Task122/Claim");

        Assert.False(game.Shown("MainTab/Dot"));
        // Claims made inside the window do not fire the banner message, unlike those made on the
        // tip.
        Assert.Empty(game.Fired(Msg.ShowTaskReward));
        game.AssertBalancesMatchServer();
        game.Tap("Task105/Go", wait: 1.5f);
        Assert.False(game.IsOpen<TaskManagement>());
        Assert.True(game.IsOpen<BuildingAreaPage>());
    }

    [Fact]
    public void The_last_main_task_leaves_a_placeholder_and_no_tip()
    {
        // Every task of scene 1 except the first is marked as finished in the record, so claiming
        // 101 empties the list.
        using var game = GameFixture.Start(player => player.PassLevel(13).Area("restaurant", 2).With(record =>
            record.Venue.FinishedTasks.AddRange(
                record.Server.Tables.Rows("SceneTask", "scene_id", 1).Skip(1).Select(row => row.Int("id")))));
        game.Tap("TaskButton");
        game.Tap("MainTab");
        game.Tap("Task101/Claim");
        Assert.True(game.Shown("NoTasks"));

        game.Tap("escButton");
        Assert.False(game.Shown("TaskTips"));
    }

    [Fact]
    public void Two_daily_claims_before_the_first_reply_are_each_booked_once()
    {
        // The counters fulfil daily tasks 1 and 3, which therefore stand before the open task 2.
        using var game = GameFixture.Start(player => player.Counter(LevelsBought, 10).Counter(6, 3));
        game.Tap("TaskButton");
        Assert.Equal(["3", "1", "2"], Rows(game).Take(3));

        using (game.HoldReplies())
        {
            game.DoubleTap("Task1/Claim");
            game.Tap("Task3/Claim");
        }

        // Three taps lead to two requests: the second tap on task 1 is dropped although no reply
        // has arrived, while task 3 is not blocked by the pending claim.
        Assert.Equal(2, game.Sent(SocketMessage.Net_GetEveryDataTask).Count);
        // Claimed rows move to the end of the list.
        Assert.Equal(["1", "3"], Rows(game).TakeLast(2));
        Assert.Equal("( <color=#d7173c>25</color>/100 )", game.Get<EveryDataTaskPane>().energyProgressText.Text);
        // At 25 of 100 the chest is not ready, so the tap must not reach the server.
        game.Tap("Chest");
        Assert.Empty(game.Sent(SocketMessage.Net_GetDailyTaskReward));
        game.AssertBalancesMatchServer();
    }

    /// <summary>The roulette hides the refusal of a bet, which has the same request code.</summary>
    [Fact]
    public void A_refused_daily_chest_says_why()
    {
        using var game = GameFixture.Start();
        // Sent without the window, because the client holds back a tap on a chest that is not
        // ready.
        game.Send(SocketMessage.Net_GetDailyTaskReward, "1");
        Assert.Equal("Not quite there yet. Keep going!", game.Fired(Msg.WarningTips).Single()[0]);
    }

    [Theory]
    [InlineData(new[] { 1 }, "30min", 0, 1800)]
    [InlineData(new int[0], "15", 15, 0)]
    public void The_chest_pays_what_it_shows(int[] managers, string shown, int diamonds, int buffSeconds)
    {
        using var game = GameFixture.Start(player =>
        {
            player.Managers(managers);
            // Twenty on each of these counters fulfils enough daily tasks to fill the chest.
            foreach (var counter in new[] { 1, 5, 6, 7, 8, 9, 14, 16, 17 }) player.Counter(counter, 20);
        });
        // The loop after this tap claims row 0 again and again. A claimed row moves to the end, so
        // the loop stops when the first row has nothing left to claim.
        game.Tap("TaskButton");
        while (game.All<TaskMessageItem>()[0] is { State: ClaimState.Claimable } row) game.Tap(row.getButton);
        game.Run(5);
        Assert.Equal(shown, game.Text("Chest/Amount"));
        // Read after the row claims, so that the difference below contains the chest's diamonds
        // alone.
        var before = game.Player.m_diamondNum;

        game.Tap("Chest");

        Assert.Single(game.All<EffectManagement>());
        Assert.Equal(before + diamonds, game.Player.m_diamondNum);
        // The buff is already running down when it is read, which is why up to three seconds may
        // be missing.
        Assert.InRange(game.Map.ADDoubleBuffData.Seconds, buffSeconds - 3, buffSeconds);
        Assert.False(game.Usable("Chest"));
    }

    [Fact]
    public void The_daily_tab_starts_afresh_at_the_servers_midnight()
    {
        // The server's clock starts 30 seconds before midnight; the skip of 35 seconds below
        // crosses it with the window open.
        using var game = GameFixture.Start(player => player.Counter(LevelsBought, 10),
            new() { Date = new DateTime(2026, 3, 4, 23, 59, 30) });
        game.Tap("TaskButton");
        game.Tap("Task1/Claim");
        Assert.StartsWith("00:00:", game.Text("DailyPane/Countdown"));

        game.Skip(35);

        Assert.StartsWith("23:59:", game.Text("DailyPane/Countdown"));
        // The task was claimed at 10/10, so 0/10 shows that both its count and its claim were
        // reset.
        Assert.Equal("0/10", game.Text("Task1/Progress"));
        Assert.Equal(0, game.Get<EveryDataTaskPane>().progressIco.FillAmount);
    }

    [Fact]
    public void A_finished_group_is_replaced_by_a_larger_one_with_its_material()
    {
        using var game = GameFixture.Start(player =>
            player.PassLevel(13).Counter(LevelsBought, 10).Counter(AreasBuilt, 2).Counter(GoodsCollected, 99));
        game.Tap("TaskButton");
        // The counter holds 99, but the display stops at the target of 10.
        Assert.Equal("( 10/10 )", game.Text("Task13/Progress"));

        game.Tap("Task11/Claim");
        // The claimed 11 drops behind the two that can still be claimed, and the group reward
        // stays locked until all three are done.
        Assert.Equal(["12", "13", "11"], Rows(game));
        Assert.Equal("(1/3)", game.Text("GroupClaim/Count"));
        Assert.False(game.Usable("GroupClaim"));
        game.Tap("Task12/Claim");
        game.Tap("Task13/Claim");
        game.Tap("GroupClaim", wait: 1);

        Assert.Equal(["21", "22", "23", "24"], Rows(game));
        Assert.True(game.Get<AccomplishTaskPage>().curScrollRect.Enabled);
        Assert.Equal("10", game.Text("Group/Prizes/Material"));
        Assert.Equal("wood", $"{game.Get<Engine.Image>("Group/Prizes/Material/Icon").Sprite}");
        Assert.False(game.Shown("AchievementTab/Dot"));
        game.AssertBalancesMatchServer();
    }

    /// <summary>
    /// Numbers are shortened from 10000 on, cut after two decimals and stripped of trailing zeros:
    /// 12349 is 12.349k and becomes 12.34k, not 12.35k.
    /// </summary>
    [Theory]
    [InlineData(9999, "9999")]
    [InlineData(10000, "10k")]
    [InlineData(10050, "10.05k")]
    [InlineData(12349, "12.34k")]
    [InlineData(1_500_000, "1.5m")]
    public void Large_progress_is_abbreviated(int value, string text) =>
        Assert.Equal(text, AchievementDisplay.TransitionString(value));

    /// <summary>
    /// Stages count from 0. With 2 of 5 finished and five stages, the end of the second stage is
    /// reached exactly and still belongs to it, giving 1. With 3 of 7 the value is about 2.14,
    /// which lies in the third stage, giving 2.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0)]
    [InlineData(2, 5, 1)]
    [InlineData(3, 7, 2)]
    [InlineData(5, 5, 4)]
    public void A_stage_includes_its_upper_end(int finished, int total, int stage) =>
        Assert.Equal(stage, AchievementDisplay.StageOf(finished, total, stages: 5));

    static IEnumerable<string> Rows(GameFixture game) => game.All<TaskMessageItem>().Select(row => row.GetId);
}
