using System.Globalization;
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>The interpolation between the keys of a curve.</summary>
public enum Flow
{
    /// <summary>A spline through all keys.</summary>
    Smooth,

    /// <summary>Linear.</summary>
    Even,

    /// <summary>Eases in and out at every key.</summary>
    Eased,

    /// <summary>Holds each value until the next key.</summary>
    Held,
}

/// <summary>
/// A vector that changes over a clip, written as keys with times from 0 to 1: <c>"0: 0 0 0; 0.4: 0 0 80; 1: 0 0 0"</c>. A single
/// value without a time is a constant.
/// </summary>
public sealed class Curve
{
    readonly float[] times;
    readonly Vector3[] values;
    readonly bool closed;

    /// <param name="loops">Whether the curve wraps smoothly to its first key; no key at time 1 is needed then.</param>
    public Curve(string text, Flow flow, bool loops)
    {
        var keys = new List<(float Time, Vector3 Value)>();
        foreach (var key in text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var (time, value) = key.Split(':') switch
            {
                [var at, var numbers] => (float.Parse(at, CultureInfo.InvariantCulture), numbers),
                [var numbers] when keys.Count == 0 => (0, numbers),
                _ => throw new FormatException(),
            };
            if (time is < 0 or > 1 || keys.Count > 0 && time <= keys[^1].Time) throw new FormatException();
            keys.Add((time, (Vector3)TemplateValues.Read(typeof(Vector3), value)!));
        }
        if (keys.Count == 0) throw new FormatException();
        Text = text;
        Flow = flow;
        closed = loops && (keys[^1].Time < 1 || keys[^1].Value == keys[0].Value);
        if (loops && keys[^1].Time < 1) keys.Add((keys[0].Time + 1, keys[0].Value));
        times = [.. keys.Select(key => key.Time)];
        values = [.. keys.Select(key => key.Value)];
    }

    /// <summary>The source text of the keys.</summary>
    public string Text { get; }

    public Flow Flow { get; }

    public Vector3 this[float time]
    {
        get
        {
            if (values.Length == 1) return values[0];
            if (closed && time < times[0]) time += 1;
            if (time <= times[0]) return values[0];
            if (time >= times[^1]) return values[^1];
            var next = 1;
            while (times[next] < time) next++;
            var (from, to) = (values[next - 1], values[next]);
            var span = times[next] - times[next - 1];
            var part = (time - times[next - 1]) / span;
            return Flow switch
            {
                Flow.Held => from,
                Flow.Even => Vector3.Lerp(from, to, part),
                Flow.Eased => Vector3.Lerp(from, to, part * part * (3 - 2 * part)),
                _ => Hermite(from, to, Slope(next - 1) * span, Slope(next) * span, part),
            };
        }
    }

    static Vector3 Hermite(Vector3 from, Vector3 to, Vector3 slopeFrom, Vector3 slopeTo, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * slopeFrom + (3 * t2 - 2 * t3) * to + (t3 - t2) * slopeTo;
    }

    /// <summary>The tangent at a key; flat at extrema, so that the curve never overshoots its keys.</summary>
    Vector3 Slope(int key)
    {
        var last = times.Length - 1;
        if (key > 0 && key < last) return Between(Rise(key - 1), Rise(key));
        return closed ? Between(Rise(last - 1), Rise(0)) : Vector3.Zero;

        Vector3 Rise(int from) => (values[from + 1] - values[from]) / (times[from + 1] - times[from]);

        static Vector3 Between(Vector3 before, Vector3 after) =>
            new(HarmonicMean(before.X, after.X), HarmonicMean(before.Y, after.Y), HarmonicMean(before.Z, after.Z));

        static float HarmonicMean(float before, float after) =>
            before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}
