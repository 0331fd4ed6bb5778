/*
 * Keeps the player's mail: login rebuilds the whole list, while later messages merge a single mail
 * by id, and both paths sort again afterwards.
 */
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>In display order.</summary>
    public List<MailData> MailList { get; private set; } = [];

    void InitMails(IReadOnlyList<MailRecord> mails)
    {
        MailList.Clear();
        foreach (var mail in mails) SetMail(mail);
        SortMail();
    }

    internal void UpdateMailData(MailRecord mail)
    {
        SetMail(mail);
        SortMail();
        Bus.Fire(Msg.UpdateMail);
    }

    void SetMail(MailRecord record)
    {
        // Ids are compared as text. A known mail is updated in place, so receiving it again adds
        // no second entry.
        var mail = MailList.Find(mail => mail.Id == record.Id.ToString());
        if (mail == null)
        {
            mail = new MailData();
            MailList.Add(mail);
        }
        mail.SetData(record);
    }

    /// <summary>Sorts unclaimed rewards first, then unread mail. The sort is stable.</summary>
    void SortMail() => MailList = [.. MailList.OrderBy(mail => mail.HasOpenReward ? 0 : mail.State == MailState.New ? 1 : 2)];
}
