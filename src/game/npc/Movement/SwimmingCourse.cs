using System.Numerics;

namespace Quarnel;

/// <summary>A straight line along which a person swims at a steady speed, and at whose end they stay.</summary>
readonly record struct SwimmingCourse(Vector3 From, Vector3 To, float Speed)
{
    const float StepSeconds = 0.5f;

    float Seconds => Vector3.Distance(From, To) / Speed;

    /// <summary>
    /// How close two people come from now on. A swimmer is longer than wide, so the positions a step earlier and later count too.
    /// </summary>
    public float MinDistanceTo(SwimmingCourse other)
    {
        var min = float.MaxValue;
        var end = MathF.Max(Seconds, other.Seconds) + StepSeconds;
        for (var time = 0f; time <= end; time += StepSeconds)
            for (var lag = -StepSeconds; lag <= StepSeconds; lag += StepSeconds)
                min = MathF.Min(min, Vector3.Distance(PositionAt(time), other.PositionAt(time + lag)));
        return min;
    }

    Vector3 PositionAt(float time) => time <= 0 ? From : time >= Seconds ? To : Vector3.Lerp(From, To, time / Seconds);
}
