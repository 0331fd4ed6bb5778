using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The HUD controller of a level. It only starts and connects its parts, which own the state. Each feature adds its named
/// operations as forwarders, in a partial file in its own folder. The game does not use all of them.
/// </summary>
public sealed partial class ServiceUpManage : Component, IUpdate, IMsgReceiver
{
    const string ViewTemplate = "uiMainInterface";

    /// <summary>The controller of the open level, or null.</summary>
    public static ServiceUpManage? instance => World.Current.ServiceOrNull<ServiceUpManage>();

    public Pages Pages { get; private set; } = null!;

    public Counters Counters { get; private set; } = null!;

    public MapTaps MapTaps { get; private set; } = null!;

    public TaskNavigation TaskNavigation { get; private set; } = null!;

    public HudHints Hints { get; private set; } = null!;

    public UiMainInterface uiMainInterface { get; private set; } = null!;

    /// <summary>The level's main canvas.</summary>
    public Canvas canvas { get; private set; } = null!;

    /// <summary>The window layer.</summary>
    public RectTransform functionInterfaceTf { get; private set; } = null!;

    /// <summary>Whether HUD buttons and map taps work. Set when the map has loaded; the tutorial switches it.</summary>
    public bool isKeyDown { get; set; }

    public void Update()
    {
        Counters.Update(World.Time.RealDelta);
        Hints.JettonRoomHint();
        Pages.Update(World.Time.RealDelta);
        MapTaps.Update();
    }

    /// <summary>Runs the message's <see cref="HudRouteAttribute"/> methods. Never stops the delivery.</summary>
    public bool OnMsgHandler(string msgName, object[] args)
    {
        if (HudRoutes.Dispatch(this, msgName, args)) uiMainInterface.RequestRefresh();
        return false;
    }

    /// <summary>
    /// Runs a button's <see cref="HudActionAttribute"/> method, unless the map is loading or the camera is flying.
    /// </summary>
    public void SelectMapAction(string buttonName)
    {
        if (!isKeyDown || CameraController.Instance.m_movingToTarget) return;
        AudioButtonPlay();
        if (!HudActions.Run(this, buttonName)) FunctionNotOpen();
        uiMainInterface.RequestRefresh();
    }

    protected override void Awake()
    {
        World.SetService(this);
        canvas = Object.GetAbove<Canvas>()!;
        functionInterfaceTf = (RectTransform)Transform.Find("FunctionInterface")!;
        Pages = new Pages(this);
        Counters = new Counters(this);
        MapTaps = new MapTaps(this);
        TaskNavigation = new TaskNavigation(this);
        Hints = new HudHints(this);
        Cues.SetAudioValue();
        UiMainInterfaceInit();
        Bus.Subscribe(this, [.. HudRoutes.Messages]);
    }

    protected override void OnDestroy()
    {
        Bus.UnsubscribeAll(this);
        if (instance == this) World.DropService<ServiceUpManage>();
    }

    void UiMainInterfaceInit()
    {
        uiMainInterface = Templates.Create<UiMainInterface>(ViewTemplate, Transform)
            ?? throw new InvalidOperationException("The HUD view cannot be created");
        uiMainInterface.Object.Name = nameof(UiMainInterface);
        uiMainInterface.Transform.SetAsFirstSibling();
        uiMainInterface.Connect(this);
    }
}
