using Quarnel.Engine;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Keeps at most one page, an exclusive window, over the venue. However the page ends, the state returns to
/// <see cref="ServiceType.nullPage"/>, the camera leaves the place that the page showed, and nothing stays highlighted. When the
/// last window is gone, the HUD is shown whole again.
/// </summary>
public sealed class Pages(ServiceUpManage hud)
{
    public const float FadeSeconds = 0.3f;

    /// <summary>How far a closing page slides, in canvas units.</summary>
    const float SlideDistance = 160;

    /// <summary>The earnings count-up plays in the window layer, but is not a window.</summary>
    const string EarningsLabel = "EarningsChange(Clone)";

    const string CardTyping = "TypingAnim(Clone)";

    readonly CanvasGroup canvasGroup = hud.functionInterfaceTf.Object.Get<CanvasGroup>()!;

    Window? page, fadingPage;
    float disappearTime;
    bool hadWindows;

    /// <summary>The page state. Setting it detaches the current page, which then stays open as an ordinary window.</summary>
    public ServiceType State
    {
        get;
        set
        {
            field = value;
            page = null;
            hud.World.Service<Pointers>().VenueState = value;
        }
    }

    /// <summary>Whether the close fade is running.</summary>
    public bool isDisappear { get; private set; }

    /// <summary>Whether the window layer shows any window, page or not.</summary>
    public bool HasWindows
    {
        get
        {
            for (var i = 0; i < canvasGroup.Transform.ChildCount; i++)
                if (IsWindow(canvasGroup.Transform.Child(i)))
                    return true;
            return false;
        }
    }

    /// <summary>
    /// The open windows in the window layer, oldest first. Windows with a canvas of their own are not among them.
    /// </summary>
    public IEnumerable<Window> OpenWindows => Windows.All.Where(window => window.Transform.Parent == canvasGroup.Transform);

    UiMainInterface View => hud.uiMainInterface;

    /// <summary>
    /// Opens a window unless a page or another window of its class is open. Returns null if nothing was opened.
    /// </summary>
    /// <param name="state">The page state while the window is open; by default the window is not a page.</param>
    /// <param name="setUp">Passes arguments to the window before its <c>OnOpen</c>.</param>
    public T? Open<T>(ServiceType state = ServiceType.nullPage, Action<T>? setUp = null, string? template = null)
        where T : Window =>
        State == ServiceType.nullPage ? Replace(state, setUp, template) : null;

    /// <summary>Like <see cref="Open"/>, but closes the current page instead of giving way to it.</summary>
    public T? Replace<T>(ServiceType state, Action<T>? setUp = null, string? template = null) where T : Window
    {
        if (Windows.Find<T>() != null) return null;
        if (isDisappear) FinishClose();
        page?.Close();
        return Windows.Open<T>(window =>
        {
            if (state != ServiceType.nullPage) Adopt(window, state);
            setUp?.Invoke(window);
        }, template);
    }

    /// <summary>Closes the page with its own animation, if the state is the given one.</summary>
    public void Leave(ServiceType state)
    {
        if (State != state) return;
        if (page == null) Recover();
        else page.Close();
    }

    /// <summary>
    /// Slides the page away and fades the window layer, then destroys the page. Ignored while a close is running.
    /// </summary>
    public void StartClose(float slideSeconds = FadeSeconds)
    {
        if (isDisappear) return;
        isDisappear = canvasGroup.IsLocked = true;
        disappearTime = 0;
        if (page == null) Cues.PlayMenu(isOpen: false);
        else SlideOut(page, slideSeconds);
        if (TutorialManager.IsTutorial)
            Bus.Fire(State is ServiceType.only or ServiceType.multielement ? Msg.TutorialCloseUI : Msg.TutorialCloseBuildUI);
        ClearLayer();
    }

    /// <summary>Closes a page that shows an area, and returns the camera to the normal view.</summary>
    public void CloseAndResetView()
    {
        StartClose();
        CameraController.Instance.ResetPos();
        ClearHighlights();
    }

    /// <summary>Destroys every window at once, unless a page is open.</summary>
    public void ClearLayer()
    {
        if (State != ServiceType.nullPage) return;
        View.Groups.LowerCounters();
        View.SetLowerUiState(true);
        DestroyWindows();
        hud.World.Scenes.Find(CardTyping)?.Destroy();
    }

    /// <summary>Returns to the no-page state. Destroys no window except a page that was fading.</summary>
    public void Recover()
    {
        State = ServiceType.nullPage;
        fadingPage?.Object.Destroy();
        fadingPage = null;
        isDisappear = canvasGroup.IsLocked = false;
        canvasGroup.Alpha = 1;
        ClearHighlights();
        hud.MapTaps.CancelPress();
        hud.Hints.Resume();
        View.SetFingerHintRecover();
    }

    internal void Update(float seconds)
    {
        if (hud.World.Service<Input>().HasNewTouch && !SceneHelper.Instance.IsPointerOnUI)
            OnPressOutside();
        if (isDisappear) Fade(seconds);
        var hasWindows = HasWindows;
        if (hadWindows && !hasWindows) OnLastWindowGone();
        hadWindows = hasWindows;
    }

    /// <summary>Whether the camera moves to what the page is about: an area or the whole map.</summary>
    static bool ShowsVenue(ServiceType state) => state is ServiceType.only or ServiceType.multielement
        or ServiceType.facilitiesManagement or ServiceType.fullViewManagementPage;

    /// <summary>Ends the highlight of a region and of facilities.</summary>
    public static void ClearHighlights()
    {
        SceneHelper.Instance.SetRegionHighLight("", false);
        SceneHelper.Instance.DisableHightLight();
    }

    static bool IsWindow(Transform child) => child.Object is { IsDestroyed: false, Name: not EarningsLabel };

    void Adopt(Window window, ServiceType state)
    {
        State = state;
        page = window;

        // An area that was pointed out in the venue may still blink.
        SceneHelper.Instance.SetRegionHighLight("", false);
        window.Closing += Release;
        window.Closed += Release;

        void Release()
        {
            if (page != window || isDisappear || !hud.IsAlive()) return;
            Recover();
            if (ShowsVenue(state)) hud.World.ServiceOrNull<CameraController>()?.ResetPos();
        }
    }

    void OnPressOutside()
    {
        if (State is ServiceType.only or ServiceType.multielement or ServiceType.facilitiesManagement) CloseAndResetView();
        else Leave(ServiceType.taskManagement);
    }

    void SlideOut(Window window, float seconds)
    {
        var offset = State == ServiceType.facilitiesManagement ? SlideDistance : -SlideDistance;
        var endY = window.Transform.LocalPosition.Y + offset;
        fadingPage = window;
        window.CustomExit = () => window.Transform.MoveLocalY(endY, seconds).Ease(Eases.InQuad).Unscaled();
        window.Close();
    }

    void Fade(float seconds)
    {
        disappearTime += seconds;
        canvasGroup.Alpha = Math.Max(0, 1 - disappearTime / FadeSeconds);
        if (disappearTime >= FadeSeconds) FinishClose();
    }

    void FinishClose()
    {
        // These pages take the windows that they opened with them.
        if (State is ServiceType.settingPage or ServiceType.LimitGamble) DestroyWindows();
        Recover();
    }

    void DestroyWindows()
    {
        foreach (var window in canvasGroup.Transform.Children.Where(IsWindow).ToArray()) window.Object.Destroy();
    }

    void OnLastWindowGone()
    {
        if (State != ServiceType.nullPage && page == null) Recover();
        View.Groups.LowerCounters();
        View.RequestRefresh();
        if (!Player.IsForceTutorial && !hud.isProduction_New) hud.SetUiActive(true);
    }
}
