/*
 * Starts the game, or only its help text or layout editor, and turns any StartupException into a
 * message and an exit code. Play locks the data folder and checks the packages. It then opens the
 * window while a server may be starting on another thread, connects the client and stays in
 * window.Run until the game closes. Handlers on FrameShown and Fired do the work that has to wait
 * for a loaded level or a shown frame.
 */
using System.Diagnostics;
using Quarnel;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Server;

if (args.Contains("--help"))
{
    Console.WriteLine("""
        --data FOLDER     saves the game in this folder
        --quality NAME    fixes the picture quality: plain, light, good or full
        --edit            shows changes to the content folder while the game runs
        --layout MAP      opens the layout editor for a map, such as 1
        """);
    return 0;
}
if (OperatingSystem.IsWindows()) WindowsCalls.ReleaseOwnConsole();
try
{
    Play(args);
    return 0;
}
catch (StartupException problem)
{
    return problem.Report();
}

static void Play(string[] args)
{
    var folder = Option(args, "--data") ?? DataFolder.DefaultPath;
    // Held until Play returns. Disposal runs in reverse order, so the server and the window are
    // gone before the folder is unlocked.
    using var folderLock = DataFolder.Lock(folder);
    Precompiler.ReplayLastStart(folder);
    Preloader.LoadSystemFonts();
    var settings = ReadSettings();
    var assets = AllContent.Prepare(edit: args.Contains("--edit"));
    var packages = new ShippedPackages(assets.Packages);
    if (assets.ContentFolder == "")
    {
        packages.RequireAll();
        // Must come before the window and the server receive assets. ReportDamage only records the
        // problem, because loading can happen on any thread; RequireIntact throws it at a shown
        // frame, where the catch above can report it.
        assets = assets with { Repair = packages.ReportDamage };
    }

    if (Option(args, "--layout") is { } mapId)
    {
        EditLayout(new GameWindow(folder, assets, isWide: true), mapId);
        return;
    }

    // Start the server in parallel with opening the window.
    var starting = settings.HasServer ? null : Task.Run(() =>
        OwnServer.Start(folder, assets, settings.Tester || settings.DebugMod));
    using var signals = new ShutdownSignals();
    using var window = new GameWindow(folder, assets);
    window.Quality = Option(args, "--quality");
    if (settings.Resources == "") Preloader.LoadLastLevel();
    // Waits for the server. GetResult rethrows the task's own exception, not an
    // AggregateException, so a StartupException still reaches the catch.
    using var server = starting?.GetAwaiter().GetResult();
    Preloader.Attach();
    // Subscribed before the client starts, so that the end of loading cannot be missed.
    MsgDispatcher.GetInstance().Fired += FinishStart;
    if (server == null) window.Client.Start(settings);
    else OwnServer.StartClient(server, window.Client, settings);
    signals.Listen(end: window.Client.World.Host.Quit);
    window.FrameShown += packages.RequireIntact;
    // Without an own server there is nothing to save here, which counts as success.
    window.Run(onCloseRequested: () => SaveDialogs.SaveAndQuit(() => server?.TrySave() ?? true));
    window.Client.FinishRequests();

    void FinishStart(string message, object[] _)
    {
        if (message != Msg.LoadingMapFinish) return;
        MsgDispatcher.GetInstance().Fired -= FinishStart;
        Precompiler.ReplayFirstFrames();
        window.FrameShown += LogStartTime;
    }

    void LogStartTime()
    {
        // Tries again at each frame until the level is uncovered, then unsubscribes, so the time
        // is logged once.
        if (window.Client.World.Service<DrawList>().IsCovered) return;
        window.FrameShown -= LogStartTime;
        Log.Info($"Level ready {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.0} s after launch");
    }
}

static ClientSettings ReadSettings()
{
    try
    {
        return ClientSettings.Read(Path.Combine(AppContext.BaseDirectory, "client.json"));
    }
    catch (InvalidDataException error)
    {
        throw StartupException.WrongSettings(error);
    }
}

static void EditLayout(GameWindow window, string mapId)
{
    using (window)
    {
        ControlllManager.Open(mapId);
        window.Run(onCloseRequested: window.Client.World.Host.Quit);
    }
}

// Returns the argument after the first match, or null if the name is absent or last.
static string? Option(string[] args, string name) => args.SkipWhile(argument => argument != name).Skip(1).FirstOrDefault();
