using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A corner of a shape on the canvas.</summary>
/// <param name="Position">In canvas units from the middle of the shape's place, y up.</param>
/// <param name="At">In the picture, from 0,0 at its lower left to 1,1.</param>
public record struct CanvasVertex(Vector2 Position, Vector2 At, uint Color);

/// <summary>
/// Draws what the canvas asks for, in that order. The desktop has the real one. A place moves, turns and scales a thing from
/// its own middle onto the canvas, in canvas units from the middle of the canvas, y up. Let what swells, bounces or opens do
/// so by the scale of its place: its pictures stay as they are then, while a new size has them drawn anew.
/// </summary>
public interface ICanvasPainter
{
    /// <summary>Puts parts of a picture down, four corners each, running round. Without a picture they are plain colour.</summary>
    void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, Material? material = null);

    /// <summary>Puts the shadow of a picture down: its outline in the corners' colour, soft by that many canvas units.</summary>
    void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Matrix3x2 place, float softness);

    /// <summary>Puts a laid-out text down.</summary>
    void Draw(TextRun text, in Matrix3x2 place, Color tint, Material? material = null);

    /// <summary>Draws a skin (a panel, a button's face) over a rectangle that is centred on its place.</summary>
    void Draw(Skin skin, Vector2 size, in Matrix3x2 place, Color tint, Material? material = null);

    /// <summary>Shows what is already on the screen blurred, under a colour: the ground behind a window.</summary>
    /// <param name="blur">In canvas units.</param>
    /// <param name="strength">From 0, nothing, to 1.</param>
    void DrawBackdrop(Color upper, Color lower, float blur, float strength);

    /// <summary>From here to the matching <see cref="PopClip"/> only what lies inside this rectangle is seen.</summary>
    void PushClip(Vector2 size, in Matrix3x2 place, float radius = 0);

    void PopClip();
}
