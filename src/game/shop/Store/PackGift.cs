using Quarnel.Engine;

namespace Quarnel;

/// <summary>The icon and description of one thing in a pack.</summary>
public sealed class PackGift : Component
{
    public Image icon = null!;
    public Label description = null!;

    public static void ShowAll(Transform list, StoreProduct pack) =>
        list.ShowRows(pack.Gifts, (PackGift slot, (string Icon, string Text) gift) =>
        {
            slot.icon.ShowSprite(gift.Icon);
            slot.description.Text = gift.Text;
        });
}
