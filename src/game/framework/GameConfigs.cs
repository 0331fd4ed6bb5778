using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Where the game reads its assets from.</summary>
public enum AssetLoadMode
{
    /// <summary>The content folder as people edit it.</summary>
    Editor,

    /// <summary>The packages that came with the program.</summary>
    Package,

    /// <summary>The packages that were downloaded from the resource server.</summary>
    Bundle,
}

/// <summary>Builds the paths of assets from their bare names, as the load mode wants them.</summary>
public static class GameConfigs
{
    public static AssetLoadMode LoadMode
    {
        get => Now.Mode;
        set => Now.Mode = value;
    }

    public static AssetPlaces Places
    {
        get => Now.Places;
        set => Now.Places = value;
    }

    /// <summary>The map whose models and scenes are asked for.</summary>
    public static string MapId
    {
        get => Now.MapId;
        set => Now.MapId = value;
    }

    /// <summary>Where downloaded packages are kept.</summary>
    public static string DownloadFolder => $"{World.Current.Host.DataFolder}/DownLoad/{ResourceFiles.Platform}";

    public static string AssetRoot => LoadMode switch
    {
        AssetLoadMode.Editor => Places.ContentFolder,
        AssetLoadMode.Bundle => DownloadFolder,
        _ => Places.Packages,
    };

    public static string GetUIPath(string name) => Build("/Prefabs/" + name, ".prefab");

    public static string GetAudioPath(string name) => Build("/Audios/" + name, ".mp3");

    public static string GetMaterialPath(string name) => Build("/materials/" + name, ".mat");

    public static string GetSpriteAtlasPath(string name) => Build("/Atlas/" + name, ".spriteatlas");

    public static string GetJsonPath(string name) => Build("/Json/" + name, ".json");

    public static string GetTextPath(string name) => Build("/Texts/" + name, ".txt");

    /// <summary>The configuration tables.</summary>
    public static string GetTablesPath() => Build("/" + ExcelData.AssetName, ".asset");

    /// <summary>A template of the current map.</summary>
    public static string GetLevelPrefabPath(string name) => Build($"/level{MapId}/{name}", ".prefab");

    /// <summary>A scene of the current map.</summary>
    public static string GetScenePath(string name) => Build($"/level{MapId}/{name}", ".scene");

    public static string GetDllAssertBoundlePath(string name) => Build("/Dlls/" + name, "");

    static Settings Now => World.Current.Service<Settings>();

    static string Build(string path, string ending) =>
        AssetRoot + (LoadMode == AssetLoadMode.Editor ? path + ending : path.ToLowerInvariant());

    sealed class Settings
    {
        public AssetLoadMode Mode { get; set; } = AssetLoadMode.Package;

        public AssetPlaces Places { get; set; } = AssetPlaces.OfProgram;

        public string MapId { get; set; } = "1";
    }
}
