global using static Quarnel.GameContext;

using Manager;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Short names for what nearly every class of the game reads. They are imported into the whole project.</summary>
public static class GameContext
{
    public static GlobalDataManater Player => GlobalDataManater.Instance;

    /// <summary>The player's state on the current map.</summary>
    public static MapData Map => Player.GetCurMapData();

    /// <summary>Only valid while a level is open; otherwise check <see cref="ServiceUpManage.instance"/> for null.</summary>
    public static ServiceUpManage Hud => ServiceUpManage.instance!;

    public static ExcelData Tables => ExcelDataHelper.Instance.Data;

    /// <summary>The flags on this device. Call <see cref="UiDataManager.SaveDataToPlayerPrefs"/> after a change.</summary>
    public static PlayerSaveData Saved => UiDataManager.Instance.playerSaveData;

    /// <summary>The values that this device keeps between runs.</summary>
    public static SettingsStore DeviceSettings => World.Current.Host.Settings;

    /// <summary>The sprite of the current map's own currency.</summary>
    public static string CashIcon => Player.IsAnimalMap ? "zoo_hearts" : "cash";

    public static Sprite? FindSprite(string name) => AssetManager.Instance.Find<Sprite>(name);

    public static Skin? FindSkin(string name) => AssetManager.Instance.Find<Skin>(name);

    /// <summary>The displayed name of a map, area, facility or material.</summary>
    public static string NameOf(string key) => LocalizationManager.GetExcelValue(LocalizationManager.Names, "name", key);

    public static string DescriptionOf(string key) =>
        LocalizationManager.GetExcelValue(LocalizationManager.Names, "name", key, "desc_");
}
