using System.Net;
using System.Text.Json;

namespace Quarnel.Server;

/// <summary>Gives a client the address of the game and a token for its account. "0" refuses.</summary>
sealed class SignInPage(World world, Tokens tokens, int gamePort)
{
    public Task AnswerAsync(HttpListenerRequest request, HttpListenerResponse response)
    {
        if (request.Url?.AbsolutePath != "/login")
        {
            response.StatusCode = (int)HttpStatusCode.NotFound;
            return Task.CompletedTask;
        }
        var account = request.QueryString["id_cellphone"] ?? "";
        return WebPages.WriteAsync(response, Entrance.IsAccount(account) ? Ticket(account, HostFor(request)) : "0");
    }

    /// <summary>A server that listens everywhere is reached where the sign-in page was.</summary>
    string HostFor(HttpListenerRequest request)
    {
        var address = world.Settings.Address;
        return address == $"{IPAddress.Any}" ? $"{request.LocalEndPoint.Address}" : address;
    }

    string Ticket(string account, string host)
    {
        string token;
        lock (world.Turn) token = tokens.Issue(account);
        return JsonSerializer.Serialize(new { result = new { data = new { url = $"{host}:{gamePort}", token } } });
    }
}
