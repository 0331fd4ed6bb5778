using Quarnel.Engine;

namespace Quarnel;

/// <summary>An offer of the exchange catalogue. Its template gives the picture, the texts and the price.</summary>
public sealed class ExchangeItem : Component
{
    public Image picture = null!;
    public Label titleText = null!, goldValText = null!;
    public Button exchangeButton = null!;

    /// <summary>The name of a UI text.</summary>
    public string DescriptionKey { get; set; } = "";

    public string Description => Format.Text(DescriptionKey);

    public void CreateExchangeClick(Action<ExchangeItem> onExchangeClick, Action<ExchangeItem> hintAction)
    {
        exchangeButton.Clicked = () => onExchangeClick(this);
        Get<Button>()!.Clicked = () => hintAction(this);
    }
}
