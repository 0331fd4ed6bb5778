using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The window over a map's production area. It opens with the production view, replaces the lower HUD, and returns the camera to
/// the venue when it closes. Its <see cref="ProductionPart"/>s own all state; the window only starts and connects them.
/// </summary>
public sealed partial class Production_New : Window, IUpdate
{
    public ProductionControls controls = null!;
    public WarningStrip warnTips = null!;

    // Recipes
    public RecipeButton fabricateBtn = null!;
    public RecipeList recipeList = null!;
    public RecipeDetails recipeDetails = null!;
    public ProductionSlotGrid fabricateTra = null!;

    // The rocket
    public RocketButton rocketsStepUpBtn = null!;
    public AutomaticSpeedUp automaticJiaSuUI = null!;
    public RechargePanel rocketsStepUpUI = null!;

    // The wheel, and the offer to raise its multiplier
    public EnergyButton energyButton = null!;
    public RafflePanel RaffleGroup = null!;
    public DoubleEarningsBadge DoubleEarnings = null!;
    public RaffleOffer RaffleUpUITra = null!;
    public Button RaffleUpBtn = null!;
    public Label RaffleUpTime = null!;

    // The dining room
    public DiningRoomButton diningRoomUpgradeBtn = null!;
    public DiningRoomPanel diningRoomUpgradeTra = null!;

    // The flying box
    public FlyingBox flyingBox = null!;
    public FlyingBoxPanel flightBoxTra = null!;

    /// <summary>The parent of the effects of a prize.</summary>
    public RectTransform effectManager = null!;

    ServiceUpManage hud = null!;
    ProductionHud coveredHud = null!;
    List<ProductionPart> parts = [];

    /// <summary>The open window, or null.</summary>
    public static Production_New? Instance => Windows.Find<Production_New>();

    /// <summary>The production area's row in "SceneArea".</summary>
    public int curAreaId { get; private set; }

    public string curAreaName { get; private set; } = "";

    public RecipeBook Recipes { get; private set; } = null!;

    public RaffleStatus RaffleStatus { get; private set; } = null!;

    protected override bool PlaysMenuSounds => false;

    bool IsPanelShown => parts.Exists(static part => part is ProductionPanel { IsShown: true });

    /// <summary>Opens the window, unless it is open. For an area that is not built, opens the build list instead.</summary>
    public static void Open(ServiceUpManage hud, int areaId, string areaName)
    {
        if (Player.GetRegion(areaName) is not { IsBuilded: true })
        {
            CameraController.Instance.ChangeCamera(CameraType.Main);
            hud.OpenMatchingArea(areaName, associatId: -1);
            return;
        }
        var window = Windows.Open<Production_New>(opened => opened.ProductionInit(areaId, areaName), parent: hud.Transform);
        window?.Transform.SiblingIndex = hud.uiMainInterface.Transform.SiblingIndex + 1;
    }

    /// <summary>Closes the window and returns to the venue.</summary>
    public void CloseUI()
    {
        if (!IsOpen) return;
        Close();
        CameraController.Instance.ChangeCamera(CameraType.Main);
    }

    /// <summary>Closes every panel, because another window takes over.</summary>
    public void TutorialCloseUI()
    {
        foreach (var panel in parts.OfType<ProductionPanel>()) panel.Hide();
        ShowTaskTip();
    }

    public void Update()
    {
        coveredHud.KeepHidden();
        coveredHud.LiftCounters(IsPanelShown);
        foreach (var part in parts) part.Tick(World.Time.Delta);
    }

    public override void Refresh()
    {
        Recipes.Formula_IsProduction();
        foreach (var part in parts) part.Refresh();
    }

    /// <summary>The recipe list takes the place of the HUD's task tip.</summary>
    internal void ShowTaskTip() => hud.uiMainInterface.TaskTsActive(!recipeList.IsOpen && !Player.IsForceTutorial);

    protected override void OnOpen()
    {
        coveredHud.UiMainInterfaceShow(false);
        parts = Object.GetAllBelow<ProductionPart>(includeInactive: true);
        foreach (var part in parts) part.Attach(this);
        ShowTaskTip();

        RefreshOn(Msg.CaiPuSuiPianUpDate, Msg.UpdateMapValue);
        On<RegionChanged>(_ => Refresh());
        On(Msg.ProductQuit, _ => Close());
        On(Msg.ProductRaffleComplete, args => SortChild((string)args[0], int.Parse((string)args[1])));
        On(Msg.Reconnect, _ => RaffleStatus.RequestState());

        RaffleStatus.RequestState();
        if (Player.isOfflineProduction) RaffleStatus.Send(RaffleRequest.CollectOffline);
    }

    /// <summary>Leaves at once, so that the caller can go on to move the camera or open a page.</summary>
    protected override void AnimateOut()
    {
        foreach (var part in parts) part.OnWindowClosing();
        RaffleStatus.Send(RaffleRequest.Leave);
        TutorialManager.Notify(Msg.TutorialCloseUI);
        coveredHud.UiMainInterfaceShow(true);
        SceneHelper.Instance.DisableHightLight();
        AudioMannager.Instance.PlayMusicID(Player.m_mapId);
        Object.Destroy();
        hud.SetTrafficPermitAwardItemMove(isProductionEsc: true);
    }

    [HudAction("ProductionButton")]
    static void OpenFromHud(ServiceUpManage hud) => hud.ProductionPageInit();

    void ProductionInit(int areaId, string sAreaName)
    {
        hud = Hud;
        curAreaId = areaId;
        curAreaName = sAreaName;
        coveredHud = new ProductionHud(hud);
        Recipes = new RecipeBook(areaId);
        RaffleStatus = new RaffleStatus(this);
    }

    void SortChild(string name, int order) => Transform.FindDeep(name)!.Object.Get<Canvas>()?.Order = order;
}
