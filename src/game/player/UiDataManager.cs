using System.Text.Json;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Loads and saves the <see cref="PlayerSaveData"/>.</summary>
public sealed class UiDataManager : Singleton<UiDataManager>
{
    const string Key = nameof(PlayerSaveData);

    static SettingsStore Settings => World.Current.Host.Settings;

    public static UiDataManager GetInstance() => Instance;

    public PlayerSaveData playerSaveData { get; } = Read();

    /// <summary>Call after every change.</summary>
    public void SaveDataToPlayerPrefs()
    {
        Settings.Set(Key, JsonSerializer.Serialize(playerSaveData));
        Settings.Save();
    }

    /// <inheritdoc cref="SaveDataToPlayerPrefs"/>
    public void SaveDataToSettingsStore() => SaveDataToPlayerPrefs();

    static PlayerSaveData Read()
    {
        if (!Settings.Has(Key)) return new PlayerSaveData();
        try
        {
            return JsonSerializer.Deserialize<PlayerSaveData>(Settings.GetText(Key)) ?? new PlayerSaveData();
        }
        catch (JsonException error)
        {
            LogUtil_qbt.LogError($"The saved UI state is unreadable and has been reset: {error.Message}");
            return new PlayerSaveData();
        }
    }
}
