using System.Collections.Specialized;
using System.Net;
using System.Net.Sockets;
using System.Text;
using System.Web;
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What somebody asks the web server for, and the address at which they reached it.</summary>
sealed record PageRequest(string Path, NameValueCollection Query, IPAddress Host);

/// <summary>
/// A web server that answers GET requests and nothing else. Unlike the one that comes with .NET it finds a free port and
/// asks for no rights on any system.
/// </summary>
sealed class WebPages : IDisposable
{
    const int LongestLine = 8192;

    static readonly TimeSpan Patience = TimeSpan.FromSeconds(30);

    readonly TcpListener listener;
    readonly Func<PageRequest, Stream?> find;

    /// <param name="find">The content of a page, or null when there is none.</param>
    public WebPages(string address, int port, Func<PageRequest, Stream?> find)
    {
        this.find = find;
        listener = new TcpListener(IPAddress.Parse(address), port);
        listener.Start();
        _ = AcceptAsync();
    }

    public int Port => ((IPEndPoint)listener.LocalEndpoint).Port;

    public void Dispose() => listener.Stop();

    async Task AcceptAsync()
    {
        try
        {
            while (true) _ = ServeAsync(await listener.AcceptTcpClientAsync().ConfigureAwait(false));
        }
        catch (Exception error) when (error is SocketException or ObjectDisposedException)
        {
            // The listener was stopped.
        }
    }

    async Task ServeAsync(TcpClient client)
    {
        using var _ = client;
        try
        {
            var stream = client.GetStream();
            var host = ((IPEndPoint)client.Client.LocalEndPoint!).Address;
            var reader = new LineReader(stream, LongestLine);
            while (await ReadRequestAsync(reader).ConfigureAwait(false) is { } request)
                await AnswerAsync(stream, request, host).ConfigureAwait(false);
        }
        catch (Exception e) when (e is IOException or OperationCanceledException or FormatException or InvalidDataException)
        {
            // The client has gone, or speaks something else.
        }
    }

    /// <summary>The first line of a request. The others say nothing that matters here.</summary>
    static async Task<string?> ReadRequestAsync(LineReader reader)
    {
        using var patience = new CancellationTokenSource(Patience);
        var request = await reader.ReadLineAsync(patience.Token).ConfigureAwait(false);
        while (await reader.ReadLineAsync(patience.Token).ConfigureAwait(false) is { Length: > 1 }) { }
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
