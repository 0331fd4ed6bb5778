namespace Quarnel;

/// <summary>The settings page that the HUD opens by default.</summary>
public sealed class AndroidSettingPlanePage : SettingsPage
{
    protected override string ProgressText => Format.Text("settingsMapCount", Player.CurMapNum);

    protected override bool IsSignedIn => true;

    /// <summary>Hides the page for as long as the mail window is open. It keeps the page state meanwhile.</summary>
    protected override void OpenMail()
    {
        base.OpenMail();
        var mail = Hud.Pages.OpenWindows.Last();
        if (mail == this) return;
        Object.SetActive(false);
        mail.Closing += ShowAgain;
        mail.Closed += ShowAgain;

        void ShowAgain() => Object.SetActive(true);
    }

    [HudAction("SettingButton")]
    static void OpenFromHud(ServiceUpManage hud)
    {
        if (hud.World.Service<ClientSettings>().ShowStoreSettings) hud.IOSSettingPlanePageInit();
        else hud.AndroidSettingPlanePageInit();
    }
}
