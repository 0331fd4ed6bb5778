namespace Quarnel.Engine;

/// <summary>A sound as samples, left and right in turn when it has two channels.</summary>
public sealed class AudioClip(string name, int channels, short[] samples)
{
    /// <summary>Samples a second of every clip.</summary>
    public const int Rate = 32000;

    public string Name { get; } = name;

    public int Channels { get; } = channels;

    public short[] Samples { get; } = samples;

    /// <summary>Samples of each channel.</summary>
    public int Length => Samples.Length / Channels;

    public float Seconds => (float)Length / Rate;
}
