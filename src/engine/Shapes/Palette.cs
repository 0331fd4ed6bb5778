namespace Quarnel.Engine;

/// <summary>
/// Colours by name. <c>teal-10</c> is a teal 10 % darker, <c>teal+10</c> one lighter, <c>teal/sun/30</c> has 30 % sun in it;
/// a colour without a name is written as hex. One that belongs to a slot is tinted by the material in that slot.
/// </summary>
public sealed class Palette
{
    readonly Dictionary<string, (string Value, byte Slot)> colors = [];

    public void Add(string name, string value, byte slot = 0) => colors[name] = (value, slot);

    /// <summary>That paint in another colour.</summary>
    public Paint Apply(string text, Paint paint)
    {
        var parts = text.Split('/');
        var mixed = Changed(parts[0], paint);
        return parts.Length == 3
            ? mixed with { Color = Color.Mix(mixed.Color, Changed(parts[1], paint).Color, Sums.Read(parts[2]) / 100) }
            : mixed;
    }

    Paint Changed(string text, Paint paint)
    {
        var end = text.AsSpan().IndexOfAny('+', '-');
        var name = end < 0 ? text : text[..end];
        if (!colors.TryGetValue(name, out var known)) paint = paint with { Color = Color.Parse(name) };
        else paint = Apply(known.Value, paint) with { Slot = known.Slot > 0 ? known.Slot : paint.Slot };
        return end < 0 ? paint : paint with { Color = paint.Color.Lit(1 + Sums.Read(text.AsSpan(end)) / 100) };
    }
}
