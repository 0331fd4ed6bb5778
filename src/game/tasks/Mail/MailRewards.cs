using Quarnel.Rules;

namespace Quarnel;

/// <summary>One thing that is attached to a mail.</summary>
/// <param name="Icon">The name of its sprite.</param>
public readonly record struct MailReward(string Icon, int Count);

/// <summary>Reads the attachments of mails from the table "EmailReward".</summary>
public static class MailRewards
{
    /// <summary>The sum of diamonds, the sum of gold, each card once with its total, and then every box.</summary>
    public static List<MailReward> Of(params IEnumerable<MailData> mails)
    {
        var rows = mails.Select(mail => Tables.Row("EmailReward", mail.RewardId)).ToList();
        var cards = rows.SelectMany(row => row.IdAndCount("card")).GroupBy(card => card.Id, card => card.Count);
        var boxes = rows.Select(row => Tables.Row("CardBoxFront", row.Int("box"))).OfType<RowData>();
        MailReward[] all =
        [
            new("diamond", rows.Sum(row => row.Int("zuan"))),
            new("gold", rows.Sum(row => row.Int("gold"))),
            .. cards.Select(card =>
                new MailReward(Tables.Row("CardFront", card.Key).Text("package_small_card_picture"), card.Sum())),
            .. boxes.Select(box => new MailReward(box.Text("cardBox_icon"), 1)),
        ];
        return [.. all.Where(reward => reward.Count > 0)];
    }
}
