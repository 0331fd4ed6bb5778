using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>
/// Finds out whether the second click of a double click sent a request, opened an ad or closed a window. It looks right after the
/// frame's clicks, before replies and timers have effects of their own.
/// </summary>
sealed class SecondClick : IFrameService
{
    string[]? request;
    Window[] windows = [];

    public Phase Phase => Phase.Input;

    /// <summary>What the click of the last frame did; null if it did none of that.</summary>
    public string? Effect { get; private set; }

    /// <summary>Called before the frame of the click.</summary>
    public void Expect()
    {
        request = SocketManager.instance.LastRequest;
        windows = [.. Windows.All];
    }

    public void RunFrame(World world) => Effect =
        SocketManager.instance.LastRequest is { } sent && sent != request ? $"sent {string.Join(' ', sent)}"
        : Array.Find(windows, window => !window.IsOpen) is { } closed ? $"closed {closed.GetType().Name}"
        : Windows.Find<AdDialog>() is { } ad && !windows.Contains(ad) ? "opened an ad"
        : null;
}
