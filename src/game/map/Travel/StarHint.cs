using System.Globalization;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Explains how many stars the zoo requires.</summary>
public sealed class StarHint : Component
{
    public Label text = null!;
    public Button closeButton = null!;

    public void Show(int stars)
    {
        var form = LocalizationManager.GetUIText("Animal_Paradise_Hint_Text1");
        text.Text = string.Format(CultureInfo.InvariantCulture, form, stars);
    }

    protected override void Awake() => closeButton.Clicked = () => Opening.Close(Object);
}
