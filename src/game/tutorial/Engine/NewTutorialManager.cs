using System.Collections;
using Quarnel;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Tutorial;

/// <summary>
/// Runs a chain of <see cref="StepRow"/>s: the forced tutorial of a new player, or a short guide. It shows a step through its
/// <see cref="StepAttribute"/> method, waits for the message that the method asks for, and moves on.
/// </summary>
public sealed class NewTutorialManager : Component, IUpdate, IMsgReceiver, IPointerClick
{
    const float StartDelaySeconds = 0.5f, AutoFinishDelaySeconds = 0.5f;

    /// <summary>A guide gives up when its target has been missing for this long, instead of locking the player in.</summary>
    const float MaxLostSeconds = 2;

    const string FirstStep = "1";

    /// <summary>The messages that a step can wait for.</summary>
    static readonly string[] signals =
    [
        Msg.TutorialNext, Msg.WeakTutorialNext, Msg.TutorialOpenRegionUI, Msg.TutorialSelectItem, Msg.TutorialOpenCardPage,
        Msg.EmploySuccess, Msg.TutorialCloseUI, Msg.TutorialOpenUI, Msg.TutorialOpenCardShop, Msg.TutorialClickUpgradeBtn,
        Msg.AIActionEvent,
    ];

    public StepPointer pointer = null!;
    public StepDialogs dialogs = null!;
    public TutorialStepReward m_stepReward = null!;

    readonly HashSet<string> awaited = [];
    HashSet<string> reachedGoals = [];
    StepHandlers handlers = null!;
    int missingMessages;

    /// <summary>Presses since the current step was shown; null before the first step.</summary>
    int? m_clickCount;

    double m_stepStartTime;
    float lostSeconds;
    bool m_autoFinishByClick;

    public enum TutorialMode { Force, Weak }

    /// <summary>The running engine, or null.</summary>
    public static NewTutorialManager? Instance => World.Current.ServiceOrNull<NewTutorialManager>().OrNull();

    public TutorialMode m_tutorialMode { get; private set; }

    public StepRow Step { get; private set; } = new(StepRow.End);

    public string CurTutorialId => Step.Id;

    public NewTutorialType CurTutorialType => Step.Type;

    /// <summary>The type of the step that was left last.</summary>
    public NewTutorialType m_lastType { get; private set; }

    /// <summary>Whether the last step lit a part of a page that the current step goes on to explain.</summary>
    public bool IsShowInfo => m_lastType is NewTutorialType.ShowUpgradeInfo or NewTutorialType.ShowBuildRegionInfo;

    bool IsForced => m_tutorialMode == TutorialMode.Force;

    /// <summary>Starts the forced tutorial at the chapter that the server has recorded.</summary>
    public void InitForceTutorial()
    {
        var isNew = Player.TutorialIndex < 1;
        var first = new StepRow(isNew ? FirstStep : $"{Player.TutorialIndex * StepRow.IdsPerChapter}");
        m_stepReward.Init(first.StepCount);
        Begin(TutorialMode.Force, first);
    }

    public void InitWeakTutorial(string tutorialId)
    {
        Production_New.Instance?.StopStepUp();
        CameraController.Instance.SetFollow(null);
        TutorialManager.IsTutorial = true;
        m_stepReward.Object.SetActive(false);
        Begin(TutorialMode.Weak, new StepRow(tutorialId));
    }

    /// <summary>Makes a message end the current step.</summary>
    /// <param name="times">How many awaited messages it takes.</param>
    public void Await(string message, int times = 1)
    {
        awaited.Add(message);
        missingMessages = Math.Max(missingMessages, times);
    }

    public bool OnMsgHandler(string msgName, object[] args)
    {
        var isOtherEvent = msgName == Msg.AIActionEvent && args is not [AIActionEventType.NextTutorial, ..];
        if (!awaited.Contains(msgName) || isOtherEvent || --missingMessages > 0) return false;
        if (msgName == Msg.AIActionEvent) CameraController.Instance.SetFollow(null);
        dialogs.CancelPending();
        NextTutorial();
        return false;
    }

    /// <summary>Leaves the current step.</summary>
    public void NextTutorial()
    {
        var (left, next) = (Step, Step.Next);
        EndStep();
        m_lastType = left.Type;
        pointer.Block(keepsMask: next.Type == left.Type || IsShowInfo
            || left.Type is NewTutorialType.StartProductAI or NewTutorialType.CreateCustom);
        if (left.HasSmallDialog) dialogs.Hide();
        if (left.TrackEvent != "") AdManager.Instance.TrackEvent(left.TrackEvent, "");
        RecordProgress(left);
        Step = next;
        if (next.Exists && left.NextDelaySeconds > 0) After(left.NextDelaySeconds, ShowTutorial);
        else ShowTutorial();
    }

    /// <inheritdoc cref="VenueSteps.ClickRegion"/>
    public void ClickRegion(Transform tf) => handlers.Get<VenueSteps>().ClickRegion();

    /// <summary>Sets the guest or vehicle that the next following step shows.</summary>
    public void SetFollowTarget(Transform? tf) => handlers.Get<GuestSteps>().m_customTf = tf;

    /// <summary>Lets all taps through until the next step. The delay is not used.</summary>
    public void EnableClickDelay(float delay) => pointer.m_maskPanel.Hide();

    /// <summary>A tap anywhere on the mask continues a line of dialog.</summary>
    public void OnPointerClick(Pointer tap) => dialogs.Continue();

    public void Update()
    {
        var input = World.Service<Input>();
        if (input.IsPressed(Key.Tab) && World.Service<ClientSettings>().Tester) Bus.Fire(Msg.TutorialNext);
        var isPressed = input.HasNewTouch;
        if (isPressed) m_clickCount++;
        lostSeconds = pointer.Target?.IsShown() == false ? lostSeconds + World.Time.RealDelta : 0;
        if (isPressed && m_autoFinishByClick || !IsForced && lostSeconds > MaxLostSeconds) Finish();
    }

    protected override void Awake()
    {
        World.SetService(this);
        handlers = new StepHandlers(this);
        Bus.Subscribe(this, signals);
        Bus.On(this, Msg.ConnectionLost, _ => EndStep());
        Bus.On(this, Msg.Reconnect, _ => Resume());
    }

    protected override void OnDestroy()
    {
        Bus.UnsubscribeAll(this);
        World.Time.Scale = 1;
    }

    void Begin(TutorialMode mode, StepRow first)
    {
        m_tutorialMode = mode;
        Step = first;
        TutorialManager.IsSpeedUpTutorial = false;
        pointer.Block(keepsMask: false);
        if (first.Exists) After(StartDelaySeconds, ShowFirstStep);
        else Finish();
    }

    /// <summary>Reads the goals this late because, after a reconnect, the map's state follows the login reply.</summary>
    void ShowFirstStep()
    {
        reachedGoals = [.. Step.Chain().Select(step => step.Goal).Where(StepGoal.IsReached)];
        ShowTutorial();
    }

    /// <summary>The reply that the step waited for may have been lost, so the chapter starts again as after a restart.</summary>
    void Resume()
    {
        if (!IsForced)
        {
            Finish();
            return;
        }
        EndStep();
        dialogs.Abandon();
        foreach (var window in Hud.Pages.OpenWindows.ToArray()) window.Close();
        if (Production_New.Instance is { } production)
        {
            production.StopStepUp();
            production.TutorialCloseUI();
            production.recipeList.Fold();
        }
        CameraController.Instance.SetFollow(null);
        CameraController.Instance.OpenProduct();
        InitForceTutorial();
    }

    void ShowTutorial()
    {
        while (reachedGoals.Contains(Step.Goal))
        {
            RecordProgress(Step);
            Step = Step.Next;
        }
        if (!Step.Exists)
        {
            Finish();
            return;
        }
        ReportStep();
        if (IsForced) Hud.uiMainInterface.TaskTsActive(false);
        else if (Step.IsLast) After(AutoFinishDelaySeconds, () => m_autoFinishByClick = true);
        Windows.Find<TaskFinishHint>()?.Close();
        dialogs.CloseUnusedBy(Step);
        if (Step.HasSmallDialog)
        {
            var hasBackground = Step.Type == NewTutorialType.WaitNextStep;
            handlers.Get<DialogSteps>().ShowSmallDialog(Step.IsDialogTappable, hasBackground);
        }
        if (Step.Sound != "") Cues.PlayClip(Step.Sound);
        if (handlers.Run(Step.Type) is IEnumerator routine) StartRoutine(routine);
    }

    void ReportStep()
    {
        if (m_clickCount is { } clicks)
            AdManager.Instance.TrackTutorialState(Step.Id, (int)(World.Time.RealNow - m_stepStartTime), clicks + 1);
        m_clickCount = 0;
        m_stepStartTime = World.Time.RealNow;
    }

    void RecordProgress(StepRow passed)
    {
        if (passed.SavePoint != "")
            Requests.Post(SocketMessage.Net_SaveToturial, $"{Player.TutorialIndex}", passed.SavePoint);
        if (IsForced) m_stepReward.UpdateStep(passed.StepCount);
    }

    /// <summary>Stops waiting, and undoes what the step has changed for its own duration.</summary>
    void EndStep()
    {
        StopRoutines();
        awaited.Clear();
        missingMessages = 0;
        World.Time.Scale = 1;
        handlers.Get<VenueSteps>().CleanUp();
    }

    void Finish()
    {
        EndStep();
        Object.Destroy();
        CameraController.Instance.SetFollow(null);
        TutorialManager.IsTutorial = TutorialManager.IsSpeedUpTutorial = false;
        if (IsForced) ShowWholeHud();
        Bus.Fire(IsForced ? Msg.TutorialFinish : Msg.TutorialFinish2);
    }

    static void ShowWholeHud()
    {
        Hud.uiMainInterface.TaskTsActive(true);
        if (Hud.isProduction_New) return;
        Hud.SetUiActive(true);
        CameraController.Instance.ResetPos();
    }
}
