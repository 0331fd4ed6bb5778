/*
 * Holds a closed outline in the plane and derives side normals, inset corners, point tests and
 * triangles from it. The constructor cleans the points and fixes their direction, and the rest
 * relies on that: normals, inset and ear test assume counterclockwise corners. The corner order
 * then stays fixed, so an index from Triangles also fits the array that Inset returns.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A closed counterclockwise outline without duplicate corners.</summary>
sealed class Polygon
{
    readonly Vector2[] corners;

    public Polygon(IEnumerable<Vector2> points)
    {
        var kept = new List<Vector2>();
        // Points within 0.0001 of the last kept one are dropped, because a side without length has
        // no direction for Outward to normalize.
        foreach (var point in points)
            if (kept.Count == 0 || Vector2.DistanceSquared(kept[^1], point) > 1e-8f)
                kept.Add(point);
        if (kept.Count > 1 && Vector2.DistanceSquared(kept[^1], kept[0]) <= 1e-8f) kept.RemoveAt(kept.Count - 1);
        // Reversing changes the numbering, so corner indexes need not match the order of the
        // input.
        if (Area(kept) < 0) kept.Reverse();
        corners = [.. kept];
    }

    public int Count => corners.Length;

    /// <summary>
    /// Wraps around by up to one turn: -1 is the last corner and Count is the first, which lets
    /// callers ask for i - 1 and i + 1.
    /// </summary>
    public Vector2 this[int index] => corners[(index + corners.Length) % corners.Length];

    /// <summary>The outward normal of the side that starts at the given corner.</summary>
    public Vector2 Outward(int side)
    {
        var along = Vector2.Normalize(this[side + 1] - this[side]);
        // A bottom side running along (1, 0) gives (0, -1), which points away from the interior
        // above it.
        return new(along.Y, -along.X);
    }

    /// <summary>Each corner, moved so that the sides shift inward by the given distance.</summary>
    public Vector2[] Inset(float distance)
    {
        var inner = new Vector2[Count];
        for (var i = 0; i < Count; i++)
        {
            var (before, after) = (-Outward(i - 1), -Outward(i));
            var center = Vector2.Normalize(before + after);
            // Dividing by the cosine of half the turn keeps the sides parallel: a right angle
            // moves its corner by 1.41 times the distance. The floor of 0.4 caps sharp corners at
            // 2.5 times.
            inner[i] = this[i] + center * (distance / MathF.Max(0.4f, Vector2.Dot(center, after)));
        }
        return inner;
    }

    public bool Contains(Vector2 point)
    {
        var inside = false;
        for (int i = 0, j = Count - 1; i < Count; j = i++)
        {
            var (a, b) = (corners[i], corners[j]);
            // Counts the sides crossed by a ray towards +x; an odd count means inside. A
            // horizontal side fails the first test, so the division never sees a zero height.
            if (a.Y > point.Y != b.Y > point.Y && point.X < (b.X - a.X) * (point.Y - a.Y) / (b.Y - a.Y) + a.X) inside = !inside;
        }
        return inside;
    }

    public Vector2 NearestOnEdge(Vector2 point)
    {
        var (nearest, distance) = (point, float.MaxValue);
        for (var i = 0; i < Count; i++)
        {
            var along = this[i + 1] - corners[i];
            var on = corners[i] + along * Math.Clamp(Vector2.Dot(point - corners[i], along) / along.LengthSquared(), 0, 1);
            var squared = Vector2.DistanceSquared(on, point);
            if (squared < distance)
            {
                nearest = on;
                distance = squared;
            }
        }
        return nearest;
    }

    /// <summary>Triangulates by ear clipping and returns corner indexes.</summary>
    public List<(int, int, int)> Triangles()
    {
        var left = Enumerable.Range(0, Count).ToList();
        var triangles = new List<(int, int, int)>();
        while (left.Count > 2)
        {
            var ear = FindEar(left);
            // Without an ear, the triangles found so far are returned and the remainder stays
            // uncovered.
            if (ear < 0) break;
            var (a, b, c) = (left[(ear + left.Count - 1) % left.Count], left[ear], left[(ear + 1) % left.Count]);
            if (SignedArea(corners[a], corners[b], corners[c]) > 1e-8f) triangles.Add((a, b, c));
            left.RemoveAt(ear);
        }
        return triangles;
    }

    int FindEar(List<int> left)
    {
        for (var i = 0; i < left.Count; i++)
        {
            var (before, after) = (left[(i + left.Count - 1) % left.Count], left[(i + 1) % left.Count]);
            var (a, b, c) = (corners[before], corners[left[i]], corners[after]);
            var turn = SignedArea(a, b, c);
            // A corner on a straight line can go at once; Triangles removes it without emitting a
            // triangle.
            if (MathF.Abs(turn) <= 1e-8f) return i;
            if (turn < 0) continue;
            if (!left.Any(other => IsIn(corners[other], a, b, c))) return i;
        }
        return -1;
    }

    /// <summary>
    /// Points on the border count as inside. Corners are compared by position, so one that
    /// coincides with a tip of the ear does not block it.
    /// </summary>
    static bool IsIn(Vector2 point, Vector2 a, Vector2 b, Vector2 c) =>
        point != a && point != b && point != c
        && SignedArea(a, b, point) >= 0 && SignedArea(b, c, point) >= 0 && SignedArea(c, a, point) >= 0;

    /// <summary>
    /// Twice the area of the triangle, positive for a left turn: (0,0), (1,0), (0,1) gives 1.
    /// </summary>
    static float SignedArea(Vector2 a, Vector2 b, Vector2 c) => (b.X - a.X) * (c.Y - a.Y) - (b.Y - a.Y) * (c.X - a.X);

    static float Area(List<Vector2> points)
    {
        var area = 0f;
        for (var i = 0; i < points.Count; i++)
        {
            var (a, b) = (points[i], points[(i + 1) % points.Count]);
            area += a.X * b.Y - b.X * a.Y;
        }
        return area / 2;
    }
}
