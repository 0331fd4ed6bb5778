namespace Quarnel.Engine;

/// <summary>Blurs and tints everything drawn before it. It always covers the whole screen.</summary>
public sealed class Backdrop : Graphic
{
    public Color Lower { get; set; } = Color.White;

    /// <summary>In canvas units.</summary>
    public float Blur { get; set; } = 10;

    protected internal override void Draw(in CanvasPen pen) => pen.Painter.DrawBackdrop(Color, Lower, Blur, pen.Alpha);
}
