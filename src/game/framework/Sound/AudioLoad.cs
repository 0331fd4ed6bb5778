using Manager;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Character sounds, from the table "ClipsInfos". The table is empty, and the game plays none.</summary>
public sealed class AudioLoad : Singleton<AudioLoad>
{
    readonly List<PersonSound> sounds = [];

    public IReadOnlyList<PersonSound> Sounds => sounds;

    /// <summary>Reloads the table and starts loading its clips.</summary>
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

/// <summary>A sound for characters of one age and sex.</summary>
/// <param name="Action">The action that plays it.</param>
public sealed record PersonSound(int Age, int Sex, string Action)
{
    /// <summary>Null until loaded.</summary>
    public AudioClip? Clip { get; set; }
}
