/*
 * Fills one row of the mail list from a mail record and opens that mail on a click. UIMail calls
 * UpdateData for each mail when it redraws. The row keeps no state of its own, so each call sets
 * the visible parts both ways, on and off.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A row of the mail box.</summary>
public sealed class UIMailGrid : Component
{
    public Label titleText = null!, contentTxt = null!, CountDownTxt = null!;

    /// <summary>The closed and the opened envelope.</summary>
    public SceneObject readImage = null!, readedImage = null!;
    public SceneObject redPoint = null!, rewardedImage = null!, accessoryRt = null!;
    public Skin? waitingSkin, doneSkin;

    /// <summary>The number of days that have begun since a mail was sent.</summary>
    public static int DaysSince(int sendTime, int now) =>
        now <= sendTime ? 0 : (int)((now - sendTime) / TimeSpan.SecondsPerDay) + 1;

    public void UpdateData(MailData mail)
    {
        // A mail that was read but still has an unclaimed reward counts as waiting, so it keeps
        // its red point.
        var isWaiting = mail.State == MailState.New || mail.HasOpenReward;
        Object.Name = $"mailGrid{Transform.SiblingIndex + 1}";
        titleText.Text = mail.Title;
        contentTxt.Text = mail.Content;
        Get<Image>()!.Skin = isWaiting ? waitingSkin : doneSkin;
        readImage.SetActive(mail.State == MailState.New);
        readedImage.SetActive(mail.State != MailState.New);
        redPoint.SetActive(isWaiting);
        CountDownTxt.Object.SetActive(isWaiting);
        if (isWaiting) ShowRemainTime(mail);
        accessoryRt.SetActive(mail.HasOpenReward);
        rewardedImage.SetActive(!isWaiting);
        Get<Button>()!.Clicked = () => UIMailContent.openMailContentView(mail);
    }

    void ShowRemainTime(MailData mail)
    {
        // One hour after sending gives 1 and the singular text; 90000 seconds give 90000 / 86400 =
        // 1, plus 1, so 2 days. A send time that is not yet past gives 0, with the plural text.
        var days = DaysSince(mail.SendTime, Player.GetCurServerTimeStamp());
        CountDownTxt.Text = $"{days} {Format.Text(days == 1 ? "mailOneDay" : "daysTex")}";
    }
}
