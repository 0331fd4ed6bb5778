/*
 * Gives the game its data folder, settings, clock, screen size and quit flag through one object.
 * GameWindow updates the screen size before each drawn frame, polls HasQuit in its loop and saves
 * the settings on disposal.
 */
using System.ComponentModel;
using System.Diagnostics;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop;

/// <summary>The platform services available to a game that runs in a desktop window.</summary>
/// <param name="time">With any clock other than the system clock, the game runs deterministically.</param>
sealed class DesktopHost(string dataFolder, TimeProvider time) : IHost
{
    public Vector2 ScreenSize { get; set; }

    public string DataFolder => dataFolder;

    public string AppVersion { get; } = typeof(DesktopHost).Assembly.GetName().Version!.ToString(2);

    public SettingsStore Settings { get; } = new(Path.Combine(dataFolder, "settings.json"));

    public DateTime UtcNow => time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Compares the provider itself, so a custom clock counts as simulated even if it tells the
    /// real time.
    /// </summary>
    public bool IsRealTime => time == TimeProvider.System;

    public bool HasQuit { get; private set; }

    public void OpenUrl(string url)
    {
        // The shell would also open files, programs and other schemes, so only absolute http and
        // https addresses get through.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var page) || page.Scheme is not ("http" or "https"))
        {
            Log.Error($"\"{url}\" is not a valid web address");
            return;
        }
        try
        {
            Process.Start(new ProcessStartInfo(page.AbsoluteUri) { UseShellExecute = true })?.Dispose();
        }
        catch (Win32Exception)
        {
            Log.Error($"No browser is available to open {page}");
        }
    }

    public void Call(string name, params ReadOnlySpan<string> arguments) =>
        World.Current.ServiceOrNull<IPlatform>()?.Call(name, arguments);

    /// <summary>
    /// Only sets a flag; the frame loop completes its current pass before it stops.
    /// </summary>
    public void Quit() => HasQuit = true;
}
