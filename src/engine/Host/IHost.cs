using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// The services that the surrounding program offers to a game. Implemented by the desktop window, tests and tools.
/// </summary>
public interface IHost
{
    /// <summary>Size of the drawable area in pixels.</summary>
    Vector2 ScreenSize { get; }

    /// <summary>Where the game may keep files between runs.</summary>
    string DataFolder { get; }

    string AppVersion { get; }

    /// <summary>Settings that persist between runs.</summary>
    SettingsStore Settings { get; }

    /// <summary>The system clock, which the player may set. Without a window it advances only with the game.</summary>
    DateTime UtcNow { get; }

    /// <summary>
    /// Whether the game runs against the real clock. If not, it blocks on background work, so that runs are deterministic.
    /// </summary>
    bool IsRealTime { get; }

    /// <summary>Opens a page in the system's browser.</summary>
    void OpenUrl(string url);

    /// <summary>Makes a named call to the host; any result comes back through <see cref="HostBridge.Receive"/>.</summary>
    void Call(string name, params ReadOnlySpan<string> arguments);

    void Quit();
}
