using System.Collections;
using System.Numerics;
using Quarnel;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Tutorial;

/// <summary>The tutorial's switches, and the hint finger that windows show outside the step tutorial.</summary>
public sealed class TutorialManager : Singleton<TutorialManager>
{
    /// <summary>The order of a finger that has no drawing order of its own.</summary>
    public const int NoOrder = -100;

    const float MaskAlpha = 0.8f;
    const float ModelHoleSize = 100, ModelFingerLift = 30;

    /// <summary>The pass window sends these pass levels as guide ids, but they have no guide.</summary>
    static readonly string[] idsWithoutGuide = ["", "6", "10", "12"];

    bool isEnabled, isRunning, isSpeedUpLesson;
    HintWindow? window;

    /// <summary>The model that the camera is flying to, until the finger is shown or the hint is cancelled.</summary>
    Transform? m_showFingerTf;

    /// <summary>The launcher's switch for all guides.</summary>
    public static bool EnableTutorial
    {
        get => Instance.isEnabled;
        set => Instance.isEnabled = value;
    }

    /// <summary>Whether a step tutorial is running or due.</summary>
    public static bool IsTutorial
    {
        get => Instance.isRunning;
        set => Instance.isRunning = value;
    }

    /// <summary>Whether the tutorial is at the speed-up lesson.</summary>
    public static bool IsSpeedUpTutorial
    {
        get => Instance.isSpeedUpLesson;
        set => Instance.isSpeedUpLesson = value;
    }

    public bool IsShowingFinger => window.OrNull() is { IsShowing: true };

    /// <summary>The element that the finger points at, or null.</summary>
    public RectTransform? FingerTarget => window.OrNull()?.Target;

    /// <summary>The window of the hint finger and its mask. It is created on first use and lives with the scene.</summary>
    public HintWindow Window => window = window.OrNull() ?? HintWindow.Create();

    /// <summary>
    /// Whether the player has the forced tutorial ahead. Saves from before it existed can have rooms and still be at chapter 0.
    /// </summary>
    public static bool IsForcedTutorialDue =>
        EnableTutorial && Player is { TutorialIndex: < GlobalDataManater.TutorialOver, m_mapId: Define.HotelMapID }
        && (Player.TutorialIndex > 0 || Map.GetRoomNum() == 0);

    /// <summary>Fires a message that a tutorial step may be waiting for. Does nothing outside the tutorial.</summary>
    public static void Notify(string message, params object[] args)
    {
        if (IsTutorial) Bus.Fire(message, args);
    }

    /// <summary>
    /// Reports a tutorial that will not run as finished. Until that chapter the server books no offline earnings and charges
    /// nothing for recipes.
    /// </summary>
    public static void FinishIfNotDue()
    {
        var chapter = Player.TutorialIndex;
        if (IsForcedTutorialDue || chapter >= GlobalDataManater.TutorialOver) return;
        Requests.Post(SocketMessage.Net_SaveToturial, $"{chapter}", $"{GlobalDataManater.TutorialOver}");
    }

    /// <summary>Shows a tapping finger that follows the center of a UI element and ends with it.</summary>
    /// <param name="parent">
    /// The finger is drawn in this element's layer and hidden with it; null draws it over all windows.
    /// </param>
    /// <param name="autoHide">Whether the next press hides the finger.</param>
    public void ShowFinger(
        RectTransform uiItem, Transform? parent = null, bool autoHide = true, int order = NoOrder, float angle = 0)
    {
        HideFinger();
        Window.Follow(uiItem, parent, order == NoOrder ? null : order, angle, autoHide);
    }

    /// <summary>Darkens everything but a UI element, and shows a tapping finger at a canvas point.</summary>
    public void ShowFingerWithMask(RectTransform maskItem, Vector3 fingerPos) =>
        Window.ShowWithMask(UIHelper.GetUIRect(maskItem), new Vector2(fingerPos.X, fingerPos.Y), MaskAlpha);

    /// <summary>Shows a finger over a model of the venue. Works only on the first map.</summary>
    /// <param name="upodateCamera">Whether the camera flies to the model first.</param>
    public void ShowFingerOnModel(Transform modelTf, int order, bool upodateCamera, bool mask)
    {
        if (Player.m_mapId != Define.HotelMapID) return;
        m_showFingerTf = modelTf;
        if (upodateCamera) CameraController.Instance.SetTargetPos(modelTf.Position, callback: Show);
        else Show();

        void Show()
        {
            if (m_showFingerTf != modelTf) return;
            var point = UIHelper.GetFingerPos(modelTf) + new Vector2(0, ModelFingerLift);
            if (mask) SetMask(new Vector4(point, ModelHoleSize, ModelHoleSize), rectCenter: true, showFinger: true, MaskAlpha);
            else Window.ShowAt(point, order);
        }
    }

    /// <summary>
    /// Darkens everything but a hole, optionally with a finger that taps its center or drags between two points.
    /// </summary>
    /// <param name="rect">
    /// The hole's center and size; or, without <paramref name="rectCenter"/>, the four margins around it.
    /// </param>
    public void SetMask(
        Vector4 rect, bool rectCenter, bool showFinger, float alpha,
        bool drag = false, Vector3 dragStart = default, Vector3 dragEnd = default)
    {
        var hole = rectCenter ? rect : HoleInside(rect);
        var point = !showFinger ? (Vector2?)null : drag ? dragStart.AsVector2() : hole.AsVector2();
        Window.ShowWithMask(hole, point, alpha, drag ? dragEnd - dragStart : null);
    }

    /// <summary>
    /// Covers the screen with a transparent mask that takes all taps until <see cref="HideFinger"/>. The game does not use it.
    /// </summary>
    public void ResetMask() => SetMask(default, rectCenter: true, showFinger: false, alpha: 0);

    /// <summary>Removes finger and mask, also one that is still waiting to appear.</summary>
    public void HideFinger()
    {
        m_showFingerTf = null;
        window.OrNull()?.Hide();
    }

    /// <summary>A routine that hides the finger after some game seconds, unless a step tutorial is running then.</summary>
    public IEnumerator IEHideFinger(float timeClose)
    {
        yield return timeClose;
        if (!IsTutorial) HideFinger();
    }

    /// <param name="margins">Left, right, top and bottom. The top margin grows with the height of the canvas.</param>
    static Vector4 HoleInside(Vector4 margins)
    {
        var canvas = World.Current.Service<Canvases>().Size;
        var (left, right, up, down) = (margins.X, margins.Y, margins.Z * canvas.Y / Canvases.DesignHeight, margins.W);
        return new((left - right) / 2, (down - up) / 2, canvas.X - left - right, canvas.Y - up - down);
    }

    [HudRoute(Msg.TutorialWeak)]
    static void StartWeakTutorial(ServiceUpManage hud, object? id = null)
    {
        if (!EnableTutorial || IsTutorial || Player.m_mapId != Define.HotelMapID) return;
        if (id is not string guide || idsWithoutGuide.Contains(guide)) return;
        Instance.HideFinger();
        hud.World.Scenes.Find(nameof(GameManager))?.Get<GameManager>()?.ShowWeakTutorial(guide);
    }
}
