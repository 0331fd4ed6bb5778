using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>The cameras of a level.</summary>
public enum CameraType
{
    /// <summary>Shows the venue and follows the player's finger.</summary>
    Main,

    /// <summary>Shows the production area alone and stands still.</summary>
    Product,
}

/// <summary>
/// The player's eye on the venue: it is dragged and zoomed, flies to what is of interest, and gives way to the production
/// camera. Each file holds one concern. There is one in a level, on its main camera.
/// </summary>
public sealed partial class CameraController : Component, IUpdate, ILateUpdate, IMsgReceiver, IProductionView
{
    const string MapLoaded = "Msg_LoadingMapFinish", ListenerName = "audioListener";

    /// <summary>The least ground of a map in width and depth, so that the camera can move at every size.</summary>
    const float LeastGround = 180;

    /// <summary>Where the first steps of the tutorial are seen from.</summary>
    static readonly MapView.Spot tutorialView = new(new(-10, 100, -360), 52);

    readonly List<Tween> tweens = [];
    ViewLimits limits = null!;
    MapView view = null!;

    /// <summary>What can be shown from near, and what of it and beyond can be shown now.</summary>
    Box ground, shownGround;

    /// <summary>The largest size but in the view of the whole map.</summary>
    float largestNear;

    float sinceListening;

    public static CameraController Instance =>
        World.Current.ServiceOrNull<CameraController>() ?? throw new InvalidOperationException("No level is open");

    /// <summary>The way from what the camera looks at, such as the middle of an area, to the camera.</summary>
    public Vector3 centerOffset { get; set; } = new(-118, 100, -118);

    /// <summary>The same for points that are to be seen a little above the middle.</summary>
    public Vector3 offset { get; set; } = new(-124, 100, -124);

    /// <summary>The sizes between which the player can zoom: half the height of the view.</summary>
    public float m_ScaleMin { get; set; } = 10;

    public float m_ScaleMax { get; set; } = 30;

    /// <summary>The nearest and the farthest corner of the ground that can be shown, where a scene has its own.</summary>
    public Vector3 LBCornerPos { get; set; }

    public Vector3 RTCornerPos { get; set; }

    /// <summary>The camera flies by itself; until it has arrived the player cannot move it.</summary>
    public bool m_movingToTarget { get; private set; }

    public bool IsCameraMoving => m_movingToTarget;

    public Camera? m_productCamera { get; private set; }

    public Camera? ProductCamera => m_productCamera;

    static GlobalDataManater Player => GlobalDataManater.Instance;

    Camera Main { get; set; } = null!;

    /// <summary>The venue is seen, not the production area.</summary>
    bool IsVenueShown => Main.IsAlive() && Main.Enabled;

    /// <summary>The camera in use.</summary>
    public Camera? CurCamera() => IsVenueShown ? Main : m_productCamera;

    public bool IsProductionAreaCamera() => !IsVenueShown;

    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (view.Ground == null && LBCornerPos == RTCornerPos) FitRegions();
        return false;
    }

    /// <summary>Goes after what it follows, or after the player's finger, when everything has moved.</summary>
    public void LateUpdate()
    {
        if (m_movingToTarget) return;
        if (IsFollowing()) Trail();
        else if (isMoving) FollowFinger();
    }

    /// <summary>Zooms to that size.</summary>
    /// <param name="checkFrame">Moves the camera back to where it sees nothing beyond its map.</param>
    public void UpdateCameraSize(float size, bool checkFrame)
    {
        Main.Size = size;
        SetFullSceneConner(size);
        if (checkFrame) CheckFrame();
    }

    /// <summary>Moves the camera to the nearest place from which it sees nothing beyond its map.</summary>
    public void CheckFrame() => Transform.Position = Keep(Transform.Position);

    /// <summary>Stops where the camera is on its way to; what should have happened there does not.</summary>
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

    /// <summary>Lets the player hear what is in the middle of the view.</summary>
    public void UpdateAudioListener()
    {
        const float every = 0.5f;
        sinceListening += World.Time.Delta;
        if (sinceListening < every || CurCamera() is not { } camera) return;
        sinceListening = 0;
        var ears = ~Layers.Mask("AirWall", "AirWallInorgeRole");
        if (World.Service<Physics>().RayCast(camera.ToRay(camera.PixelSize / 2), out var hit, PickReach, ears)) Listen(hit.Point);
    }

    protected override void Awake()
    {
        World.SetService(this);
        World.SetService<IProductionView>(this);
        MsgDispatcher.GetInstance().Subscribe(MapLoaded, this);
        Object.Tag = "MainCamera";
        Main = Object.Get<Camera>()!;
        view = MapView.Current;
        limits = new(centerOffset);
        ground = shownGround = LBCornerPos != RTCornerPos ? new(LBCornerPos, RTCornerPos) : view.Ground ?? default;
        largestNear = m_ScaleMax;

        m_productCamera = World.Scenes.Find("GameManager/Camera_product", includeInactive: true)?.Get<Camera>();
        m_productCamera?.Enabled = false;
        if (m_productCamera != null && view.Production is { } spot)
            (m_productCamera.Transform.Position, m_productCamera.Size) = spot;

        if (Player.IsForceTutorial) Stand(tutorialView);
        else UpdateCameraSize(TutorialManager.IsTutorial && Player.TutorialIndex < 2 ? Main.Size : m_ScaleMax, checkFrame: false);
    }

    protected override void OnDestroy()
    {
        MsgDispatcher.GetInstance().UnSubscribe(this);
        if (World.ServiceOrNull<CameraController>() != this) return;
        World.DropService<CameraController>();
        World.DropService<IProductionView>();
    }

    /// <inheritdoc cref="ViewLimits.Keep"/>
    Vector3 Keep(Vector3 wanted, Vector3? from = null)
    {
        limits.Fit(shownGround, Main.Size, Main.Aspect);
        return limits.Keep(wanted, from);
    }

    void Stand(MapView.Spot spot)
    {
        Transform.Position = spot.Place;
        UpdateCameraSize(spot.Size, checkFrame: false);
    }

    void Listen(Vector3 place) => Transform.Find(ListenerName)?.Position = place;

    /// <summary>A map without a frame of its own is as large as its regions.</summary>
    void FitRegions()
    {
        var boxes = World.Scenes.Active.Roots.SelectMany(root => root.GetAllBelow<BoxCollider>(includeInactive: true))
            .Where(box => box.Object.Tag == "Region").Select(box => box.Bounds).ToArray();
        if (boxes.Length == 0) return;
        var all = boxes.Aggregate((a, b) => a.Join(b));
        var half = Vector3.Max(all.Size, new(LeastGround)) / 2;
        ground = shownGround = new(all.Centre - half, all.Centre + half);
        UpdateCameraSize(Main.Size, checkFrame: true);
    }
}
