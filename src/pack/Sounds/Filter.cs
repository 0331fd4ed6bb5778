namespace Quarnel.Pack.Sounds;

/// <summary>A state-variable low-pass and high-pass filter with a slope of 12 dB per octave.</summary>
struct Filter
{
    float first, second, tangent, damping, scale;

    /// <param name="ring">Resonance at the cutoff frequency, from 0 (none) to 1.</param>
    public void Set(float frequency, float ring = 0)
    {
        tangent = MathF.Tan(MathF.PI * Math.Clamp(frequency, 10, Recording.Rate * 0.45f) / Recording.Rate);
        damping = 1.414f - 1.3f * Math.Clamp(ring, 0, 1);
        scale = 1 / (1 + tangent * (tangent + damping));
    }

    public float Low(float input)
    {
        Step(input, out var low, out _);
        return low;
    }

    public float High(float input)
    {
        Step(input, out _, out var high);
        return high;
    }

    void Step(float input, out float low, out float high)
    {
        high = (input - (tangent + damping) * first - second) * scale;
        var band = tangent * high + first;
        first = tangent * high + band;
        low = tangent * band + second;
        second = tangent * band + low;
    }
}
