using System.Security.Cryptography;

namespace Quarnel.Server;

/// <summary>Single-use, short-lived login tokens issued by the sign-in page.</summary>
sealed class Tokens(ServerState server)
{
    const int LifetimeSeconds = 300;

    readonly Dictionary<string, (string Account, long End)> issued = [];

    public string Issue(string account)
    {
        foreach (var (old, entry) in issued)
            if (entry.End < server.Now) issued.Remove(old);
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        issued[token] = (account, server.Now + LifetimeSeconds);
        return token;
    }

    /// <summary>Returns the token's account, or null if the token is unknown, used or expired.</summary>
    public string? Redeem(string token) =>
        issued.Remove(token, out var entry) && entry.End >= server.Now ? entry.Account : null;
}
