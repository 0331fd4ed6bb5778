using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A sound that may be requested every frame, and starts again only after it has ended.</summary>
sealed class RepeatingSound(string name)
{
    double endsAt;

    public void Play()
    {
        var now = World.Current.Time.RealNow;
        if (now < endsAt) return;
        endsAt = now + (AssetManager.Instance.LoadAsset<AudioClip>(GameConfigs.GetAudioPath(name))?.Seconds ?? 0);
        Cues.PlayClip(name);
    }
}
