/*
 * Shows one mail's text and attachments, reports it as read and claims its reward.
 * openMailContentView hands over the record, and the other methods then reach it through Mail,
 * which looks it up again by id. An accepted claim leads to ShowReceived, which opens a popup.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>An opened mail, with its attachments and the button that claims them.</summary>
public sealed class UIMailContent : Window
{
    public Button comfirmBtn = null!;
    public Label contentTxt = null!;
    public SceneObject attachments = null!, rewardedImage = null!;
    public RectTransform contentRt = null!;

    /// <summary>
    /// Gives Mail its id, and stands in once the list no longer holds that mail.
    /// </summary>
    MailData opened = new();

    /// <summary>A reconnect replaces the records.</summary>
    MailData Mail => Player.MailList.Find(mail => mail.Id == opened.Id) ?? opened;

    public static void openMailContentView(MailData mail) => Windows.Open<UIMailContent>(window => window.opened = mail);

    public override void Refresh()
    {
        var rewards = MailRewards.Of(Mail);
        contentTxt.Text = $"<color=#4251b7><size=42>{Mail.Title}</size></color>\n{Mail.Content}";
        attachments.SetActive(rewards.Count > 0);
        UIMailContentAwardGrid.ShowAll(contentRt, rewards);
        comfirmBtn.Object.SetActive(Mail.HasOpenReward);
        rewardedImage.SetActive(Mail.State == MailState.Accepted);
    }

    protected override void OnOpen()
    {
        comfirmBtn.Clicked = ConfirmView;
        RefreshOn(Msg.UpdateMail, Msg.Reconnect);
    }

    protected override void OnDismiss()
    {
        // A mail past the New state sends nothing when dismissed.
        if (Mail.State == MailState.New) Requests.Post(SocketMessage.Net_ReadMail, Mail.Id);
        Close();
    }

    void ConfirmView() => Send([SocketMessage.Net_AcceptMail, Mail.Id], onAccepted: ShowReceived);

    void ShowReceived()
    {
        // The list comes from the mail's RewardId and not from its state, so it can still be built
        // after the claim.
        if (MailRewards.Of(Mail) is { Count: > 0 } rewards) Windows.Open<UiMailSuccessReceive>(popup => popup.SetData(rewards));
    }
}
