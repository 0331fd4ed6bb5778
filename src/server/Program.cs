/*
 * Starts the server with default settings or those of the given file, then blocks until a shutdown
 * signal arrives. The exit code is 1 for wrong arguments, a failed start or lost progress, and
 * otherwise 0.
 */
using System.Net.Sockets;
using Quarnel.Rules;
using Quarnel.Rules.Generation;
using Quarnel.Server;

// Runs the server standalone.
if (args.Length > 1 || args is [['-', ..]])
{
    Console.WriteLine("usage: Quarnel.Server [settings.json]");
    return args is ["--help"] ? 0 : 1;
}
try
{
    return Run(args is [var file] ? ServerSettings.Read(file) : new ServerSettings());
}
catch (Exception error) when (error
    is IOException or InvalidDataException or FormatException or UnauthorizedAccessException or SocketException)
{
    Console.Error.WriteLine($"The server cannot start. {error.Message}");
    return 1;
}

static int Run(ServerSettings settings)
{
    using var server = GameServer.Start(settings, ReadTables(settings.Tables), log: Console.WriteLine);
    Console.WriteLine($"game {server.GameAddress}  sign-in {server.SignInUrl}  files {server.ResourceUrl}");

    var end = new ManualResetEventSlim();
    using var signals = new ShutdownSignals();
    signals.Listen(end.Set);
    end.Wait();
    // Disposed explicitly because the using would act only after the return value was computed,
    // too early to see progress lost during shutdown.
    server.Dispose();
    return server.HasLostProgress ? 1 : 0;
}

// An empty folder setting selects the tables found by GameTables.
static ExcelData ReadTables(string folder) =>
    folder == "" ? GameTables.Load(GameTables.FindContent()) : ExcelData.ReadFolder(folder);
