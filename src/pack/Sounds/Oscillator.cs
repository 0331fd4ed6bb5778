namespace Quarnel.Pack.Sounds;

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
    /// <summary>The wave's value at a phase from 0 to 1; <paramref name="step"/> is the phase increment per sample.</summary>
    public static float Value(Wave wave, float phase, float step) => wave switch
    {
        Wave.Sine => MathF.Sin(phase * MathF.Tau),
        Wave.Triangle => 1 - 4 * MathF.Abs(phase - 0.5f),
        Wave.Saw => 2 * phase - 1 - PolyBlep(phase, step),
        Wave.Square => (phase < 0.5f ? 1 : -1) + PolyBlep(phase, step) - PolyBlep((phase + 0.5f) % 1, step),
        _ => 0,
    };

    /// <summary>Smooths a discontinuity (PolyBLEP) to prevent aliasing.</summary>
    static float PolyBlep(float phase, float step)
    {
        if (phase < step)
        {
            var t = phase / step;
            return t + t - t * t - 1;
        }
        if (phase > 1 - step)
        {
            var t = (phase - 1) / step;
            return t * t + t + t + 1;
        }
        return 0;
    }
}

/// <summary>Deterministic white noise from −1 to 1.</summary>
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
