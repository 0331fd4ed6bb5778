using Quarnel.Rules;

namespace Quarnel;

/// <summary>When a main task starts its optional guide.</summary>
public enum TaskGuideMoment { GoTo, Claimed }

/// <summary>Starts the optional guides that the "WeakTutorial" column attaches to main tasks, as a rule once per task.</summary>
public static class TaskGuides
{
    /// <summary>
    /// Shows an order that the board offers at no other time. If a restart or a lost connection ends the guide, the task starts
    /// it again.
    /// </summary>
    const string OrderGuide = "22000";

    /// <summary>The guide id that a cell offers at a moment, or null.</summary>
    /// <param name="cell">"type_id", where type 0 means on go-to; or two such entries joined by "#", one for each moment.</param>
    public static string? GuideOf(string cell, TaskGuideMoment moment)
    {
        var entries = cell.Split('#').Select(entry => entry.Split('_')).ToArray();
        var entry = entries.Length > 1 ? entries[(int)moment] : entries[0];
        if (entry is not [var type, var guide] || type.ToInt() < 0) return null;
        var isDue = entries.Length > 1 || moment == (type.ToInt() == 0 ? TaskGuideMoment.GoTo : TaskGuideMoment.Claimed);
        return isDue ? guide : null;
    }

    public static void SendTutorial(TTask task, TaskGuideMoment moment)
    {
        if (GuideOf(task.Facade.Text("WeakTutorial"), moment) is not { } guide) return;
        var hasStarted = Saved.isAlreadySendTutorial && Saved.saveTaskId == task.TaskID.ToInt();
        if (hasStarted && guide != OrderGuide) return;
        Bus.Fire(Msg.TutorialWeak, guide);
        Saved.isAlreadySendTutorial = true;
        Saved.saveTaskId = task.TaskID.ToInt();
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }

    /// <summary>Clears the note of a started guide once the tip shows another task.</summary>
    public static void OnTaskShown(TTask task)
    {
        if (!Saved.isAlreadySendTutorial || Saved.saveTaskId == task.TaskID.ToInt()) return;
        Saved.isAlreadySendTutorial = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }
}
