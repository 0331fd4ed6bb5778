using System.Net;
using System.Text.Json;

namespace Quarnel.Server;

/// <summary>Gives a client the address of the game and a token for its account. "0" refuses.</summary>
sealed class SignInPage(World world, Tokens tokens, int gamePort)
{
    public const string Path = "/login";

    public Stream? Find(PageRequest request)
    {
        if (request.Path != Path) return null;
        var account = request.Query["id_cellphone"] ?? "";
        return new MemoryStream(Entrance.IsAccount(account) ? Ticket(account, HostFor(request)) : "0"u8.ToArray());
    }

    /// <summary>A server that listens everywhere is reached where the sign-in page was.</summary>
    string HostFor(PageRequest request)
    {
        var address = world.Settings.Address;
        return address == $"{IPAddress.Any}" ? $"{request.Host}" : address;
    }

    byte[] Ticket(string account, string host)
    {
        string token;
        lock (world.Turn) token = tokens.Issue(account);
        return JsonSerializer.SerializeToUtf8Bytes(new { result = new { data = new { url = $"{host}:{gamePort}", token } } });
    }
}
