using System.Numerics;

namespace Quarnel;

/// <summary>Frame-rate independent smoothing towards a moving target.</summary>
static class Pursuit
{
    /// <summary>
    /// The distance that remains after a time, when it shrinks at a rate of its square (above 1) or of itself (below 1).
    /// </summary>
    public static float Remaining(float distance, float time)
    {
        if (distance > 1)
        {
            var untilOne = 1 - 1 / distance;
            if (time < untilOne) return distance / (1 + distance * time);
            distance = 1;
            time = time - untilOne;
        }
        return distance * MathF.Exp(-time);
    }

    /// <summary>Moves towards a target like a critically damped spring.</summary>
    /// <param name="speed">Kept from one call to the next.</param>
    /// <param name="seconds">The approximate time to reach the target.</param>
    public static Vector3 Spring(Vector3 place, Vector3 target, ref Vector3 speed, float seconds, float delta)
    {
        var stiffness = 2 / seconds;
        var (offset, left) = (place - target, MathF.Exp(-stiffness * delta));
        var push = speed + offset * stiffness;
        speed = (speed - push * (stiffness * delta)) * left;
        return target + (offset + push * delta) * left;
    }
}
