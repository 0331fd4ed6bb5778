using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Finds places for swimmers. Each swimmer gets the longest course that stays clear of all others, so swimmers need no avoidance
/// on the way.
/// </summary>
static class Pool
{
    /// <summary>The distance between the centers of two people who pass each other without touching.</summary>
    const float PassingDistance = 0.75f;

    /// <summary>
    /// The places at a swimming point, relative to it. The points of a pool stand in a row, so the places form three staggered
    /// lanes. There must be open water between all places of a pool.
    /// </summary>
    static readonly Vector3[] places = [new(0, 0, 0), new(1, 0, 0.85f), new(1, 0, -0.85f)];

    public static bool Contains(PointRecord? point) => point?.pointType == (int)NPCPointType.SwimmingPoint;

    /// <summary>The place with the most room, for a person who enters the pool.</summary>
    public static Vector3 FindEntry(PointRecord point, List<SwimmingCourse> others) =>
        PlacesAround(point).MaxBy(place => MinDistanceTo(others, new(place, place, 1)));

    /// <summary>The end of the longest free course; the swimmer's own position if there is none.</summary>
    public static Vector3 FindTarget(Vector3 from, float speed, PointRecord point, List<SwimmingCourse> others)
    {
        var (along, across) = (point.Transform.Right, point.Transform.Forward);
        return PlacesAround(point).Prepend(from).MaxBy(Rate);

        // A change of lanes counts against a course, so that people do not swim criss-cross.
        float Rate(Vector3 place) => MinDistanceTo(others, new(from, place, speed)) < PassingDistance
            ? -1
            : MathF.Abs(Vector3.Dot(place - from, along)) - MathF.Abs(Vector3.Dot(place - from, across));
    }

    static IEnumerable<Vector3> PlacesAround(PointRecord point)
    {
        foreach (var neighbor in MovePoints.Instance.Of(point.regionName)!)
            if (Contains(neighbor))
                foreach (var place in places)
                    yield return neighbor.Transform.ToWorld(place);
    }

    static float MinDistanceTo(List<SwimmingCourse> others, SwimmingCourse course)
    {
        var min = float.MaxValue;
        foreach (var other in others) min = MathF.Min(min, course.MinDistanceTo(other));
        return min;
    }
}
