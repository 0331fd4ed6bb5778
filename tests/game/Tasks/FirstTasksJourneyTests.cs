/*
 * Follows the task tip from the first task to the tenth in one continuous game, then checks single
 * later tasks whose "Go" leads somewhere special. Follow is the frame for a step: it taps "Go",
 * runs the given action, claims the task and checks the module that the claim should open. The
 * tasks build on each other, so their order can't be changed and a failure in one stops the rest.
 */
using static Quarnel.Game.Tests.AreaSteps;

namespace Quarnel.Game.Tests;

public sealed class FirstTasksJourneyTests
{
    const float FlightSeconds = 2.5f;

    [Fact]
    public void A_new_player_follows_the_tip_through_the_first_ten_tasks()
    {
        using var game = GameFixture.Start(options: new() { KeepProductionView = true });

        Follow(game, 101, opens: ModuleType.Recipe, () => game.Tap("DiningRoomUpgrade/shengji", Settle));
        Follow(game, 102, opens: ModuleType.EnergyBall, () =>
        {
            // Follow has already tapped "Go" when this runs, so the last message fired is the one
            // from that tap.
            Assert.Equal("1", game.Fired(Msg.TaskGotoGather)[^1][0]);
            // Customers arrive in game time, so the clock is moved until three of them are waiting
            // to pay, with 90 as the limit. Collecting earlier would bring in too little for the
            // task.
            game.SkipUntil(() => game.PeopleOn("diner.pay").Count == 3, 90, "three customers to pay");
            game.Run(FlightSeconds);
            game.CollectMoney();
        });
        Follow(game, 103, opens: ModuleType.SpeedUp, () =>
        {
            Assert.Equal("2", game.Fired(Msg.TaskGotoGather)[^1][0]);
            game.SkipUntil(() => game.Count("ProductEnergyBall") > 0, 60, "an energy ball");
            game.Tap("ProductEnergyBall");
        });
        Follow(game, 104, opens: ModuleType.Hotel, () =>
        {
            game.Tap(game.All<RecipeItem>()[1]);
            game.Tap(game.Get<RecipeDetails>().zuanBtn, Settle);
            game.Tap(game.Get<NewRecipePanel>().closeButton, FlightSeconds);
            // The list can be open or closed at this point, so it is closed only if needed.
            if (Hud.IsRecipeListOpen) game.Tap("Recipe/Close");
        });
        Follow(game, 105, opens: null, () => Build(game));
        Follow(game, 106, opens: null, () =>
        {
            game.SelectFacility(2);
            game.Tap("UpButton", Settle);
            game.Tap("PageLayout/Close", Settle);
        });
        Follow(game, 107, opens: null, () => Build(game));
        Follow(game, 108, opens: null, () =>
        {
            game.Tap("EmployeeItem[0]/notHiring", Settle);
            game.Tap("hireButton[0]", Settle);
            // One hire doesn't finish this task, so "Go" is still offered and is used again on the
            // way to the second employee.
            game.Tap("TaskTips/Go", FlightSeconds);
            game.Tap("EmployeeItem[1]/notHiring", Settle);
            game.Tap("hireButton[0]", Settle);
        });
        Follow(game, 109, opens: ModuleType.TruckOrder, () =>
        {
            if (!game.Shown("ItemsBox0")) game.Tap("SideTabs/Production");
            QueueTests.Drop(game, "localProducts[0]/Dish", "localProducts[1]/Dish");
            game.Skip(90);
            game.Tap("Finished");
            game.Tap("PageLayout/Close", Settle);
        });
        Follow(game, 110, opens: null, () =>
        {
            var board = game.Get<OrderInterface>();
            // TakeWhile is lazy and tests its condition again before each card, after the previous
            // tap has changed CurSendId. The loop therefore stops with the first order selected
            // that has enough material. Turning the sequence into a list first would evaluate the
            // condition before any tap.
            foreach (var card in game.All<OrderTask>().TakeWhile(_ => !OrderInfo.OnBoard()[board.CurSendId].isEnoughMaterial))
                game.Tap(card);
            game.Tap("SendButton", Settle);
        });

        // Compared once at the end, so a difference from any of the ten tasks shows up here.
        game.AssertBalancesMatchServer();
    }

    [Fact]
    public void The_wheel_task_leads_from_the_venue_to_the_wheel()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(111));
        game.Tap("TaskTips/Go", FlightSeconds);
        Assert.True(Production_New.Instance?.RaffleGroup.IsShown);
    }

    [Fact]
    public void The_visitor_task_offers_the_bus_while_no_visitor_waits()
    {
        using var game = GameFixture.Start(player => player.TasksThrough(127));
        game.Tap("TaskTips/Go", FlightSeconds);
        Assert.Equal(EventKind.Bus, game.Get<PromptDialogBox>().Offer.Kind);
    }

    [Fact]
    public void The_mini_game_task_leads_to_the_pass_level_that_unlocks_them_and_then_to_a_marker()
    {
        // The player has reached pass level 6 but not claimed it, so the first "Go" leads to the
        // pass. Row 5 is level 6, as rows count from zero.
        using var game = GameFixture.Start(player => player.TasksThrough(131).PassLevel(6), new() { KeepProductionView = true });
        game.Tap("TaskTips/Go", FlightSeconds);
        game.Tap("TrafficPermitItem[5]/BgBtn/Claim");
        game.Tap("OkButton");
        game.Tap("cloceBtn", FlightSeconds);

        // The same button leads elsewhere now that the level is claimed: to a marker, which is
        // read only after this tap.
        game.Tap("TaskTips/Go", FlightSeconds);
        game.Tap(ModelManager.Instance.LastGameTip!);
        Assert.True(game.IsOpen<SmallGameWindow>());
    }

    /// <summary>Taps "Go", does the task in the place where that leads, and claims it.</summary>
    static void Follow(GameFixture game, int task, ModuleType? opens, Action doTask)
    {
        game.WaitFor("TaskTips/Go");
        Assert.Equal($"{task}", game.Get<TaskTips>().tTask?.TaskID);
        // Checked before the task as well as after the claim. Without this, a module that was open
        // from the start would pass.
        if (opens != null) Assert.False(game.Player.ModuleActive(opens.Value));

        game.Tap("TaskTips/Go", FlightSeconds);
        doTask();
        game.WaitFor("TaskTips/Claim");
        game.Tap("TaskTips/Claim");

        Assert.Contains(task, game.Map.FinishTasks!);
        if (opens != null) Assert.True(game.Player.ModuleActive(opens.Value));
    }

    static void Build(GameFixture game)
    {
        game.Tap("BuildButton", Settle);
        // Skips the longest build time left in any area, plus two seconds of margin, so that the
        // construction just started is finished.
        game.Skip((float)game.Map.RegionDatas.Max(area => area.SurplusBuildTime) + 2);
    }
}
