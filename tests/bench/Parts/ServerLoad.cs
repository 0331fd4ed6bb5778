/*
 * Starts a game server on free ports with a temporary folder and loads it over real sockets.
 * Measure runs one AskUntil task per connection until a common deadline and merges their
 * latencies, from which Run prints rate, median and 99th percentile. Each task logs in, then
 * repeats a cycle of four requests and waits for each answer before it sends the next.
 */
using System.Diagnostics;
using System.Net;
using System.Net.Sockets;
using Quarnel.Rules;
using Quarnel.Rules.Generation;
using Quarnel.Server;

namespace Quarnel.Bench;

/// <summary>
/// Throughput and latency from one connection and from a hundred. Each connection sends the most common requests, one at a time.
/// </summary>
static class ServerLoad
{
    public static void Run(string[] args)
    {
        // The seconds also divide the number of requests below, so they must be above zero.
        var seconds = args.Length > 0 ? int.Parse(args[0]) : 5;
        var folder = Directory.CreateTempSubdirectory("quarnel-load-").FullName;
        var settings = new ServerSettings { Saves = Path.Join(folder, "players.db"), Files = folder }.OnFreePorts();
        using (var server = GameServer.Start(settings, GameTables.Load(GameTables.FindContent())))
        {
            // The result is dropped: this second only warms up the server and the client code.
            Measure(server.GameAddress, connections: 1, seconds: 1);
            foreach (var connections in new[] { 1, 100 })
            {
                var latencies = Measure(server.GameAddress, connections, seconds);
                Console.WriteLine(
                    $"{connections,3} connections: {latencies.Count / seconds,7} requests a second, "
                    + $"latency {latencies.Median():0.000} ms median, {latencies.Quantile(0.99):0.000} ms at 99 %");
            }
        }
        // Comes after the server's block, so that its files are closed before they are deleted.
        Directory.Delete(folder, recursive: true);
    }

    static List<double> Measure(string address, int connections, int seconds)
    {
        var end = Stopwatch.GetTimestamp() + seconds * Stopwatch.Frequency;
        // The array starts all tasks at once. A lazy query would start them only when walked, and
        // again on each walk.
        var clients = Enumerable.Range(0, connections).Select(client => Task.Run(() => AskUntil(address, client, end))).ToArray();
        Task.WaitAll(clients);
        return [.. clients.SelectMany(client => client.Result)];
    }

    static async Task<List<double>> AskUntil(string address, int client, long end)
    {
        using var socket = new TcpClient { NoDelay = true };
        await socket.ConnectAsync(IPEndPoint.Parse(address));
        var stream = socket.GetStream();
        var reader = new LineReader(stream, Framing.MaxFrameBytes);
        // The number gives each connection of a run its own player, such as load-test-client-007.
        await stream.WriteAsync(Framing.Request([SocketMessage.Net_login, $"load-test-client-{client:000}"]));
        var login = Message.Read<LoginReply>(await Frame());
        var areas = login.Maps[login.CurrentMap].Regions;

        var latencies = new List<double>();
        // The deadline is checked only between requests, so the last one may end a little after
        // it.
        for (var request = 0; Stopwatch.GetTimestamp() < end; request++)
        {
            var start = Stopwatch.GetTimestamp();
            // Kind and area both follow from the request number: with 6 areas, request 9 is of
            // kind 1 and takes the area at 3. The list must not be empty.
            var area = areas[request % areas.Count].Id.ToString();
            await stream.WriteAsync(Framing.Request((request % 4) switch
            {
                0 => [SocketMessage.Net_immediateIncome, area, "1", "0", "2"],
                1 => [SocketMessage.Net_GetOrderData, "1", $"{login.CurrentMap}"],
                2 => [SocketMessage.Net_JobMarket, area, "0"],
                _ => [SocketMessage.Net_TutorialStepRecord, "1", "1", "1"],
            }));
            // A heartbeat follows every request, so that requests without a reply can be timed too.
            await stream.WriteAsync(Framing.Request([SocketMessage.Net_heart]));
            // Skips whatever arrives before the heartbeat's answer, including the reply to the
            // request. The latency therefore spans both messages.
            while (Message.CodeOf((await Frame())[1]) != SocketMessage.Net_heart) { }
            latencies.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        }
        return latencies;

        // A null line means that the stream has ended; the exception then surfaces in the wait for
        // all clients.
        async Task<string[]> Frame() =>
            Framing.SplitFrame(await reader.ReadLineAsync() ?? throw new IOException("The server has closed the connection."));
    }
}
