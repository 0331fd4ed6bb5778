using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>Approximates a moving object as a rounded box for ambient occlusion and simple shadows.</summary>
/// <param name="Rotation">Cosine and sine of the rotation about the y axis.</param>
readonly record struct MovingSpot(Vector3 Center, Vector3 HalfSize, Vector2 Rotation)
{
    /// <summary>Bounds that hold for any rotation.</summary>
    public Box Bounds
    {
        get
        {
            var reach = new Vector3(HalfSize.X + HalfSize.Z, HalfSize.Y, HalfSize.X + HalfSize.Z);
            return new(Center - reach, Center + reach);
        }
    }

    public static MovingSpot Of(FigureRenderer figure)
    {
        var scale = figure.Transform.WorldScale;
        var half = new Vector3(0.18f, 0.7f, 0.14f) * scale;
        return new(figure.Transform.Position + new Vector3(0, half.Y, 0), half, RotationOf(figure.Transform));
    }

    public static MovingSpot Of(MeshRenderer item, Mesh mesh)
    {
        var half = mesh.Bounds.Size / 2 * item.Transform.WorldScale * 0.85f;
        return new(item.Transform.ToWorld(mesh.Bounds.Center), half, RotationOf(item.Transform));
    }

    static Vector2 RotationOf(Transform transform)
    {
        var forward = transform.Forward;
        return Vector2.Normalize(new(forward.Z, forward.X));
    }
}
