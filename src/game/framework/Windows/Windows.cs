using Quarnel.Engine;

namespace Quarnel;

/// <summary>Opens and finds windows. A window's template is named after its class unless the caller names another.</summary>
public sealed class Windows : IFrameService
{
    readonly List<Window> windows = [];

    /// <summary>After the frame's server messages and request callbacks.</summary>
    Phase IFrameService.Phase => Phase.Motion;

    /// <summary>The open windows, oldest first.</summary>
    public static IEnumerable<Window> All => World.Current.Service<Windows>().windows.Where(window => window.IsOpen);

    /// <summary>The newest open window of this class, even if it is hidden, or null.</summary>
    public static T? Find<T>() where T : Window
    {
        var windows = World.Current.Service<Windows>().windows;
        for (var i = windows.Count - 1; i >= 0; i--)
            if (windows[i] is T { IsOpen: true } found)
                return found;
        return null;
    }

    /// <summary>Opens a window. Returns null if one of this class is already open or the template is missing.</summary>
    /// <param name="setUp">Passes arguments to the window, before its <c>OnOpen</c> and first <c>Refresh</c>.</param>
    /// <param name="parent">By default the HUD's window layer.</param>
    public static T? Open<T>(Action<T>? setUp = null, string? template = null, Transform? parent = null) where T : Window =>
        Find<T>() == null ? OpenAnother(setUp, template, parent) : null;

    /// <summary>Like <see cref="Open"/>, for the few windows of which several can be open at once.</summary>
    public static T? OpenAnother<T>(Action<T>? setUp = null, string? template = null, Transform? parent = null)
        where T : Window =>
        Begin(Templates.Create<T>(template, parent ?? ServiceUpManage.instance?.functionInterfaceTf), setUp);

    /// <summary>Like <see cref="Open"/>, for a window that has its own canvas and survives scene changes.</summary>
    public static T? OpenOnTop<T>(Action<T>? setUp = null, string? template = null) where T : Window
    {
        if (Find<T>() != null || Templates.Create<T>(template, parent: null) is not { } window) return null;
        World.Current.Scenes.Keep(window.Object);
        return Begin(window, setUp);
    }

    void IFrameService.RunFrame(World world)
    {
        windows.RemoveAll(static window => window.IsDestroyed);

        // The player state is already that of the next map.
        if (world.Scenes.IsChanging) return;
        for (var i = 0; i < windows.Count; i++) windows[i].RefreshIfNeeded();
    }

    internal void Add(Window window) => windows.Add(window);

    static T? Begin<T>(T? window, Action<T>? setUp) where T : Window
    {
        if (window == null) return null;
        setUp?.Invoke(window);
        window.Begin();
        return window;
    }
}
