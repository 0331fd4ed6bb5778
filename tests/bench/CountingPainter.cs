/*
 * Stands in for a real painter where canvases are to be described but not shown: each call of the
 * painter interface, clip calls included, adds one to a single total and ignores its arguments.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Bench;

/// <summary>Counts draw calls without drawing, so that only the engine's share is measured.</summary>
sealed class CountingPainter : ICanvasPainter
{
    /// <summary>
    /// Nothing resets this total, so the calls of one frame are the difference between two
    /// readings.
    /// </summary>
    public int Count { get; private set; }

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, Material? material = null) =>
        Count++;
    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, float softness) =>
        Count++;
    public void Draw(TextRun text, in Matrix3x2 place, Color tint, Material? material = null) => Count++;
    public void Draw(Skin skin, Vector2 size, in Matrix3x2 place, Color tint, Material? material = null) => Count++;
    public void DrawBackdrop(Color upper, Color lower, float blur, float strength) => Count++;
    public void PushClip(Vector2 size, in Matrix3x2 place, float radius = 0) => Count++;
    public void PopClip() => Count++;
}
