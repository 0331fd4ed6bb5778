/*
 * Fills one row from one of three sources, each with its own public entry method. Each entry
 * method hands the shared parts to Show, which sets the identity, state, skin and buttons, and
 * then adds its own progress, icon and, for daily tasks, points. Clicks only run the callbacks
 * passed in; the row changes no task data itself, so a new state appears only when an entry method
 * is called again.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>In the order in which the task window lists its rows.</summary>
public enum ClaimState { Claimable, Open, Claimed }

/// <summary>A row of the task window: a main task, a daily task or an achievement.</summary>
public sealed class TaskMessageItem : Component
{
    const string IconSuffix = "01", ClaimedIconSuffix = "02";
    const float ClaimedAlpha = 0.6f;

    public Button leaveForButton = null!, getButton = null!;
    public Label describeText = null!, progressSum = null!, pointText = null!;
    public Image progressBar = null!, taskIco = null!;
    public SceneObject alreadyReceivedIco = null!, claimableEffect = null!, pointTag = null!;
    public CanvasGroup dataRt = null!;
    public TaskPrizeSlots prizes = null!;
    public Skin? openSkin, claimableSkin, claimedSkin;

    public string GetId { get; private set; } = "0";

    /// <summary>
    /// Reads Claimable until the first Show, because that is the enum's zero value.
    /// </summary>
    public ClaimState State { get; private set; }

    /// <summary>Shows a main task, with a go-to button until it can be claimed.</summary>
    public void SetRewardTypeSum(TTask task, Action onClaim, Action onGoTo)
    {
        // A main task is never drawn as Claimed here, so its icon always takes the "01" suffix.
        var state = task.CanClaim ? ClaimState.Claimable : ClaimState.Open;
        Show(task.TaskID, task.Facade.Localized("desc_"), task.Prizes, state, onClaim, onGoTo);
        var (count, target) = task.ShownProgress;
        ShowProgress(count, target);
        taskIco.ShowSprite(task.Facade.Text("task_icon") + IconSuffix);
    }

    public void SetEveryDataInit(DailyTask task, Action onClaim)
    {
        var facade = Tables.Row("DailyTaskFacade", task.Id);
        Show(task.Id, facade.Localized("desc_"), task.Prizes, task.State, onClaim);
        ShowProgress(task.Progress, task.Target);
        // The suffix picks the sprite: a task_icon of "abc" gives "abc02" once claimed and "abc01"
        // before.
        taskIco.ShowSprite(facade.Text("task_icon") + (task.State == ClaimState.Claimed ? ClaimedIconSuffix : IconSuffix));
        pointTag.SetActive(true);
        pointText.Text = Format.Signed(task.Points);
    }

    public void Init(AchieveData achievement, Action onClaim)
    {
        Show(achievement.Id, achievement.Description, [achievement.Prize], achievement.State, onClaim);
        // Bypasses ShowProgress because the achievement brings its own progress text; only the bar
        // is computed here.
        progressBar.FillAmount = TaskViews.Fraction(achievement.CurValue, achievement.TargetValue);
        progressSum.Text = achievement.ProgressText;
        taskIco.ShowSprite(achievement.Icon);
    }

    void Show(
        string id, string description, IEnumerable<TaskPrize> reward, ClaimState state, Action onClaim, Action? onGoTo = null)
    {
        GetId = id;
        State = state;
        Object.Name = $"Task{id}";
        describeText.Text = description;
        prizes.Show(reward);
        // This and the settings below are written for every state, so a row that is filled again
        // keeps nothing from its last state.
        Get<Image>()!.Skin =
            state switch { ClaimState.Claimable => claimableSkin, ClaimState.Claimed => claimedSkin, _ => openSkin };
        dataRt.Alpha = state == ClaimState.Claimed ? ClaimedAlpha : 1;
        claimableEffect.SetActive(state == ClaimState.Claimable);
        alreadyReceivedIco.SetActive(state == ClaimState.Claimed);

        // An open row with onGoTo shows only the go-to button; without it, a disabled claim
        // button. A claimable row shows an enabled claim button, a claimed row neither.
        var offersGoTo = state == ClaimState.Open && onGoTo != null;
        leaveForButton.Object.SetActive(offersGoTo);
        leaveForButton.Clicked = onGoTo;
        getButton.Object.SetActive(!offersGoTo && state != ClaimState.Claimed);
        getButton.Interactable = state == ClaimState.Claimable;
        getButton.Clicked = onClaim;
    }

    void ShowProgress(int progress, int target)
    {
        progressBar.FillAmount = TaskViews.Fraction(progress, target);
        progressSum.Text = TaskViews.ProgressText(progress, target);
    }
}
