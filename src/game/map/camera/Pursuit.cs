using System.Numerics;

namespace Quarnel;

/// <summary>Ways to come after something that moves, the same however many frames the time is cut into.</summary>
static class Pursuit
{
    /// <summary>What is left of a distance that shrinks by its square in a unit of time, or below 1 by itself.</summary>
    public static float Left(float distance, float time)
    {
        if (distance > 1)
        {
            var untilOne = 1 - 1 / distance;
            if (time < untilOne) return distance / (1 + distance * time);
            (distance, time) = (1, time - untilOne);
        }
        return distance * MathF.Exp(-time);
    }

    /// <summary>Goes towards a target like something heavy on a spring that never swings over.</summary>
    /// <param name="speed">Kept from one call to the next.</param>
    /// <param name="seconds">About the time that it takes.</param>
    public static Vector3 Spring(Vector3 place, Vector3 target, ref Vector3 speed, float seconds, float delta)
    {
        var pull = 2 / seconds;
        var (way, left) = (place - target, MathF.Exp(-pull * delta));
        var push = speed + way * pull;
        speed = (speed - push * (pull * delta)) * left;
        return target + (way + push * delta) * left;
    }
}
