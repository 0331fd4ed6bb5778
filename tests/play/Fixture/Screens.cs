/*
 * Lets Session drive a game client in a window or on a silent host through the same calls. Session
 * creates a new screen at each start, over the folder that it keeps across restarts, and passes
 * simulated seconds to Frame. Both kinds of screen use a fixed seed and the session's clock, so
 * that a run can be repeated.
 */
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Game;

namespace Quarnel.Play;

/// <summary>A running game client, with or without a window.</summary>
interface IScreen : IDisposable
{
    GameClient Client { get; }

    void Frame(float seconds);

    void Draw();

    void SaveScreenshot(string path);
}

sealed class WindowScreen(string folder, GameOptions options, AssetLocations assets, TimeProvider clock) : IScreen
{
    readonly GameWindow window = new(folder, (int)options.Screen.X, (int)options.Screen.Y, seed: 1, assets, time: clock)
    {
        Quality = options.Quality,
    };

    public GameClient Client => window.Client;

    /// <summary>
    /// Unless the mode is Watch, frames after the first advance the world without involving the
    /// window.
    /// </summary>
    public void Frame(float seconds)
    {
        // The first frame goes through the window in any case, because it passes the size of the viewport to the game.
        if (options.Window == WindowMode.Watch || Client.World.Time.FrameCount == 0) window.Frame(seconds);
        else Client.World.Frame(seconds);
    }

    public void Draw() => window.Draw();

    public void SaveScreenshot(string path) => window.SaveScreenshot(path);

    public void Dispose() => window.Dispose();
}

sealed class SilentScreen : IScreen
{
    readonly SilentHost host;

    public SilentScreen(string folder, GameOptions options, AssetLocations assets, TimeProvider clock)
    {
        var settings = new SettingsStore(Path.Combine(folder, "settings.json"));
        host = new(folder) { ScreenSize = options.Screen, Clock = clock, Settings = settings };
        Client = new GameClient(host, seed: 1, assets);
    }

    public GameClient Client { get; }

    public void Frame(float seconds) => Client.World.Frame(seconds);

    public void Draw() => throw new PlayException("drawing needs --window");

    public void SaveScreenshot(string path) => throw new PlayException("a screenshot needs a window");

    public void Dispose()
    {
        // The client closes before the settings are saved, so a setting that it changes while
        // closing still reaches settings.json in the folder that Restart uses again.
        Client.Dispose();
        host.Settings.Save();
    }
}
