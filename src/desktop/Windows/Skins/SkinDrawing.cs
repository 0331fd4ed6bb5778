using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows.Skins;

/// <summary>The layers of a skin, ready to be drawn at any size.</summary>
sealed class SkinDrawing : IDrawing
{
    static readonly Dictionary<string, Func<TemplateNode, Layer>> kinds = new()
    {
        ["box"] = static node => new Box(node),
        ["button"] = static node => new Button(node),
        ["stars"] = static node => new PaperStars(node),
        ["awning"] = static node => new Awning(node),
        ["ribbon"] = static node => new Ribbon(node),
    };

    readonly Layer[] layers;
    readonly float reach;

    public SkinDrawing(TemplateNode drawing)
    {
        layers = [.. drawing.Children.Select(Read)];
        if (layers.Length == 0) throw drawing.Error("a skin needs a layer");
        reach = layers.Max(layer => layer.Reach);
        Pattern = layers.Max(layer => layer.Pattern);
    }

    /// <summary>After how many canvas units the middle repeats itself; 0 when it is the same all the way.</summary>
    public float Pattern { get; }

    /// <summary>How many canvas units at the left and right end have to be drawn themselves at that height.</summary>
    public float Ends(float height)
    {
        var most = 0f;
        foreach (var layer in layers) most = Math.Max(most, layer.End(height));
        return most;
    }

    /// <summary>How far the skin goes beyond its rectangle, by shadows as a rule.</summary>
    public int ReachInPixels(float detail) => (int)MathF.Ceiling(reach * detail);

    public (int, int, Action<SKCanvas>) Plan(DrawingSize size)
    {
        var beyond = ReachInPixels(size.Detail);
        return (size.Width + 2 * beyond, size.Height + 2 * beyond, Draw);

        void Draw(SKCanvas canvas)
        {
            canvas.Translate(beyond, beyond);
            canvas.Scale(size.Detail);
            var face = new SKRect(0, 0, size.Width / size.Detail, size.Height / size.Detail);
            foreach (var layer in layers) layer.Draw(canvas, layer.Inset.Inside(face));
        }
    }

    static Layer Read(TemplateNode node) =>
        kinds.TryGetValue(node.Tag, out var make) ? make(node) : throw node.Error($"a skin has no layer <{node.Tag}>");
}
