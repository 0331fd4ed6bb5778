using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A tile of the reward popup.</summary>
public sealed class UIGetItemGrid : Component
{
    /// <summary>The size of an icon that has the tile to itself.</summary>
    const float LargeIconSize = 184;

    public Image itemImg = null!;
    public Label itemNumTxt = null!;

    /// <summary>A single item shows no number. An unknown picture leaves the template's icon.</summary>
    public void InitAwardListData(string picture, long count)
    {
        itemImg.Sprite = FindSprite(picture) ?? itemImg.Sprite;
        itemNumTxt.Text = count > 1 ? Format.Number(count) : "";
        if (count > 1) return;
        itemImg.Rect.Anchor = Anchor.Center;
        itemImg.Rect.AnchoredPosition = Vector2.Zero;
        itemImg.Rect.Size = new(LargeIconSize);
    }
}
