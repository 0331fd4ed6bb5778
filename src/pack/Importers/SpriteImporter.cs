using System.Globalization;
using System.Numerics;
using System.Xml;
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
    /// <param name="file">Gives the sprite its name and locates errors.</param>
    public static Sprite Import(string file, string svg)
    {
        try
        {
            return Read(ContentFolder.NameOf(file), svg);
        }
        catch (Exception error) when (error is XmlException or FormatException)
        {
            throw new TemplateException(new SourceLocation(file, (error as XmlException)?.LineNumber ?? 1), error.Message);
        }
    }

    static Sprite Read(string name, string svg)
    {
        var root = XDocument.Parse(svg).Root!;
        var box = Numbers(root.Attribute("viewBox") ?? throw new FormatException("the SVG needs a viewBox"));
        var border = root.Attribute("data-border") is { } sides ? Numbers(sides) : [0, 0, 0, 0];
        if (box.Length != 4 || border.Length != 4) throw new FormatException("viewBox and data-border need four numbers");
        using var drawing = new SKSvg();
        var picture = drawing.FromSvg(svg) ?? throw new FormatException("the SVG cannot be rendered");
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
