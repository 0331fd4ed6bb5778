using System.Globalization;
using System.Numerics;
using System.Xml.Linq;
using Quarnel.Engine;
using Svg.Skia;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Converts an SVG file to a sprite. The view box gives the size in canvas units. On the root element, <c>data-border="left
/// bottom right top"</c> sets the nine-slice borders, and <c>data-detail="0.25"</c> rasterizes a soft image at a quarter of the
/// screen resolution.
/// </summary>
public static class SpriteImporter
{
    public static Sprite Import(string name, string svg)
    {
        var root = XDocument.Parse(svg).Root!;
        var box = Numbers(root.Attribute("viewBox") ?? throw new FormatException($"{name}: the SVG needs a viewBox"));
        var border = root.Attribute("data-border") is { } sides ? Numbers(sides) : [0, 0, 0, 0];
        if (box.Length != 4 || border.Length != 4) throw new FormatException($"{name}: viewBox and data-border need four numbers");
        using var drawing = new SKSvg();
        var picture = drawing.FromSvg(svg) ?? throw new FormatException($"{name}: the SVG cannot be rendered");
        using var data = picture.Serialize();
        return new Sprite(name, new(box[2], box[3]), new Vector4(border), data.ToArray())
        {
            Detail = root.Attribute("data-detail") is { } detail ? Number(detail.Value) : 1,
        };
    }

    static float[] Numbers(XAttribute attribute) =>
        [.. attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
