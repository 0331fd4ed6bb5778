using System.Net;
using System.Text.Json;

namespace Quarnel.Server;

/// <summary>Gives a client the address of the game and a token for its account. "0" refuses.</summary>
sealed class SignInPage(World world, Tokens tokens, string gameAddress)
{
    public Task AnswerAsync(HttpListenerRequest request, HttpListenerResponse response)
    {
        if (request.Url?.AbsolutePath != "/login")
        {
            response.StatusCode = (int)HttpStatusCode.NotFound;
            return Task.CompletedTask;
        }
        var account = request.QueryString["id_cellphone"] ?? "";
        return WebPages.WriteAsync(response, Entrance.IsAccount(account) ? Ticket(account) : "0");
    }

    string Ticket(string account)
    {
        string token;
        lock (world.Turn) token = tokens.Issue(account);
        return JsonSerializer.Serialize(new { result = new { data = new { url = gameAddress, token } } });
    }
}
