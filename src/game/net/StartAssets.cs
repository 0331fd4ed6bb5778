using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The assets that must be loaded before the first level. All others load on demand.</summary>
sealed class StartAssets
{
    readonly List<(string Text, bool IsLoaded)> parts = [];
    readonly DataManager maps = DataManager.Instance;

    /// <summary>Starts loading them in the background.</summary>
    public StartAssets()
    {
        var assets = AssetManager.Instance;
        assets.LoadBundleAsync(GameConfigs.GetTablesPath(), Expect<Package>("startTablesText"));
        assets.FindAsync("Inter", Expect<Font>("startFontText"));
        assets.LoadBundleAsync(GameConfigs.GetSpriteAtlasPath("l_uiatlas"), Expect<Package>("startPicturesText"));
        maps.InitConfiguration();
    }

    /// <summary>The UI text key of the first pending step, or null when everything is loaded.</summary>
    public string? Missing =>
        parts.Find(part => !part.IsLoaded).Text ?? (maps.NowLoadCount < maps.AllLoadCount ? "startMapsText" : null);

    /// <summary>From 0 to 1.</summary>
    public float Progress => (float)(parts.Count(part => part.IsLoaded) + maps.NowLoadCount) / (parts.Count + maps.AllLoadCount);

    Action<T?> Expect<T>(string text)
    {
        var index = parts.Count;
        parts.Add((text, false));
        return _ => parts[index] = (text, true);
    }
}
