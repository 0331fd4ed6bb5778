/*
 * Holds one mail as text and state; the properties keep their defaults until SetData copies a
 * record in, and a further call overwrites them all.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Shares its numbers with MailRecord, which lets SetData cast the state directly.
/// </summary>
public enum MailState { New = MailRecord.New, Readed = MailRecord.Read, Accepted = MailRecord.Claimed }

public sealed class MailData
{
    public string Id { get; private set; } = "";

    /// <summary>The row id of "EmailReward"; 0 for none.</summary>
    public string RewardId { get; private set; } = "";

    public string Title { get; private set; } = "";

    public string Content { get; private set; } = "";

    public MailState State { get; private set; }

    /// <summary>In server seconds.</summary>
    public int SendTime { get; private set; }

    /// <summary>
    /// A mail that was only read still counts; reward "0" does not.
    /// </summary>
    internal bool HasOpenReward => State != MailState.Accepted && RewardId.ToInt() > 0;

    public void SetData(MailRecord mail)
    {
        Id = mail.Id.ToString();
        RewardId = mail.Reward;
        // "Hello#guest" becomes "Hello guest".
        Title = mail.Title.Replace('#', ' ');
        Content = mail.Text.Replace('#', ' ');
        State = (MailState)mail.State;
        SendTime = (int)mail.Sent;
    }
}
