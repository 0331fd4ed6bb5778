using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Plays music, and sound effects on a pool of ten audio sources.</summary>
public sealed class AudioMannager : SceneSingleton<AudioMannager>
{
    const int SoundSources = 10;

    readonly List<AudioSource> sounds = [];
    readonly Dictionary<string, int> lastPlayedFrames = [];
    AudioSource music = null!;
    string wantedMusic = "";

    /// <summary>
    /// Suppresses new main-game sounds while the roulette is open. Set by the player state's <c>IsOpenLittleGame</c>.
    /// </summary>
    public bool IsMainGameMute { get; set; }

    /// <summary><param name="val">0 to 1.</param></summary>
    public static void SetMusicVolume(float val) => World.Current.Service<SoundMixer>().SetVolume(SoundGroup.Music, val);

    /// <summary>Sets the volume of everything except music, from 0 to 1.</summary>
    public static void SetSFXVolume(float val) => World.Current.Service<SoundMixer>().SetVolume(SoundGroup.Effects, val);

    public void ButtonClick() => PlaySound("ui_button_click", isMainGame: true);

    /// <summary>Plays a clip by name. Repeats within one frame are dropped, because they would only be louder.</summary>
    /// <param name="isMainGame">False for a mini-game's own sounds, which are never suppressed.</param>
    public void PlaySound(string audioName, bool isMainGame)
    {
        if (lastPlayedFrames.GetValueOrDefault(audioName, -1) == World.Time.FrameCount) return;
        if (isMainGame && IsMainGameMute) return;
        lastPlayedFrames[audioName] = World.Time.FrameCount;
        _PlaySound(AssetManager.Instance.LoadAsset<AudioClip>(GameConfigs.GetAudioPath(audioName)), isMainGame);
    }

    public void _PlaySound(AudioClip? clip, bool isMainGame)
    {
        if (clip != null && !(isMainGame && IsMainGameMute)) Play(FreeSource(), clip, loop: false);
    }

    /// <summary>Starts a clip, or stops it when <paramref name="isPlay"/> is false.</summary>
    public void PlayLoopSound(AudioClip? clip, bool isLoop, bool isPlay)
    {
        if (clip == null) return;
        if (isPlay)
        {
            if (!IsMainGameMute) Play(sounds.Find(source => source.Clip == clip) ?? FreeSource(), clip, isLoop);
        }
        else if (sounds.Find(source => source.IsPlaying && source.Clip == clip) is { } playing)
        {
            playing.Loop = false;
            playing.Stop();
        }
    }

    /// <summary>Loops a map's music. Does not restart it if it is already playing.</summary>
    public void PlayMusicID(string mapId)
    {
        var name = "music_" + mapId;
        if (wantedMusic == name) return;
        if (wantedMusic != "") AssetManager.Instance.UnloadBundle(GameConfigs.GetAudioPath(wantedMusic));
        wantedMusic = name;
        AssetManager.Instance.LoadAssetAsync<AudioClip>(GameConfigs.GetAudioPath(name), clip =>
        {
            if (wantedMusic != name) return;
            if (clip == null) music.Stop();
            else Play(music, clip, loop: true);
        });
    }

    protected override void Awake()
    {
        music = Object.Add<AudioSource>();
        music.Group = SoundGroup.Music;
        while (sounds.Count < SoundSources) sounds.Add(Object.Add<AudioSource>());
    }

    AudioSource FreeSource() => sounds.Find(source => !source.IsPlaying) ?? sounds[0];

    static void Play(AudioSource source, AudioClip clip, bool loop)
    {
        source.Clip = clip;
        source.Loop = loop;
        source.Play();
    }
}
