using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The sides on which the camera has come to the end of its map.</summary>
[Flags]
enum Sides
{
    None = 0,
    Left = 1,
    Right = 2,
    Front = 4,
    Back = 8,
}

/// <summary>Keeps a camera that looks down diagonally over a piece of ground, so that nothing beyond it is seen.</summary>
/// <param name="offset">The way from the ground in the middle of the view to the camera.</param>
sealed class ViewLimits(Vector3 offset)
{
    /// <summary>The way across a square, which the camera looks along.</summary>
    public const float Diagonal = 1.414f;

    /// <summary>The view shows that many times more ground in its height than in its width.</summary>
    public const float Stretch = 1.95f;

    float left, right, front, back;

    /// <summary>Where the last <see cref="Keep"/> had to hold the camera.</summary>
    public Sides Reached { get; set; }

    /// <summary>Reckons with a view of that size; the larger it is, the less the camera may move.</summary>
    public void Fit(Box ground, float size, float aspect)
    {
        var margin = (size * aspect + size * Stretch) / Diagonal;
        (left, right) = (ground.Min.X + margin + offset.X, ground.Max.X - margin + offset.X);
        (back, front) = (ground.Min.Z + margin + offset.Z, ground.Max.Z - margin + offset.Z);
    }

    /// <summary>The nearest place to the wanted one that the camera may have.</summary>
    /// <param name="from">Where it is, when it moves by degrees: from outside it may come back slowly, but go no further.</param>
    public Vector3 Keep(Vector3 wanted, Vector3? from = null)
    {
        var (nearest, farthest) = (new Vector2(left, back), new Vector2(right, front));
        if (from is { } place)
        {
            nearest = Vector2.Min(nearest, new(place.X, place.Z));
            farthest = Vector2.Max(farthest, new(place.X, place.Z));
        }
        Reached = Sides.None;
        if (wanted.X <= nearest.X) Hold(ref wanted.X, nearest.X, Sides.Left);
        if (wanted.X >= farthest.X) Hold(ref wanted.X, farthest.X, Sides.Right);
        if (wanted.Z >= farthest.Y) Hold(ref wanted.Z, farthest.Y, Sides.Front);
        if (wanted.Z <= nearest.Y) Hold(ref wanted.Z, nearest.Y, Sides.Back);
        return wanted;

        void Hold(ref float value, float end, Sides side)
        {
            value = end;
            Reached |= side;
        }
    }
}
