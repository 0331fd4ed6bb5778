using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Where the game reads its assets from.</summary>
public enum AssetLoadMode
{
    /// <summary>The editable content folder.</summary>
    Editor,

    /// <summary>The packages shipped with the program.</summary>
    Package,

    /// <summary>The packages downloaded from the resource server.</summary>
    Bundle,
}

/// <summary>Builds asset paths from bare names for the current load mode.</summary>
public static class GameConfigs
{
    public static AssetLoadMode LoadMode
    {
        get => Current.Mode;
        set => Current.Mode = value;
    }

    public static AssetLocations Locations
    {
        get => Current.Locations;
        set => Current.Locations = value;
    }

    /// <summary>The map whose models and scenes the level paths refer to.</summary>
    public static string MapId
    {
        get => Current.MapId;
        set => Current.MapId = value;
    }

    public static string DownloadFolder => $"{World.Current.Host.DataFolder}/DownLoad/{ResourceFiles.Platform}";

    public static string AssetRoot => LoadMode switch
    {
        AssetLoadMode.Editor => Locations.ContentFolder,
        AssetLoadMode.Bundle => DownloadFolder,
        _ => Locations.Packages,
    };

    public static string GetUIPath(string name) => Build("/Prefabs/" + name, ".prefab");

    public static string GetAudioPath(string name) => Build("/Audios/" + name, ".mp3");

    public static string GetMaterialPath(string name) => Build("/materials/" + name, ".mat");

    public static string GetSpriteAtlasPath(string name) => Build("/Atlas/" + name, ".spriteatlas");

    public static string GetJsonPath(string name) => Build("/Json/" + name, ".json");

    public static string GetTextPath(string name) => Build("/Texts/" + name, ".txt");

    public static string GetTablesPath() => Build("/" + ExcelData.AssetName, ".asset");

    /// <summary>A template of the current map. The game does not use it.</summary>
    public static string GetLevelPrefabPath(string name) => Build($"/level{MapId}/{name}", ".prefab");

    /// <summary>A scene of the current map. The game does not use it.</summary>
    public static string GetScenePath(string name) => Build($"/level{MapId}/{name}", ".scene");

    public static string GetDllAssertBoundlePath(string name) => Build("/Dlls/" + name, "");

    static Settings Current => World.Current.Service<Settings>();

    static string Build(string path, string extension) =>
        AssetRoot + (LoadMode == AssetLoadMode.Editor ? path + extension : path.ToLowerInvariant());

    sealed class Settings
    {
        public AssetLoadMode Mode { get; set; } = AssetLoadMode.Package;

        public AssetLocations Locations { get; set; } = AssetLocations.Shipped;

        public string MapId { get; set; } = "1";
    }
}
