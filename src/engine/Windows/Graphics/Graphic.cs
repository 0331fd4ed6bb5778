using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Base class of everything that a canvas draws in an object's rectangle.</summary>
public abstract class Graphic : Component
{
    private protected static readonly Material gray = new("Gray", Material.Gray);

    /// <summary>Tint, multiplied with the graphic's own colors.</summary>
    public virtual Color Color { get; set; } = Color.White;

    /// <summary>An optional draw mode, such as <see cref="Material.Gray"/>.</summary>
    public Material? Material { get; set; }

    /// <summary>If false, touches pass through.</summary>
    public bool TakesTouches { get; set; } = true;

    public RectTransform Rect => (RectTransform)Transform;

    protected internal virtual bool CanBeTouched => TakesTouches;

    /// <summary>The preferred width, used when no width is set.</summary>
    protected internal virtual float MeasureWidth() => 0;

    protected internal virtual float MeasureHeight(float width) => 0;

    protected internal abstract void Draw(in CanvasPen pen);

    private protected Material? MaterialFor(in CanvasPen pen) => pen.IsGray ? gray : Material;

    protected override void OnEnable() => Rect.Add(this);

    protected override void OnDisable() => Rect.Remove(this);

    /// <summary>Call when the preferred size has changed.</summary>
    protected void MarkContent()
    {
        if (IsActiveAndEnabled) Rect.MarkContent();
    }
}

/// <summary>The drawing context of a graphic.</summary>
/// <param name="Size">The size of the rectangle.</param>
/// <param name="Place">Transforms from the rectangle's center to the canvas.</param>
/// <param name="Alpha">The opacity inherited from the ancestors.</param>
/// <param name="IsDisabled">Whether the graphic belongs to a disabled button.</param>
/// <param name="IsGray">Whether a canvas group above draws it in gray.</param>
public readonly record struct CanvasPen(
    ICanvasPainter Painter, Vector2 Size, Matrix3x2 Place, float Alpha, bool IsDisabled, bool IsGray)
{
    public Color Fade(Color color) => color.WithAlpha(color.A * Alpha);

    /// <summary>Fills an area, given relative to the center, with a solid color.</summary>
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
