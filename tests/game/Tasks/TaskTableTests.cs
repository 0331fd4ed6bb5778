/*
 * Compares the task tables with what client and server make of them. The claim test sends each
 * offered task to the server and looks at which ones the client still holds. The go-to tests place
 * a player just before a chosen task, or hand tasks to the tip one by one, and check the window
 * that opens. Tasks come from TTaskManager.Instance, which belongs to the game started last.
 */
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>Goes through every row of the task tables on the real maps.</summary>
public sealed class TaskTableTests
{
    public static TheoryData<int> Maps => [1, 2, 4, 5, 101];

    [Theory]
    [MemberData(nameof(Maps))]
    public void The_server_pays_exactly_the_tasks_that_are_offered(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).AllAreas(3));
        // The ids are copied before any claim is sent, because paid tasks leave m_tasks and
        // CanClaim would then be asked of a different set.
        var unfinished = TTaskManager.Instance.m_tasks.Values.Where(task => !task.CanClaim).Select(task => task.TaskID).ToList();

        // Unfinished tasks are claimed too. If the server paid one, it would vanish from the keys
        // and the comparison below would fail.
        foreach (var id in TTaskManager.Instance.m_tasks.Keys.ToList()) game.Send(SocketMessage.Net_GetMainTask, "0", id);

        Assert.Equal(unfinished, TTaskManager.Instance.m_tasks.Keys);
    }

    [Fact]
    public void A_go_to_leads_to_where_the_task_can_be_done()
    {
        using var cooking = GameFixture.Start(player => player.TasksThrough(113));
        cooking.Tap("TaskTips/Go", wait: 2);
        Assert.True(cooking.Shown("ItemsBox0"));

        // The front desk already has three employees, so the go-to has to pick another area that
        // still has a vacancy.
        using var hiring = GameFixture.Start(player => player.Area("bar").Staff("front_desk", 3).TasksThrough(141));
        hiring.Tap("TaskTips/Go", wait: 2);
        var area = hiring.Get<GoodsProperty>().curAreaData;
        Assert.NotEqual("front_desk", area.areaName);
        Assert.True(area.employeeVacancy > 0);
        Assert.True(hiring.Get<GoodsProperty>().staffSide.Object.IsActive);

        // With the front desk raised as far as level 99 allows, the go-to must find an area with a
        // facility that can still be upgraded.
        using var upgrading = GameFixture.Start(player => player.Area("front_desk", 99).TasksThrough(149));
        upgrading.Tap("TaskTips/Go", wait: 2);
        Assert.Contains(upgrading.Get<GoodsProperty>().curAreaData.Facilities, facility => !facility.IsMaxVal);
        Assert.True(upgrading.Get<GoodsProperty>().facilitySide.Object.IsActive);
    }

    [Theory]
    [MemberData(nameof(Maps))]
    public void Every_kind_of_go_to_opens_a_window(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).PassLevel(13).AllAreas(1));
        var tip = game.Get<TaskTips>();
        var open = TTaskManager.Instance.m_tasks.Values.Where(task => !task.CanClaim);

        // One task for each pair of area_id and hire_type is enough, as a further task with the
        // same pair would repeat the same kind of go-to. ToList fixes the choice before the clicks
        // change the game.
        foreach (var task in open.DistinctBy(task => (task.Facade!.GetValue("area_id"), task.Facade.Int("hire_type"))).ToList())
        {
            // Setting the task on the tip bypasses the queue, so that GoOnClick can be tried for
            // tasks the player would not see yet.
            tip.SetTaskRender(task);
            tip.GoOnClick();
            game.Run(2);
            Assert.True(Windows.All.Any(window => window.IsOpen), $"Task {task.TaskID} leads nowhere");
            // Windows are dismissed from last to first, and from a copy, so that the next task
            // starts with none open and cannot pass because of an old one.
            foreach (var window in Windows.All.Reverse().ToList()) window.Dismiss();
            game.Run(2);
        }
    }
}
