using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Quarnel.Engine;
using SkiaSharp;
using Svg.Skia;

namespace Quarnel.Pack.Importers;

/// <summary>
/// Converts an SVG file to a sprite. The view box gives the size in canvas units. On the root element, <c>data-border="left
/// bottom right top"</c> sets the nine-slice borders, and <c>data-detail="0.25"</c> rasterizes a soft image at a quarter of the
/// screen resolution. <c>&lt;use href="other.svg" transform="…"/&gt;</c> draws another file, named by its relative path.
/// <c>data-monochrome="1 1 1"</c> turns the sprite gray, and multiplies red, green and blue by those numbers.
/// </summary>
public static class SpriteImporter
{
    /// <param name="file">Gives the sprite its name and locates errors.</param>
    /// <param name="readFile">Returns the text of an SVG file.</param>
    public static Sprite Import(string file, Func<string, string> readFile)
    {
        try
        {
            return Read(ContentFolder.NameOf(file), Load(file, readFile));
        }
        catch (Exception error) when (error is XmlException or FormatException or IOException)
        {
            throw new TemplateException(new SourceLocation(file, (error as XmlException)?.LineNumber ?? 1), error.Message);
        }
    }

    static XElement Load(string file, Func<string, string> readFile)
    {
        var root = XDocument.Parse(readFile(file)).Root!;
        foreach (var use in root.Descendants(root.Name.Namespace + "use").ToList())
        {
            if (use.Attribute("href")?.Value is not { } href || !href.EndsWith(".svg", StringComparison.Ordinal)) continue;
            var text = readFile(file[..^Path.GetFileName(file).Length] + href);

            // The prefix keeps the ids of gradients and clip paths apart from those of the other files.
            var prefix = ContentFolder.NameOf(href);
            var group = XElement.Parse(text.Replace(" id=\"", $" id=\"{prefix}").Replace("url(#", $"url(#{prefix}"));
            group.Name = root.Name.Namespace + "g";
            group.SetAttributeValue("viewBox", null);
            group.SetAttributeValue("transform", use.Attribute("transform")?.Value);
            use.ReplaceWith(group);
        }
        return root;
    }

    static Sprite Read(string name, XElement root)
    {
        var box = Numbers(root.Attribute("viewBox") ?? throw new FormatException("the SVG needs a viewBox"));
        var border = root.Attribute("data-border") is { } sides ? Numbers(sides) : [0, 0, 0, 0];
        if (box.Length != 4 || border.Length != 4) throw new FormatException("viewBox and data-border need four numbers");
        using var drawing = new SKSvg();
        var picture = drawing.FromSvg(root.ToString()) ?? throw new FormatException("the SVG cannot be rendered");
        using var tinted = root.Attribute("data-monochrome") is { } tint ? Monochrome(picture, Numbers(tint)) : null;
        using var data = (tinted ?? picture).Serialize();
        return new Sprite(name, new(box[2], box[3]), new Vector4(border), data.ToArray())
        {
            Detail = root.Attribute("data-detail") is { } detail ? Number(detail.Value) : 1,
        };
    }

    /// <summary>An SVG filter cannot do this, because the renderer ignores clip paths inside a filtered group.</summary>
    static SKPicture Monochrome(SKPicture picture, float[] tint)
    {
        if (tint.Length != 3) throw new FormatException("data-monochrome needs three numbers");
        using var filter = SKColorFilter.CreateColorMatrix(
            [.. tint.SelectMany(gain => new[] { 0.3f * gain, 0.55f * gain, 0.15f * gain, 0, 0 }), 0, 0, 0, 1, 0]);
        using var paint = new SKPaint { ColorFilter = filter };
        using var recorder = new SKPictureRecorder();
        recorder.BeginRecording(picture.CullRect).DrawPicture(picture, paint);
        return recorder.EndRecording();
    }

    static float[] Numbers(XAttribute attribute) =>
        [.. attribute.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(Number)];

    static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
