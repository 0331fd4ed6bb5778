using System.Globalization;
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>How a curve goes from one key to the next.</summary>
public enum Flow
{
    /// <summary>In one sweep through all keys, as bodies move.</summary>
    Smooth,

    /// <summary>Evenly, as wheels turn.</summary>
    Even,

    /// <summary>Slow at each key, fast between, as doors open.</summary>
    Eased,

    /// <summary>In jumps.</summary>
    Held,
}

/// <summary>
/// Three numbers that change over a clip, written as keys: <c>"0: 0 0 0; 0.4: 0 0 80; 1: 0 0 0"</c>, the times from 0 to 1.
/// One entry without a time holds all along.
/// </summary>
public sealed class Curve
{
    readonly float[] times;
    readonly Vector3[] values;
    readonly bool closed;

    /// <param name="loops">Whether the end meets the beginning, without a bend and without a key at 1.</param>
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
        (Text, Flow) = (text, flow);
        closed = loops && (keys[^1].Time < 1 || keys[^1].Value == keys[0].Value);
        if (loops && keys[^1].Time < 1) keys.Add((keys[0].Time + 1, keys[0].Value));
        times = [.. keys.Select(key => key.Time)];
        values = [.. keys.Select(key => key.Value)];
    }

    /// <summary>The keys as they were written.</summary>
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
                _ => Sweep(from, to, Slope(next - 1) * span, Slope(next) * span, part),
            };
        }
    }

    static Vector3 Sweep(Vector3 from, Vector3 to, Vector3 slopeFrom, Vector3 slopeTo, float t)
    {
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from + (t3 - 2 * t2 + t) * slopeFrom + (3 * t2 - 2 * t3) * to + (t3 - t2) * slopeTo;
    }

    /// <summary>The slope at a key: flat at peaks, so that nothing shoots over what was written.</summary>
    Vector3 Slope(int key)
    {
        var last = times.Length - 1;
        if (key > 0 && key < last) return Between(Rise(key - 1), Rise(key));
        return closed ? Between(Rise(last - 1), Rise(0)) : Vector3.Zero;

        Vector3 Rise(int from) => (values[from + 1] - values[from]) / (times[from + 1] - times[from]);

        static Vector3 Between(Vector3 before, Vector3 after) =>
            new(Milder(before.X, after.X), Milder(before.Y, after.Y), Milder(before.Z, after.Z));

        static float Milder(float before, float after) =>
            before * after <= 0 ? 0 : 2 * before * after / (before + after);
    }
}
