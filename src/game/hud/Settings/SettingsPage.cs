/*
 * Fills a settings window from the player's data and connects its controls. OnOpen wires the
 * buttons and switches and names the messages to refresh on. Refresh rewrites what is shown,
 * taking the progress line and the sign-in state from the subclass. A switch changes its Saved
 * flag at the tap, but ApplySwitches passes the flags on only when the knob settles or the page
 * closes.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// What both settings pages share: the player's profile, the sound switches, sharing, sign-in and the mail button.
/// </summary>
public abstract class SettingsPage : Window
{
    public Label playerNameTxt = null!, curUnlockSceneNameTxt = null!, FirstShareDiamonNum = null!;
    public Image PlayerHeadImg = null!;
    public Button changeHeadBtn = null!, googleLoginBtn = null!, shareBtn = null!, mailBtn = null!;
    public SettingSwitch musicButton = null!, soundButton = null!;
    public SceneObject gouImg = null!, shareBonusTag = null!, mailDot = null!;

    protected static int ShareBonus => Tables.Cost(CostRow.ShareDiamonds);

    /// <summary>The line under the player's name.</summary>
    protected abstract string ProgressText { get; }

    protected abstract bool IsSignedIn { get; }

    public override void Refresh()
    {
        playerNameTxt.Text = Player.m_userName;
        RefreshPlayerHeadImg();
        curUnlockSceneNameTxt.Text = ProgressText;
        IsShowLoginBtn();
        RefreshShare();
        mailDot.SetActive(DotConditions.HasNewMail());
    }

    protected override void OnOpen()
    {
        musicButton.Show(Saved.isMusicOn, isOn => Saved.isMusicOn = isOn, onSettled: ApplySwitches);
        soundButton.Show(Saved.isSoundOn, isOn => Saved.isSoundOn = isOn, onSettled: ApplySwitches);
        changeHeadBtn.Clicked = Hud.SettingChangePlayerHeadOpen;
        googleLoginBtn.Clicked = () => AdManager.Instance.Login(SocketManager.UserType.Account);
        shareBtn.Clicked = AdManager.Instance.Share;
        mailBtn.Clicked = OpenMail;
        RefreshOn(Msg.UpdatePlayerHead, Msg.ServerReturn, Msg.UpdateMail);
    }

    /// <summary>A switch may still be sliding.</summary>
    protected override void OnClosed() => ApplySwitches();

    /// <summary>
    /// Does nothing when no level controller is registered.
    /// </summary>
    protected virtual void OpenMail() => ServiceUpManage.instance?.MailOpen();

    protected virtual void RefreshShare()
    {
        shareBonusTag.SetActive(Player.ShareTimes == 0);
        // Written even while the tag is hidden; a bonus of 20 reads "+20".
        FirstShareDiamonNum.Text = $"+{ShareBonus}";
    }

    /// <summary>Shows either the sign-in button or the mark of a signed-in player.</summary>
    protected virtual void IsShowLoginBtn()
    {
        gouImg.SetActive(IsSignedIn);
        googleLoginBtn.Object.SetActive(!IsSignedIn);
    }

    /// <summary>
    /// Needs nothing from the page, so it can run at closing: the tap has already stored the new
    /// flag, even if the knob never arrives.
    /// </summary>
    static void ApplySwitches()
    {
        Cues.SetAudioValue();
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }

    /// <summary>
    /// Keeps the picture already shown when the portrait has no sprite.
    /// </summary>
    void RefreshPlayerHeadImg() => PlayerHeadImg.Sprite = Heads.SpriteOf(Player.PlayrHeadId) ?? PlayerHeadImg.Sprite;
}
