namespace Quarnel.Engine;

/// <summary>A category of sounds with its own volume setting.</summary>
public enum SoundGroup
{
    Effects,
    Music,
}

/// <summary>Plays one clip at a time. Playback stops when the component is disabled.</summary>
public sealed class AudioSource : Component
{
    Voice? voice;

    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1;

    public bool Loop { get; set; }

    public SoundGroup Group { get; set; }

    /// <summary>
    /// Distance from the <see cref="AudioListener"/> at which the sound becomes inaudible; 0 for a non-positional sound.
    /// </summary>
    public float MaxDistance { get; set; }

    public bool IsPlaying => voice is { IsFinished: false };

    /// <summary>Restarts the clip from the beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && IsActiveAndEnabled) voice = World.Service<SoundMixer>().Play(this, Clip);
    }

    public void Stop()
    {
        voice?.End();
        voice = null;
    }

    protected override void OnDisable() => Stop();
}

/// <summary>The position from which positional sounds are heard.</summary>
public sealed class AudioListener : Component
{
    protected override void OnEnable() => World.Service<SoundMixer>().Listener = this;
}
