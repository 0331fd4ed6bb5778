using System.Numerics;

namespace Quarnel.Pack.Sounds;

/// <summary>A stereo mixing buffer that grows as sounds are added.</summary>
sealed class Recording
{
    public const int Rate = Engine.AudioClip.Rate;

    public Recording(int length = 0)
    {
        Left = new float[length];
        Right = new float[length];
    }

    public float[] Left { get; private set; }

    public float[] Right { get; private set; }

    public int Length => Left.Length;

    /// <summary>Mixes in another recording at a sample offset, panned between left (−1) and right (1).</summary>
    public void Add(Recording other, int at, float gain, float pan = 0)
    {
        if (at + other.Length > Length) Resize(at + other.Length);
        Add(other.Left, Left.AsSpan(at), gain * MathF.Min(1, 1 - pan));
        Add(other.Right, Right.AsSpan(at), gain * MathF.Min(1, 1 + pan));
    }

    /// <summary>Mixes in a panned mono signal.</summary>
    public void Add(ReadOnlySpan<float> mono, float gain, float pan)
    {
        if (mono.Length > Length) Resize(mono.Length);
        Add(mono, Left, gain * MathF.Min(1, 1 - pan));
        Add(mono, Right, gain * MathF.Min(1, 1 + pan));
    }

    static void Add(ReadOnlySpan<float> samples, Span<float> to, float gain)
    {
        var whole = samples.Length - samples.Length % Vector<float>.Count;
        for (var i = 0; i < whole; i += Vector<float>.Count)
            (new Vector<float>(to[i..]) + new Vector<float>(samples[i..]) * gain).CopyTo(to[i..]);
        for (var i = whole; i < samples.Length; i++) to[i] += samples[i] * gain;
    }

    /// <summary>
    /// Wraps the samples beyond <paramref name="length"/> around to the start, so that the recording loops seamlessly.
    /// </summary>
    public void Fold(int length)
    {
        for (var i = length; i < Length; i++)
        {
            Left[i % length] += Left[i];
            Right[i % length] += Right[i];
        }
        Resize(length);
    }

    public Recording End(int length) =>
        new() { Left = Left[^Math.Min(length, Length)..], Right = Right[^Math.Min(length, Length)..] };

    public void Resize(int length)
    {
        var (left, right) = (Left, Right);
        Array.Resize(ref left, length);
        Array.Resize(ref right, length);
        Left = left;
        Right = right;
    }
}
