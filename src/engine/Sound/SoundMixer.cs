using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Adds up all that is to be heard. The program fetches the sum with <see cref="Mix"/>, on a thread of its own; as long as
/// nobody does, sounds run on by the clock, so that they end in a game without ears as well.
/// </summary>
public sealed class SoundMixer : IFrameWork
{
    readonly Lock gate = new();
    readonly List<Voice> voices = [];
    readonly float[] volumes = [.. Enum.GetValues<SoundGroup>().Select(_ => 1f)];
    float tamed = 1;
    double unheard;

    public Phase Phase => Phase.Sound;

    /// <summary>Whether the program has a sound device and fetches the sum.</summary>
    public bool HasOutput { get; set; }

    /// <summary>The volume of everything together.</summary>
    public float ListenerVolume { get; set; } = 1;

    public AudioListener? Listener { get; set; }

    public float GetVolume(SoundGroup group) => volumes[(int)group];

    public void SetVolume(SoundGroup group, float volume) => volumes[(int)group] = volume;

    public void RunFrame(World world)
    {
        lock (gate)
        {
            foreach (var voice in voices) voice.SetLoudness(LoudnessOf(voice.Source));
            if (HasOutput) return;
            unheard += world.Time.RealDelta * AudioClip.Rate;
            var frames = (int)unheard;
            unheard -= frames;
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].Skip(frames))
                    voices.RemoveAt(i);
        }
    }

    /// <summary>Fills in the next samples, left and right in turn, at <see cref="AudioClip.Rate"/>. Any thread may ask.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
            for (var i = voices.Count - 1; i >= 0; i--)
                if (!voices[i].AddTo(stereo))
                    voices.RemoveAt(i);
        Tame(stereo);
    }

    internal Voice Play(AudioSource source, AudioClip clip)
    {
        var voice = new Voice(source, clip);
        voice.Begin(LoudnessOf(source));
        lock (gate) voices.Add(voice);
        return voice;
    }

    (float Left, float Right) LoudnessOf(AudioSource source)
    {
        var volume = source.Volume * GetVolume(source.Group) * ListenerVolume / short.MaxValue;
        if (source.Reach == 0 || !source.IsAlive() || !Listener.IsAlive()) return (volume, volume);
        var way = source.Transform.Position - Listener.Transform.Position;
        var near = Math.Max(0, 1 - way.Length() / source.Reach);
        var side = way == Vector3.Zero ? 0 : Vector3.Dot(Vector3.Normalize(way), Listener.Transform.Right) * 0.6f;
        return (volume * near * near * Math.Min(1, 1 - side), volume * near * near * Math.Min(1, 1 + side));
    }

    /// <summary>Turns everything down together while the sum is too loud for the device, and slowly up again.</summary>
    void Tame(Span<float> stereo)
    {
        const float Loudest = 0.95f;
        var peak = 0f;
        foreach (var sample in stereo) peak = Math.Max(peak, Math.Abs(sample));
        var most = peak > Loudest ? Loudest / peak : 1;
        var volume = Math.Min(tamed, most);
        tamed = Math.Min(volume + 0.01f, most);
        var step = (tamed - volume) / stereo.Length;
        for (var i = 0; i < stereo.Length; i++) stereo[i] *= volume += step;
    }
}
