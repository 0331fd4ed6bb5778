namespace Quarnel.Engine;

/// <summary>16-bit PCM audio. Stereo samples are interleaved, left first.</summary>
public sealed class AudioClip(string name, int channels, short[] samples)
{
    /// <summary>Sample rate of all clips, in Hz.</summary>
    public const int Rate = 32000;

    public string Name { get; } = name;

    public int Channels { get; } = channels;

    public short[] Samples { get; } = samples;

    /// <summary>Number of samples per channel.</summary>
    public int Length => Samples.Length / Channels;

    public float Seconds => (float)Length / Rate;
}
