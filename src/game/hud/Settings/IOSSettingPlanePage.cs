/*
 * Extends the shared settings page with purchase restoring, two legal texts and a label for the
 * account. OnOpen connects the extra buttons, while the other overrides run from the base class's
 * Refresh and add to what the base method has drawn.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The settings page for platforms that require restoring purchases, the legal texts and an explicit sign-in.</summary>
public sealed class IOSSettingPlanePage : SettingsPage
{
    public Button buyOrderBtn = null!, protocolBtn = null!, privavyBtn = null!;
    public Label ShareLabel = null!;
    public LoginSystemInterface curLoginSystem = null!;

    protected override string ProgressText =>
        Format.Text("settingsLatestMap", NameOf(Tables.Row("Scene", Player.LastestMapId).Text("name")));

    /// <summary>
    /// Evaluated again at every refresh, so the button, the mark and the account label follow the
    /// current user type.
    /// </summary>
    protected override bool IsSignedIn => SocketManager.instance.CurUserType == SocketManager.UserType.Account;

    protected override void OnOpen()
    {
        base.OnOpen();
        buyOrderBtn.Clicked = AdManager.Instance.RestoreButtonClick;
        protocolBtn.Clicked = AdManager.Instance.OpenUserterm;
        privavyBtn.Clicked = AdManager.Instance.OpenPrivatePage;
    }

    protected override void RefreshShare()
    {
        base.RefreshShare();
        ShareLabel.Text = Player.ShareTimes == 0 ? Format.Text("ShareLabel1", ShareBonus) : Format.Text("ShareLabel2");
    }

    protected override void IsShowLoginBtn()
    {
        base.IsShowLoginBtn();
        curLoginSystem.Show(IsSignedIn);
    }
}
