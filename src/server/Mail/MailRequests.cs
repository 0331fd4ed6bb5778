/*
 * Handles the player's requests on mails: reading, claiming one or all rewards, and deleting. Both
 * claim requests end in the same private Claim, which gets only mails that passed
 * Player.HasOpenReward, so a claimed reward is not granted again.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

sealed class MailRequests(ServerState server)
{
    [Request(Net_ReadMail, "mail")]
    Answer Read(Player player, int mail) => [player.SetMailState(player.GetMail(mail), MailRecord.Read)];

    [Request(Net_AcceptMail, "mail")]
    Answer Claim(Player player, int mail)
    {
        var claimed = player.GetMail(mail);
        return Player.HasOpenReward(claimed) ? Claim(player, [claimed]) : throw Refuse.AlreadyDone;
    }

    /// <summary>
    /// Copies the matches into a new list, because SetMailState writes to player.Mails while the
    /// claimed mails are still being walked.
    /// </summary>
    [Request(Net_AcceptAllMail, "_")]
    Answer ClaimAll(Player player) => Claim(player, [.. player.Mails.Where(Player.HasOpenReward)]);

    [Request(Net_DeleteAllMail, "_")]
    Answer? DeleteDone(Player player)
    {
        // Unread mails without a reward go too.
        player.Mails.RemoveAll(mail => !Player.HasOpenReward(mail));
        return null;
    }

    /// <summary>
    /// The reply is built after all grants, so its balances include them.
    /// </summary>
    Answer Claim(Player player, List<MailRecord> mails)
    {
        foreach (var mail in mails) player.Venue.Grant(RewardOf(mail));
        return
        [
            player.CardItemsGained(),
            .. mails.Select(mail => player.SetMailState(mail, MailRecord.Claimed)),
            player.Venue.Balances(),
        ];
    }

    Bundle RewardOf(MailRecord mail)
    {
        var row = server.Tables.Find("EmailReward")?.Find(mail.Reward);
        var box = row.Int("box") is > 0 and var id ? CardBoxes.Draw(server, id) : [];
        return new Bundle
        {
            Diamonds = row.Int("zuan"),
            Gold = row.Int("gold"),
            CardItems = [.. server.Fragments(row.IdAndCount("card")), .. box.Select(item => (item.Key, item.Value))],
        };
    }
}
