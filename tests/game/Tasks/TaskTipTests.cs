/*
 * Tests the task tip on the main screen, together with the banner, the idle finger and the guides
 * that depend on it. Most tests begin with Start, which waits until the tip shows its goal,
 * because the title is read right afterwards. They then tap the tip, change the server's record or
 * disturb the connection. The outcome is read from the title, the messages fired on the bus and
 * the requests sent.
 */
using Quarnel.Rules;
using Tutorial;

namespace Quarnel.Game.Tests;

public sealed class TaskTipTests
{
    const int GuestPayments = 17;

    [Fact]
    public void A_claim_pays_once_shows_the_banner_and_moves_on_to_the_next_task()
    {
        using var game = Start(player => player.Area("restaurant", 2));
        Assert.Equal("Hot soup first <color=#32ff40>(1/1)</color>", Title(game));

        // Both taps happen while the reply is held back, so the client itself must block the
        // second one. Leaving the using block releases the reply.
        using (game.HoldReplies()) game.DoubleTap("TaskTips/Claim");

        Assert.Single(game.Sent(SocketMessage.Net_GetMainTask));
        // The banner names the task just claimed, while the tip already shows the next one.
        Assert.Equal("Upgrade the dining room to level 1", game.Get<TaskFinishHint>().presentationText.Text);
        Assert.StartsWith("The first coins", Title(game));
        Assert.True(game.Shown("TaskTips/Go"));
        game.WaitUntil(() => !game.IsOpen<TaskFinishHint>(), seconds: 3);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void Progress_survives_a_lost_connection_a_journey_and_a_restart()
    {
        // The map named last is where the player starts; map 2 is there to be travelled to. Task
        // 102 stands at 2 of 3.
        using var game = Start(player => player.Map(2).Map(1).TasksThrough(101).Counter(GuestPayments, 2));
        var title = Title(game);
        Assert.Contains("(2/3)", title);

        foreach (var disturb in new Action[] { game.DropConnection, TravelAndReturn, () => game.Restart() })
        {
            disturb();
            game.Run(1);
            Assert.Equal(title, Title(game));
        }

        // The third payment is counted after a reconnect. The claim button appears only if the new
        // connection still delivers progress to the tip.
        game.DropConnection();
        game.Run(1);
        game.OnServer(player => player.Count(GuestPayments));
        game.WaitFor("TaskTips/Claim");
        game.Tap("TaskTips/Claim");
        Assert.Contains(102, game.Map.FinishTasks!);

        void TravelAndReturn()
        {
            game.Travel(2);
            game.Travel(1);
        }
    }

    [Fact]
    public void A_reconnect_neither_advances_the_tutorial_nor_counts_an_area_twice()
    {
        // Having room_1 gives task 105 a progress of 1. If the reconnect reported the area as
        // newly built, it would become 2.
        using var game = Start(player => player.Area("room_1"));
        TutorialManager.IsTutorial = true;

        game.DropConnection();
        game.Run(2);

        Assert.Single(game.Fired(Msg.Reconnect));
        Assert.Empty(game.Fired(Msg.TutorialNext));
        Assert.Equal(1, TTaskManager.Instance.m_tasks["105"].TaskProgress());
    }

    [Fact]
    public void Neither_a_refused_claim_nor_the_vault_shows_the_banner()
    {
        using var game = Start(player =>
            player.TasksThrough(101).Counter(GuestPayments, 3).With(record => record.Venue.ReservedGold = 9));
        // Clearing the counters on the server alone leaves the client offering a claim that the
        // server refuses.
        game.OnServer(player => player.Venue.Counters.Clear());

        game.Tap("TaskTips/Claim");
        Assert.Equal(["Not quite there yet. Keep going!"], game.Tips);
        Assert.False(game.IsOpen<TrafficPermitTs>());

        // The vault pays gold through another request. That reward must not be taken for a claimed
        // task, so no banner message may follow.
        game.Send(SocketMessage.Net_gainChestGold, "");
        game.Run(1);
        Assert.True(game.Player.m_goldNum > 0);
        Assert.Empty(game.Fired(Msg.ShowTaskReward));
        Assert.True(game.Shown("TaskTips/Claim"));
    }

    [Theory]
    [InlineData(12, "101")]
    [InlineData(13, "105")]
    public void A_claimable_task_jumps_the_queue_only_above_pass_level_12(int level, string shown)
    {
        // room_1 makes 105 claimable while 101 is still open. At level 12 the tip keeps to the
        // order and shows 101; at 13 it prefers 105.
        using var game = Start(player => player.PassLevel(level).Area("room_1"));
        Assert.Equal(shown, game.Get<TaskTips>().tTask?.TaskID);
    }

    [Fact]
    public void The_banner_waits_until_the_open_page_has_closed()
    {
        using var game = Start(player => player.Area("restaurant", 2));
        game.Tap("TaskButton");

        // Two rewards arrive while the page is open. Nothing shows until it closes, and then the
        // banner carries the later one, 105.
        Bus.Fire(Msg.ShowTaskReward, TTaskManager.Instance.m_tasks["101"]);
        Bus.Fire(Msg.ShowTaskReward, TTaskManager.Instance.m_tasks["105"]);
        game.Run(1);
        Assert.False(game.IsOpen<TaskFinishHint>());

        game.Tap("escButton");
        Assert.Equal("Build the Robin Room", game.Get<TaskFinishHint>().presentationText.Text);
    }

    [Fact]
    public void A_finger_reminds_an_idle_player_for_five_seconds()
    {
        using var game = Start(_ => { });
        // The finger is absent after 13 idle seconds, present after 16 and gone again after 21,
        // five seconds after it was last seen.
        game.Skip(13);
        Assert.False(TutorialManager.Instance.IsShowingFinger);
        game.Skip(3);
        Assert.True(TutorialManager.Instance.IsShowingFinger);
        game.Skip(5);
        Assert.False(TutorialManager.Instance.IsShowingFinger);

        game.Skip(15);
        // This finger is requested by other code than the idle reminder. It must outlast the
        // reminder's five seconds, hence the skip of six.
        TutorialManager.Instance.ShowFinger(Hud.uiMainInterface.taskButton.Rect);
        game.Skip(6);
        Assert.True(TutorialManager.Instance.IsShowingFinger);
    }

    [Fact]
    public void A_task_starts_only_one_of_its_guides()
    {
        // The changed cell gives task 105 two guides, 6 for the go-to and 10 for the claim.
        using var game = GameFixture.Start(player => player.TasksThrough(104),
            new() { ChangeTables = tables => tables.Row("SceneTaskFacade", 105)!.Add("WeakTutorial", "0_6#1_10") });
        var task = TTaskManager.Instance.m_tasks["105"];

        game.WaitFor("TaskTips/Go");
        game.Tap("TaskTips/Go");
        // Guide 6 has already been started by the tap, so this call must not send guide 10.
        TaskGuides.SendTutorial(task, TaskGuideMoment.Claimed);

        Assert.Equal(["6"], game.Fired(Msg.TutorialWeak).Select(args => args[0]));
    }

    static GameFixture Start(Action<PlayerSetup> player)
    {
        var game = GameFixture.Start(player);
        game.WaitFor("TaskTips/Goal");
        return game;
    }

    static string Title(GameFixture game) => game.Get<TaskTips>().describeText.Text;
}
