/*
 * Shows one reward part as an icon and a count, which the panel has already adjusted for the team.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One part of a dispatch's reward.</summary>
public sealed class DispatchRewardSlot : Component
{
    public Image icon = null!;
    public Label countText = null!;

    public void Show(string sprite, int count)
    {
        icon.ShowSprite(sprite);
        countText.Text = Format.Number(count);
    }
}
