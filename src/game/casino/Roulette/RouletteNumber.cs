/*
 * Shows a number on the skin that ColorOf picks, where a result other than red or black falls to
 * green, and activates the object, so a hidden one appears with its first number.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A drawn number on its colour.</summary>
public sealed class RouletteNumber : Component
{
    public Label numberText = null!;
    public SceneObject newMark = null!;
    public Skin? red, black, green;

    public void Show(int number, bool isNew = false)
    {
        Get<Image>()!.Skin = RouletteCells.ColorOf(number) switch
        {
            RouletteCells.Red => red,
            RouletteCells.Black => black,
            _ => green,
        };
        numberText.Text = $"{number}";
        newMark.SetActive(isNew);
        Object.SetActive(true);
    }
}
