using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Something that a canvas shows in the rectangle of its object: pictures, texts, and whatever else knows how to draw itself.</summary>
public abstract class Graphic : Component
{
    /// <summary>Multiplies the colours of what is shown.</summary>
    public virtual Color Color { get; set; } = Color.White;

    /// <summary>Draws it in another way, such as in greys (<see cref="Material.Gray"/>).</summary>
    public Material? Material { get; set; }

    /// <summary>Whether a finger on this touches its object, or what lies behind.</summary>
    public bool TakesTouches { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    /// <summary>Whether there is something to touch here at the moment.</summary>
    protected internal virtual bool CanBeTouched => TakesTouches;

    /// <summary>The width that this wants where nothing else decides it.</summary>
    protected internal virtual float MeasureWidth() => 0;

    protected internal virtual float MeasureHeight(float width) => 0;

    protected internal abstract void Draw(in CanvasPen pen);

    protected override void OnEnable() => Rect.Add(this);

    protected override void OnDisable() => Rect.Remove(this);

    /// <summary>To be called when this wants another size than before.</summary>
    protected void MarkContent()
    {
        if (IsWorking) Rect.MarkContent();
    }
}

/// <summary>What a graphic needs to draw itself at this moment.</summary>
/// <param name="Size">Of the rectangle.</param>
/// <param name="Place">From the middle of the rectangle to the canvas.</param>
/// <param name="Alpha">What the groups above leave of its opacity.</param>
/// <param name="IsDisabled">It belongs to a button that cannot be used.</param>
public readonly record struct CanvasPen(ICanvasPainter Painter, Vector2 Size, Matrix3x2 Place, float Alpha, bool IsDisabled)
{
    public Color Fade(Color color) => color.WithAlpha(color.A * Alpha);

    /// <summary>Fills a rectangle, counted from the middle, with plain colour.</summary>
    public void Fill(CanvasArea area, Color color)
    {
        var packed = Fade(color).Packed;
        ReadOnlySpan<CanvasVertex> corners =
        [
            new(area.Min, default, packed), new(new(area.Min.X, area.Max.Y), default, packed),
            new(area.Max, default, packed), new(new(area.Max.X, area.Min.Y), default, packed),
        ];
        Painter.Draw(null, corners, Place);
    }
}
