using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The HUD's panel with the player's next main task, and a button that leads to it or claims it.</summary>
public sealed class TaskTips : HudWidget, IUpdate
{
    const float ShowDelaySeconds = 0.5f;
    const float IdleSeconds = 15, FingerSeconds = 5, FingerAngle = 40;
    const string CountColor = "32ff40";

    public Button getButton = null!, goButton = null!, taskTsButton = null!;
    public Label describeText = null!, goalText = null!;
    public Image progressBar = null!;
    public TaskPrizeSlots prizes = null!;

    float fTimeCount;
    (TTask? Task, double Progress, bool CanClaim) shown;

    /// <summary>The button at which the tip's own finger points, or null.</summary>
    RectTransform? hinted;

    public TTask? tTask { get; private set; }

    public RectTransform TaskTsBgRt => taskTsButton.Rect;

    /// <summary>The button that is offered now.</summary>
    public Button ShownButton => tTask is { CanClaim: true } ? getButton : goButton;

    static TTaskManager Tasks => TTaskManager.Instance;

    public string GetGoToAreaName() => (tTask?.Facade).Text("area_id");

    public override void SetUp()
    {
        getButton.Clicked = GetOnClick;
        goButton.Clicked = GoOnClick;
        taskTsButton.Clicked = BgOnClick;

        // A new level shows the tip a frame before its first task is known.
        Object.GetOrAdd<CanvasGroup>().Alpha = 0;
    }

    public override void Refresh() => SetTaskProgress();

    /// <summary>Shows the first task, or hides the tip if there is none. A beginner gets the tasks strictly in order.</summary>
    [HudRoute(Msg.Reconnect)]
    public void SetTask()
    {
        var tasks = Hud.MainTaskEnterOrTaskTsSorting() ? Tasks.GetCurrentShowTask() : Tasks.GetCurrentOriginalShowTask();
        tTask = tasks.FirstOrDefault();
        if (tTask == null) Object.SetActive(false);
        else SetTaskRender(tTask);
    }

    public void SetTaskRender(TTask task)
    {
        tTask = task;
        Object.GetOrAdd<CanvasGroup>().Alpha = 1;
        TaskGuides.OnTaskShown(task);
        goalText.Text = task.Facade.Localized("desc_");
        prizes.Show(task.Prizes);
        ShowProgress(task);
    }

    [HudRoute(Msg.UpdateTaskUI)]
    public void SetTaskProgress()
    {
        if (tTask == null) return;
        if (Tasks.m_tasks.GetValueOrDefault(tTask.TaskID) == tTask) ShowProgress(tTask);
        else SetTask();
    }

    public void GetOnClick()
    {
        if (BeginTap() is { } task) MainTaskActions.Claim(task, onClaimed: () => EffectEnter(task));
    }

    public void GoOnClick()
    {
        if (BeginTap() is not { } task || !Hud.IsNullPage() || CameraController.Instance.m_movingToTarget) return;
        Hud.ClosePageCanvasRecover(isReset: (GotoKind)task.Facade.Int("hire_type") != GotoKind.Raffle);
        MainTaskActions.GoTo(task);
    }

    /// <summary>Points a finger at the button of a player who has not used the tip for a while.</summary>
    public void Update()
    {
        var finger = TutorialManager.Instance;
        if (hinted != null && finger.FingerTarget != hinted) EndHint();
        if (TutorialManager.IsTutorial || hinted == null && (finger.IsShowingFinger || !Hud.GetPageStateNull())) return;
        fTimeCount += World.Time.Delta;
        if (hinted == null && fTimeCount >= IdleSeconds)
        {
            EndHint();
            hinted = ShownButton.Rect;
            finger.ShowFinger(hinted, TaskTsBgRt, autoHide: true, angle: FingerAngle);
        }
        else if (hinted != null && fTimeCount >= FingerSeconds)
        {
            EndHint();
            finger.HideFinger();
        }
    }

    [HudRoute(Msg.LoadingMapFinish)]
    static void ShowAfterLoading() => Hud.StartRoutine(View.taskTips.DelayShowsInit());

    static void EffectEnter(TTask task) => Bus.Fire(Msg.ShowTaskReward, task);

    IEnumerator DelayShowsInit()
    {
        // The tasks are counted on the same message, so read them a frame later.
        yield return null;
        SetTask();
        yield return ShowDelaySeconds;
        if (!TutorialManager.IsTutorial && Hud.GetPageStateNull()) View.TaskTsActive(!Hud.IsRecipeListOpen);
    }

    void BgOnClick() => ShownButton.Clicked!();

    TTask? BeginTap()
    {
        EndHint();
        Hud.AudioButtonPlay();
        View.ClosedResourceTagGoToHighlight();
        return tTask;
    }

    /// <summary>Starts the idle time over. The finger may already belong to another hint.</summary>
    void EndHint()
    {
        fTimeCount = 0;
        hinted = null;
    }

    void ShowProgress(TTask task)
    {
        if (!Changes(ref shown, (task, task.TaskProgress(), task.CanClaim))) return;
        var (done, target) = task.ShownProgress;
        var count = $"({TaskViews.ProgressText(done, target)})";
        describeText.Text = $"{task.Facade.Localized("name_")} {Format.Colored(count, CountColor)}";
        progressBar.FillAmount = TaskViews.Fraction(done, target);
        getButton.Object.SetActive(task.CanClaim);
        goButton.Object.SetActive(!task.CanClaim);
    }
}
