/*
 * Follows the tutorial steps from row to row by nextId. Check tests each step by itself, then the
 * chain that starts at step 1, then the steps that tasks name as guides. CheckStep and
 * CheckForcedChain share ChainFrom, which ends even on a loop. For steps that create an NPC or a
 * vehicle, SignalsTutorial searches the hotel's action graph for the event that lets the tutorial
 * go on.
 */
using Quarnel.Rules;
using Tutorial;

namespace Quarnel.Pack.Check;

/// <summary>Checks that every chain of tutorial steps can be played to its end, and resumed at each save point.</summary>
sealed class TutorialRules(ExcelData tables, Findings findings) : RuleGroup(tables, findings)
{
    const string Table = StepRow.Table;

    /// <summary>Only a tap on their dialog ends steps of these types.</summary>
    static readonly int[] explainingTypes = [25, 47, 49, 50, 51, 52, 53, 54, 55, 57, 58, 59, 60, 61, 62, 63, 64];

    readonly ActionGraph hotelActions = new(tables, ActionTables.OfVenue("1"));

    public override void Check()
    {
        foreach (var step in Rows(Table)) CheckStep(step);
        CheckForcedChain();
        foreach (var task in Rows("SceneTaskFacade"))
            foreach (var moment in Enum.GetValues<TaskGuideMoment>())
                if (TaskGuides.GuideOf(task.GetValue("WeakTutorial"), moment) is { } guide)
                    Expect(task, "WeakTutorial", Row(Table, guide) != null, $"must name a step of {Table}");
    }

    void CheckStep(RowData step)
    {
        var type = (NewTutorialType)step.Int("type");
        Expect(step, "type", type == NewTutorialType.None || StepHandlers.Handles(type), "is no type of step");
        // The chain holds at least the step itself, so it has a last row. With steps 1 → 2 → 1 the
        // chain is 1, 2, whose last nextId is 1 and not the end mark, so loops fail here just as
        // missing rows do.
        Expect(step, "nextId", ChainFrom(step)[^1].GetValue("nextId") == StepRow.End, $"must lead to {StepRow.End}");
        Expect(step, "goal", step.GetValue("goal") is var goal && (goal == "" || StepGoal.IsValid(goal)), "is no goal");
        if (explainingTypes.Contains((int)type))
            Expect(step, "smallDialogClick", step.Int("smallDialogClick") == 1 && step.GetValue("smallDialogPos") != "",
                "must be 1, with a dialog position, or the step cannot end");
        // The fourth part between # signs names the first action row; a value with fewer than four
        // parts fails.
        if (type is NewTutorialType.CreateCustom or NewTutorialType.CreateCar)
            Expect(step, "value1", step.GetValue("value1").Split('#') is [_, _, _, var action, ..] && SignalsTutorial(action),
                "must name an action that leads to the event NextTutorial");
    }

    void CheckForcedChain()
    {
        // Without a row 1 the chain is empty, the list pattern does not match, and the error is
        // reported.
        var chain = ChainFrom(Row(Table, 1));
        Expect(Table, chain is [.., var last] && last.Int("savePoint") == GlobalDataManater.TutorialOver,
            $"the chain from step 1 must end with the save point {GlobalDataManater.TutorialOver}");
        ExpectIncreasing(chain, "stepCnt", allowEqual: true);
        // Thresholds are compared for equality, so renumbering stepCnt can leave one without a
        // step even though the order stays valid.
        foreach (var threshold in Row("Cost", CostRow.TutorialRewardSteps).Ids("strValue"))
            Expect(Table, chain.Exists(step => step.Int("stepCnt") == threshold), $"no step has the stepCnt {threshold}");
        // Resuming works by chapter: the step that saves point n must be followed by the row n ×
        // IdsPerChapter. The final save point is exempt because nothing follows it.
        foreach (var step in chain.Where(step => step.Int("savePoint") is > 0 and < GlobalDataManater.TutorialOver))
            Expect(step, "nextId", step.Int("nextId") == step.Int("savePoint") * StepRow.IdsPerChapter,
                "must start the saved chapter");
    }

    /// <summary>Stops at a missing row, or before a row would repeat.</summary>
    List<RowData> ChainFrom(RowData? first)
    {
        List<RowData> chain = [];
        // The look-up for a repeat comes before the row is added; without it a loop in nextId
        // would never end.
        for (var step = first; step != null && !chain.Contains(step); step = Row(Table, step.GetValue("nextId"))) chain.Add(step);
        return chain;
    }

    /// <summary>Whether the NPC that starts on this row raises the event, or a passenger of that vehicle.</summary>
    bool SignalsTutorial(string firstRow)
    {
        var rows = RowsFrom(firstRow);
        // Passengers act on rows of their own, which the vehicle's rows need not reach, so these
        // are gathered from each passenger's first row.
        var passengerRows = hotelActions.Passengers()
            .Where(passenger => rows.Contains(passenger.Vehicle))
            .SelectMany(passenger => RowsFrom(passenger.FirstRow));
        return rows.Concat(passengerRows).Any(row => row.Int("item_animate") == (int)AIActionEventType.NextTutorial);
    }

    /// <summary>
    /// The first row is included because it may itself raise the event. An unknown id gives an
    /// empty list, which makes SignalsTutorial false.
    /// </summary>
    List<RowData> RowsFrom(string id) =>
        hotelActions.Find(id) is { } first ? [first, .. hotelActions.Reachable(first, stops: _ => false)] : [];
}
