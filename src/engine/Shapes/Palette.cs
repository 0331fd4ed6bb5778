namespace Quarnel.Engine;

/// <summary>
/// Colours by name. <c>teal-10</c> is a teal 10 % darker, <c>teal+10</c> one lighter, <c>teal/sun/30</c> has 30 % sun in it;
/// a colour without a name is written as hex.
/// </summary>
public sealed class Palette
{
    readonly Dictionary<string, string> colors = [];

    public void Add(string name, string color) => colors[name] = color;

    public Color this[string text]
    {
        get
        {
            var parts = text.Split('/');
            var color = Changed(parts[0]);
            return parts.Length == 3 ? Color.Mix(color, Changed(parts[1]), Sums.Read(parts[2]) / 100) : color;
        }
    }

    Color Changed(string text)
    {
        var end = text.AsSpan().IndexOfAny('+', '-');
        var name = end < 0 ? text : text[..end];
        var color = colors.TryGetValue(name, out var known) ? this[known] : Color.Parse(name);
        if (end < 0) return color;
        var factor = 1 + Sums.Read(text.AsSpan(end)) / 100;
        return new(Math.Min(color.R * factor, 1), Math.Min(color.G * factor, 1), Math.Min(color.B * factor, 1), color.A);
    }
}
