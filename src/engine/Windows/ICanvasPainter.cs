using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A vertex of a quad on the canvas.</summary>
/// <param name="Position">In canvas units from the shape's center, y up.</param>
/// <param name="At">Texture coordinates, from (0, 0) at the lower left to (1, 1).</param>
public record struct CanvasVertex(Vector2 Position, Vector2 At, uint Color);

/// <summary>
/// Draws canvas content in call order; the desktop project implements it. Each matrix transforms from a shape's center to the
/// canvas, whose origin is its center, y up. Animate scale through the matrix, not the size: a new size rasterizes the shape
/// again.
/// </summary>
public interface ICanvasPainter
{
    /// <summary>Draws quads, four vertices each in winding order. Without a picture they are a solid color.</summary>
    void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 matrix, Material? material = null);

    /// <summary>Draws a picture's silhouette in the vertex color, blurred by <paramref name="softness"/> canvas units.</summary>
    void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 matrix, float softness);

    void Draw(TextRun text, in Matrix3x2 matrix, Color tint, Material? material = null);

    /// <summary>Draws a skin over a rectangle centered on the matrix's origin.</summary>
    void Draw(Skin skin, Vector2 size, in Matrix3x2 matrix, Color tint, Material? material = null);

    /// <summary>Blurs everything drawn so far and tints it with a vertical gradient.</summary>
    /// <param name="blur">In canvas units.</param>
    /// <param name="strength">From 0 (no effect) to 1.</param>
    void DrawBackdrop(Color upper, Color lower, float blur, float strength);

    /// <summary>Clips drawing to this rectangle until the matching <see cref="PopClip"/>.</summary>
    void PushClip(Vector2 size, in Matrix3x2 matrix, float radius = 0);

    void PopClip();
}
