using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The layers of a skin, ready to be drawn at any size.</summary>
sealed class SkinDrawing : IDrawing
{
    static readonly Dictionary<string, Func<TemplateNode, SkinLayer>> kinds = new()
    {
        ["box"] = static node => new BoxLayer(node),
        ["button"] = static node => new ButtonLayer(node),
        ["stars"] = static node => new PaperStars(node),
        ["awning"] = static node => new Awning(node),
        ["ribbon"] = static node => new Ribbon(node),
    };

    readonly SkinLayer[] layers;
    readonly float reach;

    public SkinDrawing(TemplateNode drawing)
    {
        layers = [.. drawing.Children.Select(Read)];
        if (layers.Length == 0) throw drawing.Error("a skin needs a layer");
        reach = layers.Max(layer => layer.Reach);
        Pattern = layers.Max(layer => layer.Pattern);
    }

    /// <summary>Horizontal period of the center part in canvas units; 0 if it is uniform.</summary>
    public float Pattern { get; }

    /// <summary>Width of the left and right end at the given height, in canvas units.</summary>
    public float Ends(float height)
    {
        var max = 0f;
        foreach (var layer in layers) max = Math.Max(max, layer.End(height));
        return max;
    }

    /// <summary>How far the skin extends beyond its rectangle, usually because of shadows.</summary>
    public int ReachInPixels(float detail) => (int)MathF.Ceiling(reach * detail);

    public (int, int, Action<SKCanvas>) Plan(DrawingSize size)
    {
        var beyond = ReachInPixels(size.PixelsPerUnit);
        return (size.Width + 2 * beyond, size.Height + 2 * beyond, Draw);

        void Draw(SKCanvas canvas)
        {
            canvas.Translate(beyond, beyond);
            canvas.Scale(size.PixelsPerUnit);
            var face = new SKRect(0, 0, size.Width / size.PixelsPerUnit, size.Height / size.PixelsPerUnit);
            foreach (var layer in layers) layer.Draw(canvas, layer.Inset.Inside(face));
        }
    }

    static SkinLayer Read(TemplateNode node) =>
        kinds.TryGetValue(node.Tag, out var create) ? create(node) : throw node.Error($"unknown skin layer <{node.Tag}>");
}
