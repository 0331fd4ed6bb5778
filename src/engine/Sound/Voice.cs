namespace Quarnel.Engine;

/// <summary>A clip on its way through the mixer. Its loudness moves to where it is wanted, so that nothing clicks.</summary>
sealed class Voice(AudioSource source, AudioClip clip)
{
    int place;
    (float Left, float Right) loudness, wanted;

    public AudioSource Source => source;

    public bool IsOver { get; private set; }

    public void Begin((float, float) first) => loudness = wanted = first;

    public void SetLoudness((float, float) next) => wanted = IsOver ? default : next;

    /// <summary>Fades out within the next few milliseconds.</summary>
    public void End()
    {
        IsOver = true;
        wanted = default;
    }

    /// <summary>Adds the next part of the clip to the sum; false when nothing more will come.</summary>
    public bool AddTo(Span<float> stereo)
    {
        var frames = stereo.Length / 2;
        var (stepLeft, stepRight) = ((wanted.Left - loudness.Left) / frames, (wanted.Right - loudness.Right) / frames);
        var (samples, right) = (clip.Samples, clip.Channels - 1);
        for (var i = 0; i < frames; i++)
        {
            if (place == clip.Length && !Rewind(0)) return false;
            var at = place++ * clip.Channels;
            stereo[2 * i] += samples[at] * (loudness.Left += stepLeft);
            stereo[2 * i + 1] += samples[at + right] * (loudness.Right += stepRight);
        }
        loudness = wanted;
        return !IsOver;
    }

    /// <summary>Goes on without being heard; false when nothing more will come.</summary>
    public bool Skip(int frames)
    {
        place += frames;
        return place < clip.Length ? !IsOver : Rewind(place - clip.Length);
    }

    bool Rewind(int beyond)
    {
        if (source.Loop && clip.Length > 0) place = beyond % clip.Length;
        else IsOver = true;
        return !IsOver;
    }
}
