namespace Quarnel.Engine;

/// <summary>What a volume of its own belongs to.</summary>
public enum SoundGroup
{
    Effects,
    Music,
}

/// <summary>Plays one clip at a time. It falls silent with its object.</summary>
public sealed class AudioSource : Component
{
    Voice? voice;

    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Whether the clip begins anew at its end.</summary>
    public bool Loop { get; set; }

    public SoundGroup Group { get; set; }

    /// <summary>How far from the <see cref="AudioListener"/> it is heard; 0 for a sound that is the same everywhere.</summary>
    public float Reach { get; set; }

    public bool IsPlaying => voice is { IsOver: false };

    /// <summary>Plays the clip from its start.</summary>
    public void Play()
    {
        Stop();
        if (Clip != null && IsWorking) voice = World.Service<SoundMixer>().Play(this, Clip);
    }

    public void Stop()
    {
        voice?.End();
        voice = null;
    }

    protected override void OnDisable() => Stop();
}

/// <summary>The place in the venue from which sounds with a reach are heard.</summary>
public sealed class AudioListener : Component
{
    protected override void OnEnable() => World.Service<SoundMixer>().Listener = this;
}
