namespace Quarnel.Engine;

/// <summary>Fills its rectangle with a solid color.</summary>
public sealed class Fill : Graphic
{
    protected internal override void Draw(in CanvasPen pen) => pen.Fill(new(-pen.Size / 2, pen.Size / 2), Color);
}
