using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>A moving thing as a rounded block, which is enough for the shade that it throws on what is near.</summary>
/// <param name="Turn">Cosine and sine of its turn about the upright axis.</param>
readonly record struct MovingSpot(Vector3 Centre, Vector3 Half, Vector2 Turn)
{
    /// <summary>A box that holds it however it is turned.</summary>
    public Box Bounds
    {
        get
        {
            var reach = new Vector3(Half.X + Half.Z, Half.Y, Half.X + Half.Z);
            return new(Centre - reach, Centre + reach);
        }
    }

    public static MovingSpot Of(FigureRenderer figure)
    {
        var scale = figure.Transform.WorldScale;
        var half = new Vector3(0.18f, 0.7f, 0.14f) * scale;
        return new(figure.Transform.Position + new Vector3(0, half.Y, 0), half, TurnOf(figure.Transform));
    }

    public static MovingSpot Of(MeshRenderer thing, Mesh mesh)
    {
        var half = mesh.Bounds.Size / 2 * thing.Transform.WorldScale * 0.85f;
        return new(thing.Transform.ToWorld(mesh.Bounds.Centre), half, TurnOf(thing.Transform));
    }

    static Vector2 TurnOf(Transform transform)
    {
        var forward = transform.Forward;
        return Vector2.Normalize(new(forward.Z, forward.X));
    }
}
