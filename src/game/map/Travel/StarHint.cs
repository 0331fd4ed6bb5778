using Quarnel.Engine;

namespace Quarnel;

/// <summary>Explains how many stars the zoo requires.</summary>
public sealed class StarHint : Window
{
    public Label text = null!;

    public static void Open(int stars) =>
        Windows.Open<StarHint>(hint => hint.text.Text = Format.Text("Animal_Paradise_Hint_Text1", stars), "Animal_Paradise_Hint");
}
