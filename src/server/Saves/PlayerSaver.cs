using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// Saves players. A failure never interrupts the game: the players stay in memory, marked as changed, until a retry succeeds.
/// </summary>
sealed class PlayerSaver(ServerState server)
{
    /// <summary>Shorter failures, such as a backup program's lock, are not worth interrupting the player for.</summary>
    const int WarnAfterSeconds = 5;

    readonly HashSet<Connection> warned = [];
    long? failingSince;

    public bool IsFailing => failingSince != null;

    /// <summary>Saves these players. While saving fails, every attempt includes all other changed players too.</summary>
    public bool TrySave(params IEnumerable<Player> changed)
    {
        Player[] players = [.. IsFailing ? changed.Union(server.Players.Where(player => player.IsChanged)) : changed];
        if (players.Length == 0) return true;
        try
        {
            server.Store.Save(players);
        }
        catch (Exception error)
        {
            OnFailure(players, error);
            return false;
        }
        OnSuccess(players);
        return true;
    }

    /// <summary>Saves every player on request. The caller reports a failure, so no warning follows it.</summary>
    public bool TrySaveAll()
    {
        if (TrySave(server.Players.Where(player => player.IsOnline || player.IsChanged))) return true;
        warned.UnionWith(server.Online.Select(player => player.Connection!));
        return false;
    }

    void OnFailure(Player[] players, Exception error)
    {
        foreach (var player in players) player.IsChanged = true;
        if (!IsFailing) server.Log($"Saving failed and will be retried. {error.Message}");
        failingSince ??= server.Now;
        if (server.Now - failingSince < WarnAfterSeconds) return;
        foreach (var player in server.Online)
            if (warned.Add(player.Connection!))
                player.Send(new SaveNotice(SaveNotice.Failing));
    }

    void OnSuccess(Player[] players)
    {
        foreach (var player in players)
        {
            player.IsChanged = false;
            player.SavedAt = server.Now;
        }
        if (!IsFailing) return;
        server.Log("Saving works again.");
        foreach (var player in server.Online.Where(player => warned.Contains(player.Connection!)))
            player.Send(new SaveNotice(SaveNotice.Recovered));
        warned.Clear();
        failingSince = null;
    }
}
