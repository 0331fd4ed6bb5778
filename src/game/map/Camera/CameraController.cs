using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The cameras of a level.</summary>
public enum CameraType
{
    /// <summary>Shows the venue and follows the player's finger.</summary>
    Main,

    /// <summary>The fixed camera of the production view.</summary>
    Product,
}

/// <summary>
/// Controls the level's main camera: dragging, zooming, flights, and the switch to the production camera. Each partial file
/// covers one concern.
/// </summary>
public sealed partial class CameraController : Component, IUpdate, ILateUpdate, IMsgReceiver
{
    const string ListenerName = "audioListener";

    /// <summary>The minimum width and depth of the camera's bounds, so that it can move at every zoom.</summary>
    const float MinGroundSize = 180;

    /// <summary>The camera position for the first tutorial steps.</summary>
    static readonly MapView.Spot tutorialView = new(new(1, 100, -349), 36);

    readonly List<Tween> tweens = [];
    ViewLimits limits = null!;
    MapView view = null!;

    /// <summary>The normal camera bounds, and the current ones, which are wider in the overview.</summary>
    Box ground, shownGround;

    /// <summary>The maximum view size outside the overview.</summary>
    float maxNormalSize;

    float sinceListening;

    public static CameraController Instance =>
        World.Current.ServiceOrNull<CameraController>() ?? throw new InvalidOperationException("No level is open");

    /// <summary>The offset from the look-at point to the camera.</summary>
    public Vector3 centerOffset { get; set; } = new(-118, 100, -118);

    /// <summary>The offset for targets that should appear slightly above the center.</summary>
    public Vector3 offset { get; set; } = new(-124, 100, -124);

    /// <summary>Zoom limits, as half the height of the view.</summary>
    public float m_ScaleMin { get; set; } = 10;

    public float m_ScaleMax { get; set; } = 30;

    /// <summary>The near and far corners of the camera bounds, if the scene overrides them.</summary>
    public Vector3 LBCornerPos { get; set; }

    public Vector3 RTCornerPos { get; set; }

    /// <summary>Whether a flight is in progress; the player cannot move the camera meanwhile.</summary>
    public bool m_movingToTarget { get; private set; }

    public bool IsCameraMoving => m_movingToTarget;

    public Camera? m_productCamera { get; private set; }

    public Camera? ProductCamera => m_productCamera;

    Camera Main { get; set; } = null!;

    /// <summary>False in the production view.</summary>
    bool IsVenueShown => Main.IsAlive() && Main.Enabled;

    /// <summary>The camera in use.</summary>
    public Camera? CurCamera() => IsVenueShown ? Main : m_productCamera;

    public bool IsProductionAreaCamera() => !IsVenueShown;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (view.Ground == null && LBCornerPos == RTCornerPos) FitRegions();
        return false;
    }

    /// <summary>Follows the target or the drag after all other movement.</summary>
    public void LateUpdate()
    {
        FitProductionView();
        if (m_movingToTarget) return;
        if (IsFollowing()) Trail();
        else if (isMoving) FollowFinger();
    }

    /// <summary>Sets the view size.</summary>
    /// <param name="checkFrame">Also clamp the camera to its bounds.</param>
    public void UpdateCameraSize(float size, bool checkFrame)
    {
        Main.Size = size;
        SetFullSceneConner(size);
        if (checkFrame) CheckFrame();
    }

    /// <summary>Clamps the camera so that nothing beyond the map is visible.</summary>
    public void CheckFrame() => Transform.Position = Clamp(Transform.Position);

    /// <summary>Cancels the current flight without calling its callback.</summary>
    public void ClearTween()
    {
        foreach (var tween in tweens) tween.Stop();
        tweens.Clear();
        sequence?.Stop();
        m_movingToTarget = false;
        isMoving = false;
        if (!isEntering) return;
        isEntering = false;
        Player.IsOpenProduct = false;
    }

    /// <summary>Moves the audio listener to the center of the view.</summary>
    public void UpdateAudioListener()
    {
        const float every = 0.5f;
        sinceListening += World.Time.Delta;
        if (sinceListening < every || CurCamera() is not { } camera) return;
        sinceListening = 0;
        var layers = ~Layers.Mask("AirWall", "AirWallInorgeRole");
        if (World.Service<Physics>().RayCast(camera.ToRay(camera.PixelSize / 2), out var hit, MaxPickDistance, layers))
            MoveListener(hit.Point);
    }

    protected override void Awake()
    {
        World.SetService(this);
        Player.IsOpenProduct = Player.IsInProduct = false;
        Bus.Subscribe(this, Msg.LoadingMapFinish);
        Object.Tag = "MainCamera";
        Main = Object.Get<Camera>()!;
        view = MapView.Current;
        limits = new(centerOffset);
        ground = shownGround = LBCornerPos != RTCornerPos ? new(LBCornerPos, RTCornerPos) : view.Ground ?? default;
        maxNormalSize = m_ScaleMax;

        m_productCamera = World.Scenes.Find("GameManager/Camera_product", includeInactive: true)?.Get<Camera>();
        m_productCamera?.Enabled = false;
        if (view.Production is { } spot) m_productCamera?.Transform.Position = spot.Place;
        FitProductionView();

        if (Player.IsForceTutorial) MoveTo(tutorialView);
        else UpdateCameraSize(TutorialManager.IsTutorial && Player.TutorialIndex < 2 ? Main.Size : m_ScaleMax, checkFrame: false);
    }

    protected override void OnDestroy()
    {
        Bus.UnsubscribeAll(this);
        if (World.ServiceOrNull<CameraController>() == this) World.DropService<CameraController>();
    }

    /// <inheritdoc cref="ViewLimits.Clamp"/>
    Vector3 Clamp(Vector3 wanted, Vector3? from = null)
    {
        limits.Fit(shownGround, Main.Size, Main.Aspect);
        return limits.Clamp(wanted, from);
    }

    void MoveTo(MapView.Spot spot)
    {
        Transform.Position = spot.Place;
        UpdateCameraSize(spot.Size, checkFrame: false);
    }

    void MoveListener(Vector3 place) => Transform.Find(ListenerName)?.Position = place;

    /// <summary>Derives the camera bounds from the regions, for a map that defines none.</summary>
    void FitRegions()
    {
        var boxes = World.Scenes.Active.Roots.SelectMany(root => root.GetAllBelow<BoxCollider>(includeInactive: true))
            .Where(box => box.Object.Tag == "Region").Select(box => box.Bounds).ToArray();
        if (boxes.Length == 0) return;
        var all = boxes.Aggregate((a, b) => a.Union(b));
        var half = Vector3.Max(all.Size, new(MinGroundSize)) / 2;
        ground = shownGround = new(all.Center - half, all.Center + half);
        UpdateCameraSize(Main.Size, checkFrame: true);
    }
}
