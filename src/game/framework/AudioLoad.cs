using Manager;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>The sounds that people make, from the table "ClipsInfos".</summary>
public sealed class AudioLoad : Singleton<AudioLoad>
{
    readonly List<PersonSound> sounds = [];

    public IReadOnlyList<PersonSound> Sounds => sounds;

    /// <summary>Reads the table anew and begins to load its clips.</summary>
    public void Init()
    {
        sounds.Clear();
        foreach (var row in ExcelDataHelper.Instance.GetTable("ClipsInfos")?.rowList ?? [])
        {
            var sound = new PersonSound(row.GetValue("age").ToInt(), row.GetValue("sex").ToInt(), row.GetValue("play_fun"));
            sounds.Add(sound);
            var path = GameConfigs.GetAudioPath(row.GetValue("audio_name"));
            AssetManager.Instance.LoadAssetAsync<AudioClip>(path, clip => sound.Clip = clip);
        }
    }
}

/// <summary>A sound of people of that age and sex.</summary>
/// <param name="When">What they do when it is heard.</param>
public sealed record PersonSound(int Age, int Sex, string When)
{
    /// <summary>Null until it has been loaded.</summary>
    public AudioClip? Clip { get; set; }
}
