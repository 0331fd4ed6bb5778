/*
 * Shows the player's mails as rows and claims or deletes them in bulk. OnOpen wires both buttons
 * and ties the redraw to mail and reconnect messages. Claiming waits for the server to accept,
 * while deleting edits Player.MailList here and then fires Msg.UpdateMail to redraw.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The mail box.</summary>
public sealed class UIMail : Window
{
    /// <summary>The requests about all mails carry one blank field.</summary>
    const string Blank = " ";

    public RectTransform content = null!;
    public Button deleteBtn = null!, getBtn = null!;
    public SceneObject noMailTips = null!;

    public override void Refresh()
    {
        noMailTips.SetActive(Player.MailList.Count == 0);
        content.ShowRows(Player.MailList, (UIMailGrid row, MailData mail) => row.UpdateData(mail));
    }

    protected override void OnOpen()
    {
        getBtn.Clicked = GetAll;
        deleteBtn.Clicked = DeleteAll;
        RefreshOn(Msg.UpdateMail, Msg.Reconnect);
    }

    static void ShowAllReward(List<MailReward> rewards)
    {
        if (rewards.Count == 0) Bus.Fire(Msg.Tips, Format.Text("mailNothingToClaim"));
        else if (UIGetItem.Open() is { } popup) rewards.ForEach(reward => popup.AddTile(reward.Icon, reward.Count));
    }

    /// <summary>The server does not answer this request, so the client removes the mails itself.</summary>
    static void DeleteAll()
    {
        Requests.Post(SocketMessage.Net_DeleteAllMail, Blank);
        // Without a login the list must stay as it is.
        if (!SocketManager.instance.IsLoggedIn) return;
        // Mails with an open reward stay, so of 5 mails with 2 such, 3 go.
        if (Player.MailList.RemoveAll(mail => !mail.HasOpenReward) > 0) Cues.Play("uiDelete");
        else Bus.Fire(Msg.Tips, Format.Text("mailNothingToDelete"));
        Bus.Fire(Msg.UpdateMail);
    }

    void GetAll()
    {
        // Collected before sending, because the filter reads HasOpenReward, which the claim itself
        // may change.
        var rewards = MailRewards.Of(Player.MailList.Where(mail => mail.HasOpenReward));
        Send([SocketMessage.Net_AcceptAllMail, Blank], onAccepted: () => ShowAllReward(rewards));
    }
}
