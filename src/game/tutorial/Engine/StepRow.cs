using System.Numerics;
using Quarnel;
using Quarnel.Rules;

namespace Tutorial;

/// <summary>One row of "Tutorial_new". The cells of a missing row read as empty or 0.</summary>
public sealed class StepRow(string id)
{
    public const string Table = "Tutorial_new";

    /// <summary>The next id of a chain's last step.</summary>
    public const string End = "-1";

    /// <summary>The first step of a saved chapter has the chapter's number times this as its id.</summary>
    public const int IdsPerChapter = 1000;

    readonly RowData? row = Tables.Row(Table, id);

    public string Id => id;

    public bool Exists => row != null;

    public bool IsLast => row.Text("nextId") == End;

    public StepRow Next => new(row.Text("nextId"));

    public NewTutorialType Type => (NewTutorialType)row.Int("type");

    /// <summary>The step's parameter; its meaning depends on the type.</summary>
    public string Value => row.Text("value1");

    public int Number => row.Int("value1");

    public float FingerAngle => (float)row.Number("angle");

    public string Sound => row.Text("sound");

    public string TrackEvent => row.Text("trackEvent");

    public string SavePoint => row.Text("savePoint");

    public int StepCount => row.Int("stepCnt");

    public float NextDelaySeconds => (float)row.Number("nextDelay");

    /// <summary>Whether a waiting step lasts for its delay instead of waiting for a message.</summary>
    public bool IsTimed => !IsDialogTappable && row.Int("nextDelay") >= 1;

    /// <summary>What the step achieves, as a <see cref="StepGoal"/>; empty if it is never skipped.</summary>
    public string Goal => row.Text("goal");

    public TutorialDialogRole Speaker => (TutorialDialogRole)row.Int("dialogRole");

    public string Line => row.Localized("dialogText_");

    /// <summary>The center of the dialog on a canvas that is 1920 units high.</summary>
    public Vector3 DialogPosition => DialogCell.Split('_') is [var x, var y, ..] ? new(x.ToInt(), y.ToInt(), 0) : default;

    public bool IsDialogTappable => row.Int("smallDialogClick") == 1;

    /// <summary>Whether the step consists of a line of dialog.</summary>
    public bool IsDialog => Type is NewTutorialType.NormalDialog or NewTutorialType.RewardDialog or NewTutorialType.CheckDialog;

    /// <summary>Whether a line of dialog accompanies a step of another kind.</summary>
    public bool HasSmallDialog => !IsDialog && DialogCell.Split('_').Length == 2;

    /// <summary>Whether the next line is typed into the same box.</summary>
    public bool IsContinued => Next.Speaker == Speaker && Next.DialogCell == DialogCell;

    /// <summary>Whether the player answers this line in a second box.</summary>
    public bool IsAnswered => Speaker != TutorialDialogRole.Player
        && Next is { Speaker: TutorialDialogRole.Player } next && next.DialogCell != DialogCell;

    string DialogCell => row.Text("smallDialogPos");

    /// <summary>This step and all that follow it.</summary>
    public IEnumerable<StepRow> Chain()
    {
        for (var step = this; step.Exists; step = step.Next) yield return step;
    }
}
