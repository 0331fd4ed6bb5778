using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>An HTTP request, with the local address on which it arrived.</summary>
sealed record PageRequest(string Path, NameValueCollection Query, IPAddress Host);

/// <summary>
/// A minimal web server for GET requests. Unlike <c>HttpListener</c>, it can pick a free port and needs no privileges on any
/// platform.
/// </summary>
sealed class WebPages : IDisposable
{
    const int MaxLineBytes = 8192;

    static readonly TimeSpan RequestTimeout = TimeSpan.FromSeconds(30);

    readonly AcceptLoop clients;
    readonly Func<PageRequest, Stream?> find;

    /// <param name="find">The content of a page, or null when there is none.</param>
    public WebPages(string address, int port, Func<PageRequest, Stream?> find, Action<string> log)
    {
        this.find = find;
        clients = new AcceptLoop(address, port, ServeAsync, log);
    }

    public int Port => clients.Port;

    public void Dispose() => clients.Dispose();

    async Task ServeAsync(TcpClient client)
    {
        try
        {
            var stream = client.GetStream();
            var host = ((IPEndPoint)client.Client.LocalEndPoint!).Address;
            var reader = new LineReader(stream, MaxLineBytes);
            while (await ReadRequestAsync(reader).ConfigureAwait(false) is { } request)
                await AnswerAsync(stream, request, host).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or FormatException or InvalidDataException)
        {
            // The client disconnected, or does not speak HTTP.
        }
    }

    /// <summary>Returns the request line and skips the headers.</summary>
    static async Task<string?> ReadRequestAsync(LineReader reader)
    {
        using var timeout = new CancellationTokenSource(RequestTimeout);
        var request = await reader.ReadLineAsync(timeout.Token).ConfigureAwait(false);
        while (await reader.ReadLineAsync(timeout.Token).ConfigureAwait(false) is { Length: > 1 }) { }
        return request;
    }

    async Task AnswerAsync(NetworkStream stream, string request, IPAddress host)
    {
        var isGet = request.Split(' ') is ["GET", _, _];
        await using var page = isGet ? Find(request.Split(' ')[1], host) : null;
        var status = page != null ? "200 OK" : isGet ? "404 Not Found" : "405 Method Not Allowed";
        var head = $"HTTP/1.1 {status}\r\nContent-Length: {page?.Length ?? 0}\r\n\r\n";
        await stream.WriteAsync(Encoding.ASCII.GetBytes(head)).ConfigureAwait(false);
        if (page != null) await page.CopyToAsync(stream).ConfigureAwait(false);
    }

    Stream? Find(string target, IPAddress host)
    {
        var address = new Uri(new Uri("http://server"), target);
        var query = HttpUtility.ParseQueryString(address.Query);
        return find(new PageRequest(Uri.UnescapeDataString(address.AbsolutePath), query, host));
    }
}
