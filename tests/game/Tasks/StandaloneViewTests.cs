/*
 * Drives views and operations directly, since no tap in the game reaches them. Each test starts a
 * game, creates or fetches the view through Hud, Templates or the fixture, and then checks what is
 * shown or stored. Views created from templates are placed under Hud.functionInterfaceTf, so that
 * the fixture can find and tap them like any other control.
 */
using Quarnel.Engine;
using Quarnel.Server;

namespace Quarnel.Game.Tests;

/// <summary>The views and operations that nothing in the game leads to.</summary>
public sealed class StandaloneViewTests
{
    [Fact]
    public void The_achievement_hint_leaves_on_a_tap()
    {
        using var game = GameFixture.Start();
        Hud.AccomplishTaskHintInit("12");
        game.Run(0.5f);
        Assert.Equal("Build 2 areas", game.Get<AccomplishTaskHint>().taskDefinitionText.Text);

        game.Tap("AccomplishTaskHint/Banner");
        Assert.False(game.IsOpen<AccomplishTaskHint>());
    }

    [Fact]
    public void A_standalone_achievement_row_claims_its_reward()
    {
        // Counter 1 at 10 fulfils achievement 11, without which its row would have nothing to
        // claim.
        using var game = GameFixture.Start(player => player.Counter(1, 10));
        Templates.Create<AccomplishTaskItem>(null, Hud.functionInterfaceTf)!.Init(game.Map.CurAchieveGroup.AchieveDatas[0]);

        game.Tap("Task11/Claim");

        Assert.True(game.Shown("Task11/Done"));
        Assert.Equal([11], game.Player.FinishSubAchieves);
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void The_achievement_tab_can_show_a_crystal_and_remove_itself()
    {
        // The achievement tab is hidden at pass level 12, so the player needs 13 to reach it.
        using var game = GameFixture.Start(player => player.PassLevel(13));
        game.Tap("TaskButton");
        var tab = game.Get<AccomplishTaskPage>();

        // EffectInit alone must not show the crystal; SetEffectState(true) does.
        tab.EffectInit();
        Assert.False(game.IsOpen<PointCrystal>());
        tab.SetEffectState(true);
        Assert.True(game.IsOpen<PointCrystal>());

        // One MoveEnter leaves the tab in place. It is gone after a second call followed by a
        // change to the daily tab.
        tab.MoveEnter();
        Assert.True(tab.IsAlive());
        tab.MoveEnter();
        game.Tap("DailyTab");
        Assert.False(tab.IsAlive());
    }

    [Fact]
    public void A_facility_cell_can_be_loaded_from_a_served_package()
    {
        using var game = GameFixture.Start();
        // Port 0 lets the system choose a free port, which is why the address below is built from
        // server.Port.
        using var server = new WebPages("127.0.0.1", 0, page => File.OpenRead(GameFixture.Assets.Packages + page.Path), _ => { });
        Template? loaded = null;
        Hud.LoadPre($"http://127.0.0.1:{server.Port}/prefabs/goodsattribute", template => loaded = template);
        // The template arrives through the callback, so the game has to run before loaded is read.
        game.Run(0.1f);
        Assert.NotNull(loaded?.Create().Get<GoodsAttribute>());
    }

    [Fact]
    public void The_event_panel_follows_task_events()
    {
        using var game = GameFixture.Start();
        var panel = Templates.Create<UITaskPanel>(null, Hud.functionInterfaceTf)!;
        // The reward is added before AddItem, because the row takes its reward lines from the
        // task.
        TTaskManager.Instance.m_tasks["102"].TaskRewards.Add(new TaskReward(PropType.Money, MoneyType.Gold, 7));

        foreach (var id in new[] { "102", "101", "103" }) panel.AddItem(null, new TaskEventArgs(id));
        panel.RemoveItem(null, new TaskEventArgs("101"));
        // An id without a row must be ignored: 102 and 103 have to survive both removals.
        panel.RemoveItem(null, new TaskEventArgs("999"));
        panel.dictionary["102"].Modify("17", 2);
        panel.dictionary["103"].Finish(true);
        game.Frame();

        // Row 102 shows the 2 passed to Modify but stays undone, while row 103 is done with its
        // count still 0. Finish therefore sets the state without touching the number.
        Assert.Equal(["2", "0"], game.Texts("UITaskItem/Now"));
        Assert.Equal(["Not done", "Done"], game.Texts("UITaskItem/State"));
        Assert.Equal("Gold", game.Text("UITaskItemReward/Id"));
    }
}
