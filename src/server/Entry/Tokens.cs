using System.Security.Cryptography;

namespace Quarnel.Server;

/// <summary>The tokens that the sign-in page hands out: each opens its account once and only for a short while.</summary>
sealed class Tokens(World world)
{
    const int Seconds = 300;

    readonly Dictionary<string, (string Account, long End)> open = [];

    public string Issue(string account)
    {
        foreach (var (old, entry) in open)
            if (entry.End < world.Now) open.Remove(old);
        var token = Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(16));
        open[token] = (account, world.Now + Seconds);
        return token;
    }

    /// <summary>The account of a token, or null when it is unknown, used or too old.</summary>
    public string? Redeem(string token) =>
        open.Remove(token, out var entry) && entry.End >= world.Now ? entry.Account : null;
}
