using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Plays the game's sounds on ten sources that are used in turn, and its music.</summary>
public sealed class AudioMannager : SceneSingleton<AudioMannager>
{
    const int SoundSources = 10;

    readonly List<AudioSource> sounds = [];
    AudioSource music = null!;
    string wantedMusic = "";

    /// <summary>
    /// A little game (the roulette) is open: sounds of the main game are not started. The player state's
    /// <c>IsOpenLittleGame</c> sets it.
    /// </summary>
    public bool IsMainGameMute { get; set; }

    /// <summary>The volume of music, from 0 to 1.</summary>
    public static void SetMusicVolume(float val) => World.Current.Service<SoundMixer>().SetVolume(SoundGroup.Music, val);

    /// <summary>The volume of everything but music, from 0 to 1: music has a switch of its own.</summary>
    public static void SetSFXVolume(float val) => World.Current.Service<SoundMixer>().SetVolume(SoundGroup.Effects, val);

    public void ButtonClick() => PlaySound("ui_button_click", true);

    /// <param name="isMainGame">False for sounds that belong to a little game itself.</param>
    public void PlaySound(string audioName, bool isMainGame) =>
        _PlaySound(AssetManager.Instance.LoadAsset<AudioClip>(GameConfigs.GetAudioPath(audioName)), isMainGame);

    public void _PlaySound(AudioClip? clip, bool isMainGame)
    {
        if (clip != null && !(isMainGame && IsMainGameMute)) Play(Idle(), clip, loop: false);
    }

    /// <summary>Starts a clip that goes on until it is stopped by the same call with <paramref name="isPlay"/> off.</summary>
    public void PlayLoopSound(AudioClip? clip, bool isLoop, bool isPlay)
    {
        if (clip == null) return;
        if (isPlay)
        {
            if (!IsMainGameMute) Play(sounds.Find(source => source.Clip == clip) ?? Idle(), clip, isLoop);
        }
        else if (sounds.Find(source => source.IsPlaying && source.Clip == clip) is { } playing)
        {
            playing.Loop = false;
            playing.Stop();
        }
    }

    /// <summary>Plays the music of a map, over and over. The one that plays already goes on.</summary>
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

    AudioSource Idle() => sounds.Find(source => !source.IsPlaying) ?? sounds[0];

    static void Play(AudioSource source, AudioClip clip, bool loop)
    {
        (source.Clip, source.Loop) = (clip, loop);
        source.Play();
    }
}
