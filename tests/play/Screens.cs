/*
 * Lets a game be driven alike whether it draws to a window or runs on a silent host. Both kinds
 * start their client with seed 1 and the caller's clock, so time is in the caller's hands. Callers
 * advance the game through Frame and end it through Dispose.
 */
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Game;

namespace Quarnel.Play;

/// <summary>A running game, seen or not.</summary>
interface IScreen : IDisposable
{
    GameClient Client { get; }

    void Frame(float seconds);

    void SavePicture(string path);
}

sealed class WindowScreen(string folder, int width, int height, AssetLocations assets, TimeProvider clock) : IScreen
{
    readonly GameWindow window = new(folder, width, height, seed: 1, assets, time: clock);

    public GameClient Client => window.Client;

    public void Frame(float seconds) => window.Frame(seconds);

    public void SavePicture(string path) => window.SaveScreenshot(path);

    public void Dispose() => window.Dispose();
}

sealed class SilentScreen : IScreen
{
    readonly SilentHost host;

    public SilentScreen(string folder, int width, int height, AssetLocations assets, TimeProvider clock)
    {
        var settings = new SettingsStore(Path.Combine(folder, "settings.json"));
        host = new(folder) { ScreenSize = new(width, height), Clock = clock, Settings = settings };
        Client = new GameClient(host, seed: 1, assets);
    }

    public GameClient Client { get; }

    public void Frame(float seconds) => Client.World.Frame(seconds);

    /// <summary>
    /// Nothing is drawn here, so asking for a picture fails instead of passing without a file.
    /// </summary>
    public void SavePicture(string path) => throw new PlayException("pictures need --window");

    public void Dispose()
    {
        // The client closes first, so a setting that changes while it closes is still saved.
        Client.Dispose();
        host.Settings.Save();
    }
}
