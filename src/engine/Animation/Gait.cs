using System.Numerics;

namespace Quarnel.Engine;

/// <summary>One foot's walk cycle: planted for a share of the time, then swinging forward.</summary>
/// <param name="Stride">Distance covered while the foot is planted.</param>
/// <param name="Toes">Heel lift at the end of the step, in degrees.</param>
sealed record Gait(float Stride, float Share, float Lift, float Width, float Toes)
{
    /// <summary>Distance from the ankle to the ball of the foot, over which it rolls.</summary>
    const float Ball = 0.1f;

    public static Gait Read(TemplateNode node) => new(
        node.Number("stride", 0.56f), node.Number("share", 0.5f), node.Number("lift", 0.08f),
        node.Number("width", 0.1f), node.Number("toes", 38));

    public Vector3 Position(Vector3 rest, float time)
    {
        var height = rest.Y + Ball * MathF.Sin(MathF.Max(Pitch(time), 0) * Angles.ToRadians);
        if (time < Share) return new(Width, height, rest.Z + Stride * (0.5f - time / Share));
        var part = (time - Share) / (1 - Share);
        return new(Width, height + Lift * MathF.Sin(part * MathF.PI), rest.Z + Stride * (Ramp(0, 1, part) - 0.5f));
    }

    /// <summary>The heel comes up at the end of a step; the foot swings through and lands with its toes up.</summary>
    public float Pitch(float time)
    {
        if (time < Share) return Ramp(0.6f, 1, time / Share) * Toes - (1 - Ramp(0, 0.15f, time / Share)) * Toes * 0.4f;
        var part = (time - Share) / (1 - Share);
        return Toes * (1 - Ramp(0, 0.6f, part)) - Toes * 0.4f * Ramp(0.5f, 1, part);
    }

    static float Ramp(float from, float to, float at)
    {
        var part = Math.Clamp((at - from) / (to - from), 0, 1);
        return part * part * (3 - 2 * part);
    }
}
