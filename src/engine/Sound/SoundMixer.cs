using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Mixes all playing sounds. The audio thread pulls samples with <see cref="Mix"/>. Without an output device, playback advances
/// with the clock instead, so that sounds also end in a headless game.
/// </summary>
public sealed class SoundMixer : IFrameService
{
    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    readonly float[] volumes = [.. Enum.GetValues<SoundGroup>().Select(_ => 1f)];
    float limiterGain = 1;
    double pendingFrames;

    public Phase Phase => Phase.Sound;

    /// <summary>True if an audio device calls <see cref="Mix"/>.</summary>
    public bool HasOutput { get; set; }

    /// <summary>Master volume.</summary>
    public float ListenerVolume { get; set; } = 1;

    public AudioListener? Listener { get; set; }

    public float GetVolume(SoundGroup group) => volumes[(int)group];

    public void SetVolume(SoundGroup group, float volume) => volumes[(int)group] = volume;

    public void RunFrame(World world)
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.SetGain(GainOf(voice.Source));
            if (HasOutput) return;
            pendingFrames += world.Time.RealDelta * AudioClip.Rate;
            var frames = (int)pendingFrames;
            pendingFrames -= frames;
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].Skip(frames))
                    voices.RemoveAt(i);
        }
    }

    /// <summary>Fills the buffer with the next interleaved stereo samples at <see cref="AudioClip.Rate"/>. Thread-safe.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].AddTo(stereo))
                    voices.RemoveAt(i);
        Limit(stereo);
    }

    internal Voice Play(AudioSource source, AudioClip clip)
    {
        var voice = new Voice(source, clip);
        voice.Begin(GainOf(source));
        lock (gate) voices.Add(voice);
        return voice;
    }

    (float Left, float Right) GainOf(AudioSource source)
    {
        var volume = source.Volume * GetVolume(source.Group) * ListenerVolume / short.MaxValue;
        if (source.MaxDistance == 0 || !source.IsAlive() || !Listener.IsAlive()) return (volume, volume);
        var offset = source.Transform.Position - Listener.Transform.Position;
        var attenuation = Math.Max(0, 1 - offset.Length() / source.MaxDistance);
        var pan = offset == Vector3.Zero ? 0 : Vector3.Dot(Vector3.Normalize(offset), Listener.Transform.Right) * 0.6f;
        return (volume * attenuation * attenuation * Math.Min(1, 1 - pan),
            volume * attenuation * attenuation * Math.Min(1, 1 + pan));
    }

    /// <summary>Peak limiter: lowers the gain at once when the mix would clip, and restores it slowly.</summary>
    void Limit(Span<float> stereo)
    {
        const float MaxPeak = 0.95f;
        var peak = 0f;
        foreach (var sample in stereo) peak = Math.Max(peak, Math.Abs(sample));
        var maxGain = peak > MaxPeak ? MaxPeak / peak : 1;
        var volume = Math.Min(limiterGain, maxGain);
        limiterGain = Math.Min(volume + 0.01f, maxGain);
        var step = (limiterGain - volume) / stereo.Length;
        for (var i = 0; i < stereo.Length; i++) stereo[i] *= volume += step;
    }
}
