using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The pages shown over the venue. Only one is open at a time.</summary>
public enum ServiceType
{
    nullPage,
    only,
    multielement,
    facilitiesManagement,
    taskManagement,
    recommendPlate,
    settingPage,
    offlinePage,
    eventPromptPage,
    LimitGamble,
    fullViewManagementPage,
}

/// <summary>
/// The HUD controller. Dispatches HUD buttons by name and opens windows over the venue. Lives as long as the level.
/// </summary>
public sealed partial class ServiceUpManage : Component
{
    static readonly Dictionary<string, Action<ServiceUpManage>> buttons = new()
    {
        ["SelectMapButton"] = static hud => hud.UiSelectMapInit(),
        ["FacilitiesButton"] = static hud => hud.UiSelectMapInit(),
        ["ProductionButton"] = static hud => hud.ProductionPageInit(),
    };

    /// <summary>Null outside a level.</summary>
    public static ServiceUpManage? instance => World.Current.ServiceOrNull<ServiceUpManage>();

    /// <summary>The page that is open.</summary>
    public ServiceType serviceType { get; set; }

    /// <summary>The parent of all windows.</summary>
    public Transform functionInterfaceTf { get; private set; } = null!;

    /// <summary>Runs the action of the named HUD button.</summary>
    public void SelectMapAction(string buttonName)
    {
        if (CameraController.Instance.m_movingToTarget) return;
        AudioButtonPlay();
        if (buttons.TryGetValue(buttonName, out var action)) action(this);
        else Bus.Fire(Msg.Tips, LocalizationManager.GetUIText("StayTunedTex"));
    }

    /// <summary>Toggles between the overview of the whole map and the normal view.</summary>
    public void FacilitiesManagementNewInit()
    {
        visited = "";
        var camera = CameraController.Instance;
        if (camera.IsFullScene) camera.ResetPos();
        else camera.LookFullScene();
    }

    /// <summary>Toggles between the production view and the normal view.</summary>
    public void ProductionPageInit()
    {
        var camera = CameraController.Instance;
        if (camera.IsProductionAreaCamera()) camera.ChangeCamera(CameraType.Main);
        else camera.EnterProduct();
    }

    public void AudioButtonPlay() => AudioMannager.Instance.ButtonClick();

    /// <summary>Plays the window open or close sound.</summary>
    public void AudioPlay(bool isOpen) => AudioMannager.Instance.PlaySound(isOpen ? "menu_open" : "menu_close", isMainGame: true);

    protected override void Awake()
    {
        World.SetService(this);
        functionInterfaceTf = Transform.Find("FunctionInterface") ?? Transform;
    }

    protected override void OnDestroy()
    {
        if (instance == this) World.DropService<ServiceUpManage>();
    }

    /// <summary>Instantiates a window template under <see cref="functionInterfaceTf"/>.</summary>
    T? Open<T>(string template) where T : Component
    {
        var window = AssetManager.Instance.CreateObj(GameConfigs.GetUIPath(template));
        window?.Transform.SetParent(functionInterfaceTf, keepWorld: false);
        return window?.Get<T>();
    }
}
