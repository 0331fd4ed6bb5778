/*
 * Keeps the player's mails in order of arrival, with ids that count up from LastMail.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int MaxMails = 100;

    public List<MailRecord> Mails { get; set; } = [];

    public int LastMail { get; set; }

    /// <summary>Adds a mail and returns the message that announces it. Reward "0" means none.</summary>
    internal NewMail AddMail(string title, string text, string reward = "0")
    {
        var mail = new MailRecord { Id = ++LastMail, Reward = reward, Title = title, Text = text, Sent = Server.Now };
        Mails.Add(mail);
        // The oldest mail without an open reward goes first; the oldest of all goes only if every
        // mail has one.
        if (Mails.Count > MaxMails) Mails.Remove(Mails.Find(old => !HasOpenReward(old)) ?? Mails[0]);
        return new NewMail(mail);
    }

    internal static bool HasOpenReward(MailRecord mail) => mail.Reward != "0" && mail.State != MailRecord.Claimed;

    internal MailRecord GetMail(int id) => Mails.Find(mail => mail.Id == id) ?? throw Refuse.NotFound;

    internal MailChanged SetMailState(MailRecord mail, int state)
    {
        // The state can only rise; a lower one leaves the mail as it is.
        var changed = mail with { State = Math.Max(mail.State, state) };
        // The mail must equal a record still in the list; for an outdated copy the index is -1 and
        // this throws.
        Mails[Mails.IndexOf(mail)] = changed;
        return new MailChanged(changed);
    }
}
