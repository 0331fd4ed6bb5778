using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// The HUD view. It holds the elements that other features use as anchors, refreshes its <see cref="HudWidget"/>s and forwards
/// the named operations to them.
/// </summary>
public sealed partial class UiMainInterface : Component, ILateUpdate
{
    const float RefreshSeconds = 0.25f;

    /// <summary>Dots are costly to work out, and only few change without a message.</summary>
    const float DotRefreshSeconds = 2;

    // Widgets
    public CounterBar counters = null!;
    public PassBadge pass = null!;
    public StarBar stars = null!;
    public HudClock clock = null!;
    public GuestCounter guests = null!;
    public OfferRow offers = null!;
    public FeatureColumn features = null!;
    public VenueSignals signals = null!;
    public ResourceTag resourceTag = null!;

    // Groups
    public RectTransform playerInformation = null!, leftLowerInterface = null!, rightLowerInterface = null!;
    public RectTransform eventManagerTf = null!;
    public SceneObject selectItem = null!, taskTipRoot = null!;
    public Canvas superstratumCanvas = null!;

    /// <summary>The parent of everything that follows a person or a place of the venue.</summary>
    public RectTransform progressBarParent = null!;

    /// <summary>The area without buttons in which income notes stack.</summary>
    public RectTransform pictureFrameRect = null!;

    /// <summary>Where goods fly to.</summary>
    public RectTransform warehouseRt = null!;

    // Buttons
    public Button storeButton = null!, productionBtn = null!, taskButton = null!, facilitiesButton = null!, starsButton = null!;
    public Button dailyLogInBtn = null!, vipButton = null!, cardButton = null!, adButton = null!, SalesPromotionButton = null!;

    /// <summary>The managers: in the feature tray, or in the dock on a map without production.</summary>
    public Button handlerButton = null!, dockHandlerButton = null!, dockMarketButton = null!;

    /// <summary>The roulette, the vault and the orders.</summary>
    public Button selectMapButton1 = null!, selectMapButton2 = null!, selectMapButton3 = null!;

    /// <summary>The place of the order button until tasks unlock it.</summary>
    public Button lockedTrucks = null!;

    /// <summary>The counters that open a resource tag: cash, daily earnings, electricity and diamonds.</summary>
    public Button[] responseEventBtn = [];

    public Label hourlyEarningsText = null!, newTask = null!;
    public SceneObject taskHintImage = null!;

    ServiceUpManage hud = null!;
    HudButtons buttons = null!;
    List<HudWidget> widgets = [];
    double nextRefresh, nextDotRefresh;

    public HudGroups Groups { get; private set; } = null!;

    public RedDots Dots { get; private set; } = null!;

    public HudFingers Fingers { get; private set; } = null!;

    /// <summary>The HUD's component of that class, for widgets that a feature brings in with <c>from="…"</c>.</summary>
    public T? Widget<T>() where T : class => Object.GetBelow<T>(includeInactive: true);

    /// <summary>Instantiates a feature's widget under the view. A <see cref="HudWidget"/> is refreshed like the others.</summary>
    public T? AddWidget<T>(string? template = null) where T : Component
    {
        var created = Templates.Create<T>(template, Transform);
        if (created is not HudWidget widget) return created;
        widgets.Add(widget);
        widget.SetUp();
        return created;
    }

    /// <summary>Refreshes widgets, buttons and red dots at the end of this frame.</summary>
    public void RequestRefresh() => nextRefresh = nextDotRefresh = 0;

    /// <summary>The tap gate of all HUD buttons: they do nothing while a page is open.</summary>
    public void CreateUiInterfaceOnClick(string buttonName)
    {
        if (hud.IsNullPage()) hud.SelectMapAction(buttonName);
    }

    public void LateUpdate()
    {
        if (World.Time.RealNow < nextRefresh) return;
        nextRefresh = World.Time.RealNow + RefreshSeconds;
        widgets.RemoveAll(static widget => widget.IsDestroyed);
        for (var i = 0; i < widgets.Count; i++) widgets[i].Refresh();
        buttons.Refresh();
        if (World.Time.RealNow < nextDotRefresh) return;
        nextDotRefresh = World.Time.RealNow + DotRefreshSeconds;
        Dots.Refresh();
    }

    internal void Connect(ServiceUpManage controller)
    {
        hud = controller;
        Groups = new HudGroups(this);
        Dots = new RedDots(hud, this);
        Fingers = new HudFingers(this);
        buttons = new HudButtons(hud, this);
        widgets = Object.GetAllBelow<HudWidget>(includeInactive: true);
        foreach (var widget in widgets) widget.SetUp();
        hud.SetUiActive(false);
    }
}
