using Quarnel.Engine;

namespace Quarnel;

/// <summary>The buy button of a card box. It follows the player's balances and today's openings by itself.</summary>
public sealed class CardBoxButton : Component, IUpdate
{
    public const string CardPropIcon = "vq2_shop_icon_009_paiqiandaoju";

    public Image icon = null!;
    public Label label = null!;

    CardBox box;
    (int Opened, int Props, bool NeedsAd, bool CanOpen)? shown;

    /// <param name="onBought">Runs after a tap has sent the request or started the ad.</param>
    public void Show(CardBox offered, Action? onBought = null)
    {
        box = offered;
        shown = null;
        Get<Button>()!.Clicked = () =>
        {
            if (box.PurchaseBox(this)) onBought?.Invoke();
        };
        Update();
    }

    public void Update()
    {
        // A template preview has no player.
        if (ServiceUpManage.instance == null) return;
        var state = (box.OpenedToday, Player.GetCardPropNum(), box.NeedsAd, box.CanOpen);
        if (state == shown) return;
        shown = state;

        var (sprite, text) = IconAndCaption();
        icon.Object.SetActive(sprite != "");
        icon.ShowSprite(sprite);
        icon.Object.SetGray(!box.CanOpen);
        label.Text = text;
        Get<Button>()!.Interactable = box.CanOpen;
    }

    (string Sprite, string Text) IconAndCaption() => box switch
    {
        { Payment: BoxPayment.Diamonds } => ("diamond", Format.Number(box.Price)),
        { Payment: BoxPayment.CardProps } => (CardPropIcon, $"{box.Price}/{Format.Abbreviated(Player.GetCardPropNum())}"),
        { NeedsAd: true } => ("film", Format.Text("cardBoxAd", box.OpenedToday, box.adMaxCount)),
        { HasFreeOpening: true } => ("", Format.Text("receive")),
        _ => ("", $"{Format.Text("receive")}({box.OpenedToday}/{box.adMaxCount})"),
    };
}
