using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int MostMails = 100;

    public List<MailRecord> Mails { get; set; } = [];

    public int LastMail { get; set; }

    /// <summary>Puts a mail into the box and answers the message that tells of it. "0" is no reward.</summary>
    internal NewMail AddMail(string title, string text, string reward = "0")
    {
        var mail = new MailRecord { Id = ++LastMail, Reward = reward, Title = title, Text = text, Sent = World.Now };
        Mails.Add(mail);
        if (Mails.Count > MostMails) Mails.Remove(Mails.Find(old => !HasOpenReward(old)) ?? Mails[0]);
        return new NewMail(mail);
    }

    internal static bool HasOpenReward(MailRecord mail) => mail.Reward != "0" && mail.State != MailRecord.Claimed;

    internal MailRecord GetMail(int id) => Mails.Find(mail => mail.Id == id) ?? throw Refuse.NotFound;

    internal MailChanged SetMailState(MailRecord mail, int state)
    {
        var changed = mail with { State = Math.Max(mail.State, state) };
        Mails[Mails.IndexOf(mail)] = changed;
        return new MailChanged(changed);
    }
}
