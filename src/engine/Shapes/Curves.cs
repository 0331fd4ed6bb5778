/*
 * Turns outline text into points in the plane z = 0 and refines lists of points for the shapes
 * that follow them. ReadOutline samples curves while it parses; Round and Smooth work on finished
 * lists and can be applied to its result. Both return the list they were given, not a copy, when
 * there is nothing to do.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Parses, rounds and smooths polylines.</summary>
static class Curves
{
    /// <summary>
    /// Parses an outline: points as <c>x y x y …</c>, or path commands (M, L, H, V, C) with their numbers, all separated by
    /// spaces: <c>M 0 0 V 2.8 H .4 C 1.1 2.8 1.2 .6 1.9 .6</c>.
    /// </summary>
    public static List<Vector3> ReadOutline(string text, int curveSteps)
    {
        var words = new Queue<string>(text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        var points = new List<Vector3>();
        // Plain number pairs without a command are read as line points.
        var command = "L";
        while (words.Count > 0)
        {
            // A command stays in force until the next one, so "H 1 2" adds two points. Coordinates
            // are absolute.
            if (words.Peek() is "M" or "L" or "H" or "V" or "C") command = words.Dequeue();
            var last = points.Count > 0 ? points[^1] : default;
            switch (command)
            {
                case "H": points.Add(last with { X = Next() }); break;
                case "V": points.Add(last with { Y = Next() }); break;
                case "C":
                    var (a, b, end) = (Point(), Point(), Point());
                    // Starts at 1 because the curve's start is already the last point in the list.
                    for (var i = 1; i <= curveSteps; i++) points.Add(Bezier(last, a, b, end, i / (float)curveSteps));
                    break;
                default: points.Add(Point()); break;
            }
        }
        return points;

        float Next() =>
            words.TryDequeue(out var word) ? Arithmetic.Evaluate(word) : throw new FormatException("the outline ends too early");

        Vector3 Point() => new(Next(), Next(), 0);
    }

    static Vector3 Bezier(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t)
    {
        var s = 1 - t;
        return s * s * s * a + 3 * s * s * t * b + 3 * s * t * t * c + t * t * t * d;
    }

    /// <summary>Replaces each corner with an arc that starts <paramref name="radius"/> before it.</summary>
    public static List<Vector3> Round(List<Vector3> points, float radius, int steps, bool closed)
    {
        if (radius <= 0 || points.Count < 3) return points;
        var round = new List<Vector3>();
        for (var i = 0; i < points.Count; i++)
        {
            if (!closed && (i == 0 || i == points.Count - 1))
            {
                round.Add(points[i]);
                continue;
            }
            var corner = points[i];
            var before = points[(i + points.Count - 1) % points.Count] - corner;
            var after = points[(i + 1) % points.Count] - corner;
            // Two corners may share a segment. With at most 0.49 of the shorter neighbor each,
            // their arcs can't overlap: a segment of length 1 and a radius of 0.8 give 0.49.
            var cut = MathF.Min(radius, MathF.Min(before.Length(), after.Length()) * 0.49f);
            // Within about 14 degrees of straight an arc would add points without a visible bend.
            if (Vector3.Dot(Vector3.Normalize(before), Vector3.Normalize(after)) < -0.97f)
            {
                round.Add(corner);
                continue;
            }
            var (from, to) = (corner + Vector3.Normalize(before) * cut, corner + Vector3.Normalize(after) * cut);
            for (var step = 0; step <= steps; step++)
            {
                var t = step / (float)steps;
                // A quadratic Bezier curve pulled towards the corner, not a circular arc. Halfway
                // it is a quarter from, half corner and a quarter to.
                round.Add((1 - t) * (1 - t) * from + 2 * t * (1 - t) * corner + t * t * to);
            }
        }
        return round;
    }

    /// <summary>A Catmull-Rom spline through the points.</summary>
    public static List<Vector3> Smooth(List<Vector3> points, int steps, bool closed)
    {
        if (points.Count < 3) return points;
        var smooth = new List<Vector3>();
        for (var i = 0; i < (closed ? points.Count : points.Count - 1); i++)
        {
            var (a, b, c, d) = (At(i - 1), At(i), At(i + 1), At(i + 2));
            // Leaves out the segment's end, which the next segment adds as its start. Four open
            // points at 5 steps give 3 * 5 + 1 = 16 points, closed ones 20.
            for (var step = 0; step < steps; step++)
            {
                var t = step / (float)steps;
                smooth.Add((2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t) / 2);
            }
        }
        if (!closed) smooth.Add(points[^1]);
        return smooth;

        // Neighbors beyond the ends wrap round in a closed line; an open one repeats its end
        // point.
        Vector3 At(int i) => closed ? points[(i + points.Count) % points.Count] : points[Math.Clamp(i, 0, points.Count - 1)];
    }
}
