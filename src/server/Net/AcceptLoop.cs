/*
 * Opens a port in the constructor and accepts clients in the background until Dispose cancels the
 * loop. RunAsync starts a ServeAsync task for each client without waiting for it, and ClientSlots
 * limits the clients around both steps. Failures to accept are logged in RunAsync and those of one
 * client in ServeAsync, so neither ends the loop.
 */
using System.Net;
using System.Net.Sockets;

namespace Quarnel.Server;

/// <summary>Accepts clients on a port until disposed. Survives failures such as running out of file handles.</summary>
sealed class AcceptLoop : IDisposable
{
    static readonly TimeSpan RetryDelay = TimeSpan.FromMilliseconds(100);

    readonly TcpListener listener;
    readonly CancellationTokenSource stopping = new();

    public AcceptLoop(string address, int port, Func<TcpClient, Task> serve, Action<string> log)
    {
        listener = new TcpListener(IPAddress.Parse(address), port);
        try
        {
            listener.Start();
        }
        catch (SocketException error)
        {
            throw new SocketException(error.ErrorCode, $"Port {port} on {address} cannot be opened: {error.Message}.");
        }
        // Read back after the start, because for port 0 the system picks a free one.
        Port = ((IPEndPoint)listener.LocalEndpoint).Port;
        _ = RunAsync(
            stop => ClientSlots.AcceptAsync(listener, stop),
            client => ClientSlots.ServeAsync(client, serve),
            text => log($"Port {Port}: {text}"),
            stopping.Token);
    }

    public int Port { get; }

    public void Dispose()
    {
        // Cancelled before the listener stops, so that a failing accept finds the stop requested
        // and ends the loop without a log entry.
        stopping.Cancel();
        listener.Stop();
    }

    internal static async Task RunAsync(
        Func<CancellationToken, ValueTask<TcpClient>> accept,
        Func<TcpClient, Task> serve,
        Action<string> log,
        CancellationToken stop)
    {
        var isFailing = false;
        while (!stop.IsCancellationRequested)
        {
            try
            {
                _ = ServeAsync(await accept(stop).ConfigureAwait(false), serve, log);
                isFailing = false;
            }
            catch (Exception error)
            {
                if (stop.IsCancellationRequested) return;
                // Logs only the first of several failures in a row; an accepted client resets
                // this.
                if (!isFailing) log($"Cannot accept clients; retrying. {error.Message}");
                isFailing = true;
                // A stop during the delay does not throw here; the loop condition then ends the
                // loop.
                await Task.Delay(RetryDelay, stop).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing);
            }
        }
    }

    static async Task ServeAsync(TcpClient client, Func<TcpClient, Task> serve, Action<string> log)
    {
        using var _ = client;
        try
        {
            await serve(client).ConfigureAwait(false);
        }
        catch (Exception error)
        {
            log($"Serving a client failed: {error}");
        }
    }
}
