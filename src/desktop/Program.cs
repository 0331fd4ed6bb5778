using System.Diagnostics;
using System.Runtime.InteropServices;
using Quarnel;
using Quarnel.Desktop;
using Quarnel.Engine;
using Quarnel.Pack;

var home = Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.Create);
var data = Path.Combine(home, "Quarnel");
var settings = ClientSettings.Read(Path.Combine(AppContext.BaseDirectory, "client.json"));
var assets = AllContent.Prepare(edit: args.Contains("--edit"));

// The server starts while the window opens.
var starting = settings.HasServer ? null : Task.Run(() => OwnServer.Start(data, assets));
using var window = new GameWindow(data, 540, 960, assets: assets);
window.Quality = args.SkipWhile(argument => argument != "--quality").Skip(1).FirstOrDefault();
using var server = starting?.GetAwaiter().GetResult();
MsgDispatcher.GetInstance().Fired += TellStart;
window.Client.Start(server == null ? settings : settings with { Server = server.GameAddress });

// Whoever stops the program from outside wants to find his hotel again, too.
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
window.Run();

static void TellStart(string message, object[] _)
{
    if (message != "Msg_LoadingMapFinish") return;
    MsgDispatcher.GetInstance().Fired -= TellStart;
    Log.Info($"The level stands {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalSeconds:0.0} s after the start");
}

void Close(PosixSignalContext signal)
{
    signal.Cancel = true;
    window.Client.World.Host.Quit();
}
