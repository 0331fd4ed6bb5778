using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Windows;

/// <summary>Finds the backdrops that the canvases are about to draw, without drawing anything.</summary>
sealed class BackdropSurvey : ICanvasPainter
{
    int count;
    bool isLastOpaque;

    /// <summary>The number of backdrops if the topmost hides everything below it, otherwise 0.</summary>
    public int CountIfCovering(Canvases canvases)
    {
        count = 0;
        canvases.Draw(this);
        return isLastOpaque ? count : 0;
    }

    public void DrawBackdrop(Color upper, Color lower, float blur, float strength)
    {
        count++;
        isLastOpaque = strength >= 1;
    }

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, Material? material = null) { }

    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, float softness) { }

    public void Draw(TextRun text, in Matrix3x2 place, Color tint, Material? material = null) { }

    public void Draw(Skin skin, Vector2 size, in Matrix3x2 place, Color tint, Material? material = null) { }

    public void PushClip(Vector2 size, in Matrix3x2 place, float radius = 0) { }

    public void PopClip() { }
}
