using Quarnel.Asset;

namespace Quarnel.Desktop;

/// <summary>Does the work that would otherwise interrupt the first minutes of play while a level is still fading in.</summary>
public static class Preloader
{
    /// <summary>Runs <see cref="Run"/> whenever a level has been loaded.</summary>
    public static void Attach() => MsgDispatcher.GetInstance().Fired += (message, _) =>
    {
        if (message == Msg.LoadingMapFinish) Run();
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
