using Quarnel.Engine;

namespace Quarnel;

/// <summary>The tile of one attachment of a mail.</summary>
public sealed class UIMailContentAwardGrid : Component
{
    public Image itemImg = null!;
    public Label itemNum = null!;

    /// <summary>An unknown picture leaves the template's icon.</summary>
    public static void ShowAll(Transform list, IEnumerable<MailReward> rewards) =>
        list.ShowRows(rewards, (UIMailContentAwardGrid tile, MailReward reward) =>
        {
            tile.itemImg.Sprite = FindSprite(reward.Icon) ?? tile.itemImg.Sprite;
            tile.itemNum.Text = $"x{reward.Count}";
        });
}
