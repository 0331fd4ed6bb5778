namespace Quarnel.Pack.Sounds;

/// <summary>The raw forms of waves.</summary>
enum Wave
{
    Sine,
    Triangle,
    Saw,
    Square,
    Noise,

    /// <summary>A plucked string.</summary>
    String,
}

static class Oscillator
{
    /// <summary>The wave at a place in its turn, from 0 to 1; <paramref name="step"/> is how far it moves each sample.</summary>
    public static float Value(Wave wave, float turn, float step) => wave switch
    {
        Wave.Sine => MathF.Sin(turn * MathF.Tau),
        Wave.Triangle => 1 - 4 * MathF.Abs(turn - 0.5f),
        Wave.Saw => 2 * turn - 1 - Corner(turn, step),
        Wave.Square => (turn < 0.5f ? 1 : -1) + Corner(turn, step) - Corner((turn + 0.5f) % 1, step),
        _ => 0,
    };

    /// <summary>Rounds the jump of a wave off, so that it holds no tones above what samples can carry.</summary>
    static float Corner(float turn, float step)
    {
        if (turn < step)
        {
            var t = turn / step;
            return t + t - t * t - 1;
        }
        if (turn > 1 - step)
        {
            var t = (turn - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }
}

/// <summary>Even noise from −1 to 1 that is the same in every run.</summary>
sealed class Noise(uint seed)
{
    uint state = seed * 2654435761 | 1;

    public float Next()
    {
        state ^= state << 13;
        state ^= state >> 17;
        state ^= state << 5;
        return (int)state / 2147483648f;
    }
}
