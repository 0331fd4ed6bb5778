namespace Quarnel.Engine;

/// <summary>
/// Named colors. <c>teal-10</c> is teal 10 % darker, <c>teal+10</c> 10 % lighter, and <c>teal/sun/30</c> mixes in 30 % sun.
/// Unnamed colors are written in hex. A color with a slot is tinted by the material in that slot.
/// </summary>
public sealed class Palette
{
    readonly Dictionary<string, (string Value, byte Slot)> colors = [];

    public void Add(string name, string value, byte slot = 0) => colors[name] = (value, slot);

    /// <summary>Returns the paint with the color that <paramref name="text"/> describes.</summary>
    public Paint Apply(string text, Paint paint)
    {
        var parts = text.Split('/');
        var mixed = Changed(parts[0], paint);
        return parts.Length == 3
            ? mixed with { Color = Color.Mix(mixed.Color, Changed(parts[1], paint).Color, Arithmetic.Evaluate(parts[2]) / 100) }
            : mixed;
    }

    Paint Changed(string text, Paint paint)
    {
        var end = text.AsSpan().IndexOfAny('+', '-');
        var name = end < 0 ? text : text[..end];
        if (!colors.TryGetValue(name, out var known)) paint = paint with { Color = Color.Parse(name) };
        else paint = Apply(known.Value, paint) with { Slot = known.Slot > 0 ? known.Slot : paint.Slot };
        return end < 0 ? paint : paint with { Color = paint.Color.Lit(1 + Arithmetic.Evaluate(text.AsSpan(end)) / 100) };
    }
}
