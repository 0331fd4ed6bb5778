using System.Diagnostics;
using System.Runtime.InteropServices;
using Quarnel;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Server;

using var data = DataFolder.Open(DataFolder.DefaultPath, out var problem);
if (data == null) return problem.Report();
var settings = ClientSettings.Read(Path.Combine(AppContext.BaseDirectory, "client.json"));
var assets = AllContent.Prepare(edit: args.Contains("--edit"));

// Start the server in parallel with opening the window.
var starting = settings.HasServer ? null : Task.Run(() => OwnServer.Start(data.FullName, assets));
using var window = new GameWindow(data.FullName, assets);
window.Quality = args.SkipWhile(argument => argument != "--quality").Skip(1).FirstOrDefault();
MsgDispatcher.GetInstance().Fired += LogStartTime;
using var server = StartClient(out var saveError);
if (saveError != null) return StartupProblem.CannotOpenSave(saveError).Report();

// Shut down cleanly on a signal too, so that the game is saved.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
window.Run();
return 0;

GameServer? StartClient(out string? error)
{
    error = null;
    try
    {
        if (starting == null) window.Client.Start(settings);
        else OwnServer.StartClient(starting.GetAwaiter().GetResult(), window.Client, settings);
    }
    catch (IOException failure)
    {
        error = failure.Message;
    }
    return starting is { IsCompletedSuccessfully: true } ? starting.Result : null;
}

static void LogStartTime(string message, object[] _)
{
    if (message != "Msg_LoadingMapFinish") return;
    MsgDispatcher.GetInstance().Fired -= LogStartTime;
    Log.Info($"Level ready {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.0} s after launch");
}

void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    window.Client.World.Host.Quit();
}
