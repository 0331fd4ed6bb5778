using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Quarnel.Server;

/// <summary>A small web server for GET requests on a port of its own.</summary>
sealed class WebPages : IDisposable
{
    const int Attempts = 20;

    readonly HttpListener listener;
    readonly Func<HttpListenerRequest, HttpListenerResponse, Task> answer;

    public WebPages(string address, int port, Func<HttpListenerRequest, HttpListenerResponse, Task> answer)
    {
        this.answer = answer;
        (listener, Port) = port > 0 ? (Listen(address, port), port) : ListenOnFreePort(address);
        _ = ServeAsync();
    }

    public int Port { get; }

    public void Dispose() => listener.Close();

    static HttpListener Listen(string address, int port)
    {
        var listener = new HttpListener();
        listener.Prefixes.Add($"http://{(IPAddress.Parse(address).Equals(IPAddress.Any) ? "+" : address)}:{port}/");
        if (IPAddress.IsLoopback(IPAddress.Parse(address))) listener.Prefixes.Add($"http://localhost:{port}/");
        listener.Start();
        return listener;
    }

    /// <summary>The web listener cannot ask for a free port itself, and another program may take the one just found.</summary>
    static (HttpListener, int) ListenOnFreePort(string address)
    {
        for (var attempt = 1; ; attempt++)
        {
            using var probe = new TcpListener(IPAddress.Parse(address), 0);
            probe.Start();
            var port = ((IPEndPoint)probe.LocalEndpoint).Port;
            probe.Stop();
            try
            {
                return (Listen(address, port), port);
            }
            catch (HttpListenerException) when (attempt < Attempts)
            {
                // Taken in the meantime: try another.
            }
        }
    }

    async Task ServeAsync()
    {
        try
        {
            while (true) _ = AnswerAsync(await listener.GetContextAsync().ConfigureAwait(false));
        }
        catch (Exception error) when (error is HttpListenerException or ObjectDisposedException)
        {
            // The listener was closed.
        }
    }

    async Task AnswerAsync(HttpListenerContext context)
    {
        var response = context.Response;
        try
        {
            if (context.Request.HttpMethod == "GET") await answer(context.Request, response).ConfigureAwait(false);
            else response.StatusCode = (int)HttpStatusCode.MethodNotAllowed;
            response.Close();
        }
        catch (Exception error) when (error is HttpListenerException or IOException or ObjectDisposedException)
        {
            response.Abort();
        }
    }

    public static async Task WriteAsync(HttpListenerResponse response, string text)
    {
        var bytes = Encoding.UTF8.GetBytes(text);
        response.ContentLength64 = bytes.Length;
        await response.OutputStream.WriteAsync(bytes).ConfigureAwait(false);
    }
}
