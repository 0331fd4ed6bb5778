using System.Net;
using System.Text.Json;

namespace Quarnel.Server;

/// <summary>Returns the game's address and a login token for an account, or "0" if the account is invalid.</summary>
sealed class SignInPage(ServerState server, Tokens tokens, int gamePort)
{
    public const string Path = "/login";

    public Stream? Find(PageRequest request)
    {
        if (request.Path != Path) return null;
        var account = request.Query["id_cellphone"] ?? "";
        return new MemoryStream(LoginService.IsAccount(account) ? Ticket(account, HostFor(request)) : "0"u8.ToArray());
    }

    /// <summary>A server bound to all interfaces advertises the address at which the client reached this page.</summary>
    string HostFor(PageRequest request)
    {
        var address = server.Settings.Address;
        return address == $"{IPAddress.Any}" ? $"{request.Host}" : address;
    }

    byte[] Ticket(string account, string host)
    {
        string token;
        lock (server.SyncRoot) token = tokens.Issue(account);
        return JsonSerializer.SerializeToUtf8Bytes(new { result = new { data = new { url = $"{host}:{gamePort}", token } } });
    }
}
