/*
 * Keeps host state in plain properties and records URLs, calls and the quit request for later
 * inspection instead of acting on them. Named calls are also forwarded to the world's platform
 * service if there is one.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A host without a screen, for tests, tools and scripted games.</summary>
public sealed class SilentHost(string? dataFolder = null) : IHost
{
    public Vector2 ScreenSize { get; set; } = new(1080, 1920);

    public string DataFolder { get; } = dataFolder ?? Path.Combine(Path.GetTempPath(), "quarnel");

    public string AppVersion { get; set; } = "1.0";

    /// <summary>
    /// Has no path by default, so settings vanish with the host.
    /// </summary>
    public SettingsStore Settings { get; init; } = new();

    /// <summary>The source of <see cref="UtcNow"/>; without one, the time is constant.</summary>
    public TimeProvider? Clock { get; init; }

    public DateTime UtcNow
    {
        // The clock wins: an assigned time shows only while there is none.
        get => Clock?.GetUtcNow().UtcDateTime ?? field;
        set;
    } = new(2026, 6, 1, 12, 0, 0);

    public bool IsRealTime { get; init; }

    public List<string> OpenedUrls { get; } = [];

    public List<(string Name, string[] Arguments)> Calls { get; } = [];

    public bool HasQuit { get; private set; }

    public void OpenUrl(string url) => OpenedUrls.Add(url);

    public void Call(string name, params ReadOnlySpan<string> arguments)
    {
        // A span cannot be kept in a list, hence the array.
        Calls.Add((name, arguments.ToArray()));
        World.Current.ServiceOrNull<IPlatform>()?.Call(name, arguments);
    }

    public void Quit() => HasQuit = true;
}
