using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The pages of which one at a time stands over the venue.</summary>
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
/// The controller of the HUD: its buttons report here by their names, and it opens the windows over the venue. It lives with the
/// level; each file holds one concern.
/// </summary>
public sealed partial class ServiceUpManage : Component
{
    static readonly Dictionary<string, Action<ServiceUpManage>> buttons = new()
    {
        ["SelectMapButton"] = static hud => hud.UiSelectMapInit(),
        ["FacilitiesButton"] = static hud => hud.UiSelectMapInit(),
        ["ProductionButton"] = static hud => hud.ProductionPageInit(),
    };

    /// <summary>The one of the open level, or null.</summary>
    public static ServiceUpManage? instance => World.Current.ServiceOrNull<ServiceUpManage>();

    /// <summary>The page that is open.</summary>
    public ServiceType serviceType { get; set; }

    /// <summary>Holds every window.</summary>
    public Transform functionInterfaceTf { get; private set; } = null!;

    /// <summary>Does what the button of that name is for.</summary>
    public void SelectMapAction(string buttonName)
    {
        if (CameraController.Instance.m_movingToTarget) return;
        AudioButtonPlay();
        if (buttons.TryGetValue(buttonName, out var action)) action(this);
        else Bus.Fire("Msg_Tips", LocalizationManager.GetUIText("StayTunedTex"));
    }

    /// <summary>Shows the whole map, and from there the venue again.</summary>
    public void FacilitiesManagementNewInit()
    {
        visited = "";
        var eye = CameraController.Instance;
        if (eye.IsFullScene) eye.ResetPos();
        else eye.LookFullScene();
    }

    /// <summary>Shows the production area, and from there the venue again.</summary>
    public void ProductionPageInit()
    {
        var eye = CameraController.Instance;
        if (eye.IsProductionAreaCamera()) eye.ChangeCamera(CameraType.Main);
        else eye.EnterProduct();
    }

    public void AudioButtonPlay() => AudioMannager.Instance.ButtonClick();

    /// <summary>The sound of a window that opens or closes.</summary>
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

    /// <summary>A window from the template of that name, under those that are open.</summary>
    T? Open<T>(string template) where T : Component
    {
        var window = AssetManager.Instance.CreateObj(GameConfigs.GetUIPath(template));
        window?.Transform.SetParent(functionInterfaceTf, keepWorld: false);
        return window?.Get<T>();
    }
}
