using Quarnel.Engine;

namespace Quarnel;

/// <summary>The confirmation of a catalogue offer. Both answers only close it.</summary>
public sealed class ExchangePage : Window
{
    public Image picture = null!;
    public Label questionText = null!;

    public void Show(ExchangeItem offer)
    {
        picture.Sprite = offer.picture.Sprite;
        questionText.Text = Format.Text("exchangeQuestion", offer.titleText.Text, offer.goldValText.Text);
    }
}
