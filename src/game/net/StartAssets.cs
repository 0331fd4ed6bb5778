using Quarnel.Asset;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>What must be there before the first level begins; everything else loads with its user.</summary>
sealed class StartAssets
{
    readonly List<(string Text, bool IsThere)> parts = [];
    readonly DataManager maps = DataManager.Instance;

    /// <summary>Begins to load all of it in the background.</summary>
    public StartAssets()
    {
        var assets = AssetManager.Instance;
        assets.LoadBundleAsync(GameConfigs.GetTablesPath(), Expect<Package>("startTablesText"));
        assets.FindAsync("Inter", Expect<Font>("startFontText"));
        assets.LoadBundleAsync(GameConfigs.GetSpriteAtlasPath("l_uiatlas"), Expect<Package>("startPicturesText"));
        maps.InitConfiguration();
    }

    /// <summary>The name of the text for what is waited for, or null when all is there.</summary>
    public string? Missing =>
        parts.Find(part => !part.IsThere).Text ?? (maps.NowLoadCount < maps.AllLoadCount ? "startMapsText" : null);

    /// <summary>From 0 to 1.</summary>
    public float Progress => (float)(parts.Count(part => part.IsThere) + maps.NowLoadCount) / (parts.Count + maps.AllLoadCount);

    Action<T?> Expect<T>(string text)
    {
        var place = parts.Count;
        parts.Add((text, false));
        return _ => parts[place] = (text, true);
    }
}
