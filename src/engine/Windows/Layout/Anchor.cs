using System.Globalization;
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// The region of its parent that a rectangle is attached to, from (0, 0) at the lower left to (1, 1) at the upper right. On an
/// axis where <see cref="Min"/> and <see cref="Max"/> differ, the rectangle stretches between them. Templates write two or four
/// numbers, or words: <c>"left top"</c>, <c>"right"</c>, <c>"wide bottom"</c>, <c>"high"</c>, <c>"fill"</c>. An axis without a
/// word is centered.
/// </summary>
public readonly record struct Anchor(Vector2 Min, Vector2 Max)
{
    public static readonly Anchor Center = At(0.5f, 0.5f);
    public static readonly Anchor TopLeft = At(0, 1);
    public static readonly Anchor Fill = new(Vector2.Zero, Vector2.One);

    public static Anchor At(float x, float y) => new(new(x, y), new(x, y));

    public static Anchor Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        if (words.Length > 0 && (char.IsDigit(words[0][0]) || words[0][0] is '.' or '-'))
        {
            var numbers = Array.ConvertAll(words,
                static word => float.Parse(word, NumberStyles.Float, CultureInfo.InvariantCulture));
            return numbers switch
            {
                [var x, var y] => At(x, y),
                [var left, var bottom, var right, var top] => new(new(left, bottom), new(right, top)),
                _ => throw new FormatException(),
            };
        }
        var (min, max) = (new Vector2(0.5f), new Vector2(0.5f));
        foreach (var word in words)
        {
            switch (word)
            {
                case "left": (min.X, max.X) = (0, 0); break;
                case "right": (min.X, max.X) = (1, 1); break;
                case "wide": (min.X, max.X) = (0, 1); break;
                case "top": (min.Y, max.Y) = (1, 1); break;
                case "bottom": (min.Y, max.Y) = (0, 0); break;
                case "high": (min.Y, max.Y) = (0, 1); break;
                case "fill": (min, max) = (Vector2.Zero, Vector2.One); break;
                case "center" or "middle": break;
                default: throw new FormatException();
            }
        }
        return new(min, max);
    }
}

/// <summary>
/// Alignment within the available space, from (0, 0) at the lower left to (1, 1) at the upper right. Templates use the words of
/// <see cref="Anchor"/>: <c>"left"</c>, <c>"center"</c>, <c>"right top"</c>.
/// </summary>
public readonly record struct Align(float X, float Y)
{
    public static readonly Align Center = new(0.5f, 0.5f);
    public static readonly Align Left = new(0, 0.5f);
    public static readonly Align Right = new(1, 0.5f);
    public static readonly Align Top = new(0.5f, 1);
    public static readonly Align TopLeft = new(0, 1);

    public static Align Parse(string text) =>
        Anchor.Parse(text) is var anchor && anchor.Min == anchor.Max
            ? new(anchor.Min.X, anchor.Min.Y) : throw new FormatException();
}
