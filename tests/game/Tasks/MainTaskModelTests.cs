/*
 * Checks how a task condition counts events, how the task manager orders its lists and how a guide
 * cell is read. Condition and guide cases call the model directly with their inputs. The list case
 * starts a game first, because it reads the tasks through the shared TTaskManager.Instance.
 */
using static Quarnel.ConditionType;

namespace Quarnel.Game.Tests;

public sealed class MainTaskModelTests
{
    [Theory]
    [InlineData(ItemLevel, ItemLevel, 5, 5)]
    [InlineData(ItemLevel, ItemAmount, 4, 4)]
    [InlineData(ItemLevel, ItemLevel, 1, 2)]
    [InlineData(ItemAmount, ItemAmount, 7, 3)]
    [InlineData(ItemAmount, ItemLevel, 1, 3)]
    [InlineData(ItemAmount, ItemLevel, 2, 2)]
    [InlineData(RegionAmount, RegionAmount, 1, 3)]
    [InlineData(RegionAmount, RegionAmount, 0, 2)]
    [InlineData(Cumulative, Cumulative, -4, 0)]
    [InlineData(Cumulative, ProduceAmount, 9, 2)]
    [InlineData(MarketBuyedAmount, MarketBuyedAmount, 9, 9)]
    public void Each_kind_of_condition_counts_its_own_events(ConditionType kind, ConditionType eventKind, int amount, int now)
    {
        // Starting at 2 of 3 tells the counting rules apart: ItemAmount adds one whatever the
        // amount (7 gives 3), ItemLevel keeps the higher level (1 leaves 2), and Cumulative stops
        // at zero (2 - 4 gives 0). The event for id 8 must change nothing.
        var condition = new TaskCondition { id = "7", type = kind, nowAmount = 2, targetAmount = 3 };

        condition.Check(eventKind, "8", amount);
        condition.Check(eventKind, "7", amount);

        Assert.Equal((now, now >= 3), (condition.nowAmount, condition.isFinish));
    }

    [Fact]
    public void Claimable_tasks_are_listed_first_and_unbought_facilities_do_not_count()
    {
        using var game = GameFixture.Start(player => player.Area("room_1").Area("room_2"));
        var tasks = TTaskManager.Instance;

        var shown = tasks.GetCurrentShowTask();

        // 105 and 107 lead because they can be claimed. 106 is not among the shown tasks, so
        // GetOneTask picks it as the next to add.
        Assert.Equal(["105", "107", "101", "102", "103", "104"], shown.Select(task => task.TaskID));
        Assert.Equal("106", tasks.GetOneTask(shown)?.TaskID);
        Assert.Equal(0, tasks.m_tasks["106"].TaskProgress());
        Assert.Equal("101", tasks.GetCurrentOriginalShowTask()[0].TaskID);
        Assert.Null(tasks.GetOneTask([.. tasks.m_tasks.Values]));
    }

    [Theory]
    [InlineData("", null, null)]
    [InlineData("0_21", "21", null)]
    [InlineData("1_21", null, "21")]
    [InlineData("1_21#0_22", "21", "22")]
    [InlineData("-1_21#1_22", null, "22")]
    public void A_guide_cell_names_a_guide_for_each_moment(string cell, string? onGoTo, string? onClaim)
    {
        // A single entry is assigned by its prefix, 0 for GoTo and 1 for Claimed. With two entries
        // the position decides, so 1_21#0_22 gives 21 on GoTo and 22 on Claimed, while a prefix of
        // -1 leaves its moment without a guide.
        Assert.Equal(onGoTo, TaskGuides.GuideOf(cell, TaskGuideMoment.GoTo));
        Assert.Equal(onClaim, TaskGuides.GuideOf(cell, TaskGuideMoment.Claimed));
    }
}
