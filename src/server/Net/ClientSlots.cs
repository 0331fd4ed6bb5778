using System.Net.Sockets;
using System.Runtime.InteropServices;

namespace Quarnel.Server;

/// <summary>
/// Limits the number of clients on all ports together, so that half of the file handles stay free for files. The runtime aborts
/// the process when it cannot open one. Further clients wait until another disconnects.
/// </summary>
static partial class ClientSlots
{
    static readonly SemaphoreSlim free = new(Math.Max(1, (int)Math.Min(MaxFileHandles(), int.MaxValue) / 2));

    public static async ValueTask<TcpClient> AcceptAsync(TcpListener listener, CancellationToken stop)
    {
        await free.WaitAsync(stop).ConfigureAwait(false);
        try
        {
            return await listener.AcceptTcpClientAsync(stop).ConfigureAwait(false);
        }
        catch
        {
            free.Release();
            throw;
        }
    }

    /// <summary>Serves a client from <see cref="AcceptAsync"/> and frees its slot.</summary>
    public static async Task ServeAsync(TcpClient client, Func<TcpClient, Task> serve)
    {
        try
        {
            await serve(client).ConfigureAwait(false);
        }
        finally
        {
            client.Close();
            free.Release();
        }
    }

    static unsafe ulong MaxFileHandles()
    {
        var limits = stackalloc ulong[2];
        var resource = OperatingSystem.IsMacOS() ? 8 : 7;
        return !OperatingSystem.IsWindows() && getrlimit(resource, limits) == 0 ? limits[0] : int.MaxValue;
    }

    [LibraryImport("libc")]
    private static unsafe partial int getrlimit(int resource, ulong* limits);
}
