using System.Runtime.InteropServices;
using Quarnel.Rules;
using Quarnel.Rules.Generation;
using Quarnel.Server;

// Runs the server standalone: dotnet run --project src/server [settings.json]
var settings = args.Length > 0 ? ServerSettings.Read(args[0]) : new ServerSettings();
using var server = GameServer.Start(settings, ReadTables(settings.Tables), log: Console.WriteLine);
Console.WriteLine($"game {server.GameAddress}  sign-in {server.SignInUrl}  files {server.ResourceUrl}");

var end = new ManualResetEventSlim();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
end.Wait();
server.Dispose();
return server.HasLostProgress ? 1 : 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.Set();
}

static ExcelData ReadTables(string path)
{
    if (path.Length == 0) return GameTables.Load(GameTables.FindContent());
    using var file = File.OpenRead(path);
    return ExcelData.Read(file);
}
