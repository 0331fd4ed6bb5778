namespace Quarnel.Engine;

/// <summary>One playing clip. Gain changes are ramped over a buffer to avoid clicks.</summary>
sealed class Voice(AudioSource source, AudioClip clip)
{
    int position;
    (float Left, float Right) gain, targetGain;

    public AudioSource Source => source;

    public bool IsFinished { get; private set; }

    public void Begin((float, float) first) => gain = targetGain = first;

    public void SetGain((float, float) next) => targetGain = IsFinished ? default : next;

    /// <summary>Fades out over the next buffer.</summary>
    public void End()
    {
        IsFinished = true;
        targetGain = default;
    }

    /// <summary>Adds the next samples to the buffer. Returns false once the voice has finished.</summary>
    public bool AddTo(Span<float> stereo)
    {
        var frames = stereo.Length / 2;
        var (stepLeft, stepRight) = ((targetGain.Left - gain.Left) / frames, (targetGain.Right - gain.Right) / frames);
        var (samples, right) = (clip.Samples, clip.Channels - 1);
        for (var i = 0; i < frames; i++)
        {
            if (position == clip.Length && !Rewind(0)) return false;
            var at = position++ * clip.Channels;
            stereo[2 * i] += samples[at] * (gain.Left += stepLeft);
            stereo[2 * i + 1] += samples[at + right] * (gain.Right += stepRight);
        }
        gain = targetGain;
        return !IsFinished;
    }

    /// <summary>Advances playback without producing samples. Returns false once the voice has finished.</summary>
    public bool Skip(int frames)
    {
        position += frames;
        return position < clip.Length ? !IsFinished : Rewind(position - clip.Length);
    }

    bool Rewind(int overshoot)
    {
        if (source.Loop && clip.Length > 0) position = overshoot % clip.Length;
        else IsFinished = true;
        return !IsFinished;
    }
}
