/*
 * Keeps the player's UI state as one JSON text in the device settings. The state is read once,
 * when the singleton is constructed; callers then change that one object in place and call a save
 * method, which writes the whole object again.
 */
using System.Text.Json;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Loads and saves the <see cref="PlayerSaveData"/>.</summary>
public sealed class UiDataManager : Singleton<UiDataManager>
{
    const string Key = nameof(PlayerSaveData);

    public static UiDataManager GetInstance() => Instance;

    public PlayerSaveData playerSaveData { get; } = Read();

    /// <summary>Call after every change.</summary>
    public void SaveDataToPlayerPrefs()
    {
        DeviceSettings.Set(Key, JsonSerializer.Serialize(playerSaveData));
        DeviceSettings.Save();
    }

    /// <inheritdoc cref="SaveDataToPlayerPrefs"/>
    public void SaveDataToSettingsStore() => SaveDataToPlayerPrefs();

    static PlayerSaveData Read()
    {
        if (!DeviceSettings.Has(Key)) return new PlayerSaveData();
        try
        {
            return JsonSerializer.Deserialize<PlayerSaveData>(DeviceSettings.GetText(Key)) ?? new PlayerSaveData();
        }
        catch (JsonException error)
        {
            // Only JSON that cannot be parsed or converted gets here; the stored text stays until
            // the next save overwrites it.
            LogUtil_qbt.LogError($"The saved UI state is unreadable and has been reset: {error.Message}");
            return new PlayerSaveData();
        }
    }
}
