using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The exchange page's catalogue. Its offers describe themselves and ask for a confirmation, but send nothing.</summary>
public sealed class ExchangePane : Component
{
    /// <summary>Scrolling further than this hides the description.</summary>
    const float MaxScrollDistance = 2;

    public ScrollView scrollView = null!;
    public RectTransform giftsDescribeBg = null!;
    public Label descriptionText = null!;

    float startY;

    float Y => scrollView.Content.AnchoredPosition.Y;

    public void HideDescription() => giftsDescribeBg.Object.SetActive(false);

    protected override void Start()
    {
        foreach (var offer in Object.GetAllBelow<ExchangeItem>()) offer.CreateExchangeClick(ExchangeOnClick, ExchangeHintAction);
        scrollView.Moved = _ =>
        {
            if (Math.Abs(Y - startY) > MaxScrollDistance) HideDescription();
        };
    }

    /// <summary>Shows the description over the offer's picture, and keeps it within the pane.</summary>
    void ExchangeHintAction(ExchangeItem offer)
    {
        var pane = (RectTransform)Transform;
        startY = Y;
        descriptionText.Text = offer.Description;
        giftsDescribeBg.Object.SetActive(true);
        var limit = (pane.Size - giftsDescribeBg.Size) / 2;
        var position = pane.FromCanvas(offer.picture.Rect.Center) - pane.Area.Center;
        giftsDescribeBg.AnchoredPosition = Vector2.Clamp(position, -limit, limit);
    }

    void ExchangeOnClick(ExchangeItem offer)
    {
        HideDescription();
        Windows.Open<ExchangePage>(dialog => dialog.Show(offer));
    }
}
