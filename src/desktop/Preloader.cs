using Quarnel.Asset;
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop;

/// <summary>Loads in the background what would otherwise delay the start or interrupt the first minutes of play.</summary>
public static class Preloader
{
    const string LastLevelKey = "LastLevel", FirstLevel = "Level1";

    /// <summary>The graphics library scans the system's fonts before it opens any font, including the game's own.</summary>
    public static void LoadSystemFonts() => Task.Run(() => SKFontManager.Default);

    /// <summary>The player's level is unknown until login, but it is almost always the one that was open last.</summary>
    public static void LoadLastLevel() =>
        AssetManager.Instance.FindAsync<Template>(World.Current.Host.Settings.GetText(LastLevelKey, FirstLevel), _ => { });

    /// <summary>Runs <see cref="Run"/> whenever a level has been loaded.</summary>
    public static void Attach() => MsgDispatcher.GetInstance().Fired += (message, _) =>
    {
        if (message != Msg.LoadingMapFinish) return;
        World.Current.Host.Settings.Set(LastLevelKey, World.Current.Scenes.Active.Name);
        Run();
    };

    /// <summary>Loads the assets of all windows, effects and people in the background.</summary>
    public static Task Run() => AssetManager.Instance.PreloadShared().ContinueWith(loading =>
    {
        if (loading.Exception is { } failure) LogUtil_qbt.LogError($"Preloading failed: {failure.InnerException}");

        // Nearly everything that loading allocates stays alive. Until it has reached the oldest generation, which takes two
        // collections, each of them pauses the game for a tenth of a second.
        GC.Collect(1);
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        Venue.AllocatorSettings.ReturnFreedMemory();
    });
}
