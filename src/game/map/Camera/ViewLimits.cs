using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The sides on which the camera has reached its bounds.</summary>
[Flags]
enum Sides
{
    None = 0,
    Left = 1,
    Right = 2,
    Front = 4,
    Back = 8,
}

/// <summary>Clamps a diagonal top-down camera so that nothing beyond a rectangle of ground is visible.</summary>
/// <param name="offset">The offset from the look-at point to the camera.</param>
sealed class ViewLimits(Vector3 offset)
{
    /// <summary>The diagonal of a unit square; the camera looks along it.</summary>
    public const float Diagonal = 1.414f;

    /// <summary>Foreshortening: how much more ground the view covers vertically than horizontally.</summary>
    public const float Stretch = 1.95f;

    float left, right, front, back;

    /// <summary>The sides on which the last <see cref="Clamp"/> limited the camera.</summary>
    public Sides Reached { get; set; }

    /// <summary>Computes the limits for a view size; a larger view leaves less room to move.</summary>
    public void Fit(Box ground, float size, float aspect)
    {
        var margin = (size * aspect + size * Stretch) / Diagonal;
        left = ground.Min.X + margin + offset.X;
        right = ground.Max.X - margin + offset.X;
        back = ground.Min.Z + margin + offset.Z;
        front = ground.Max.Z - margin + offset.Z;
    }

    /// <summary>The allowed position nearest to the wanted one.</summary>
    /// <param name="from">The current position in a gradual move: a camera outside the limits may only move inwards.</param>
    public Vector3 Clamp(Vector3 wanted, Vector3? from = null)
    {
        var (nearest, farthest) = (new Vector2(left, back), new Vector2(right, front));
        if (from is { } place)
        {
            nearest = Vector2.Min(nearest, new(place.X, place.Z));
            farthest = Vector2.Max(farthest, new(place.X, place.Z));
        }
        Reached = Sides.None;
        if (wanted.X <= nearest.X) Limit(ref wanted.X, nearest.X, Sides.Left);
        if (wanted.X >= farthest.X) Limit(ref wanted.X, farthest.X, Sides.Right);
        if (wanted.Z >= farthest.Y) Limit(ref wanted.Z, farthest.Y, Sides.Front);
        if (wanted.Z <= nearest.Y) Limit(ref wanted.Z, nearest.Y, Sides.Back);
        return wanted;

        void Limit(ref float value, float end, Sides side)
        {
            value = end;
            Reached |= side;
        }
    }
}
