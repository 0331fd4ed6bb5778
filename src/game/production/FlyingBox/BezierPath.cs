using System.Numerics;

namespace Quarnel;

/// <summary>Samples a chain of cubic Bézier segments.</summary>
public static class BezierPath
{
    /// <param name="controlPoints">3k + 1 points describe k segments; surplus points are ignored.</param>
    /// <returns>The samples of each segment, including both of its ends.</returns>
    public static List<Vector3> GetDrawingPoints(IReadOnlyList<Vector3> controlPoints, int segmentsPerCurve)
    {
        List<Vector3> samples = [];
        for (var i = 0; i + 3 < controlPoints.Count; i += 3)
            for (var step = 0; step <= segmentsPerCurve; step++)
                samples.Add(CalculateBezierPoint((float)step / segmentsPerCurve,
                    controlPoints[i], controlPoints[i + 1], controlPoints[i + 2], controlPoints[i + 3]));
        return samples;
    }

    public static Vector3 CalculateBezierPoint(float t, Vector3 p0, Vector3 p1, Vector3 p2, Vector3 p3)
    {
        var middle = Vector3.Lerp(p1, p2, t);
        var first = Vector3.Lerp(Vector3.Lerp(p0, p1, t), middle, t);
        var second = Vector3.Lerp(middle, Vector3.Lerp(p2, p3, t), t);
        return Vector3.Lerp(first, second, t);
    }
}
