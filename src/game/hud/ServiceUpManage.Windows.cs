using Quarnel.Engine;

namespace Quarnel;

// The openers of the HUD's own windows.
public sealed partial class ServiceUpManage
{
    /// <summary>The open settings page, even while the mail window hides it. The game does not use it.</summary>
    public Transform? GetSettingPageTf => Windows.Find<SettingsPage>()?.Transform;

    public void AndroidSettingPlanePageInit() => Pages.Open<AndroidSettingPlanePage>(ServiceType.settingPage);

    public void IOSSettingPlanePageInit() => Pages.Open<IOSSettingPlanePage>(ServiceType.settingPage);

    public void SettingChangePlayerHeadOpen() => UISelectHead.Open();

    public void ProsperityInterfaceInit() => Windows.Open<ProsperityInterface>();

    public void CreateNewComerGiftBagUI() => NewComerGiftBag.Open();
}
