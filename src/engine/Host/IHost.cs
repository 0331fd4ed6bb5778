using System.Numerics;

namespace Quarnel.Engine;

/// <summary>What the program around a game offers it. The window is one; tests and tools bring their own.</summary>
public interface IHost
{
    /// <summary>Size of the picture in pixels.</summary>
    Vector2 ScreenSize { get; }

    /// <summary>Where the game may keep files between runs.</summary>
    string DataFolder { get; }

    string AppVersion { get; }

    /// <summary>The texts and numbers that outlive a run.</summary>
    SettingsStore Settings { get; }

    /// <summary>The wall clock. Without a window it moves only when the game does.</summary>
    DateTime Now { get; }

    /// <summary>
    /// Whether somebody sits in front of it. If not, the game waits for what happens beside it, so that its runs repeat exactly.
    /// </summary>
    bool IsRealTime { get; }

    /// <summary>Opens a page in the system's browser.</summary>
    void OpenUrl(string url);

    /// <summary>A named call out of the game; what it leads to comes back through <see cref="HostBridge.Receive"/>.</summary>
    void Call(string name, params ReadOnlySpan<string> arguments);

    void Quit();
}
