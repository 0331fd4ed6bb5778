using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Loads an account's player. Falls back to the backup of a damaged record, and then to a new game.</summary>
sealed class PlayerLoader(ServerState server)
{
    public Player Load(string accountHash)
    {
        var player = server.Store.Find(accountHash) is { } stored ? Read(stored) : Create();
        player.AccountHash = accountHash;
        return player;
    }

    Player Create()
    {
        // A loaded player may not be in the database yet.
        var id = server.Players.Select(other => other.Id + 1).Append(server.Store.NextPlayerId).Max();
        var player = NewPlayer.Create(server, id);
        player.IsChanged = true;
        if (server.Store.WasReset) player.LoadNotice = new SaveNotice(SaveNotice.Reset);
        return player;
    }

    Player Read(StoredPlayer stored)
    {
        if (TryRead(stored, stored.Record) is { } intact)
        {
            if (server.Store.WasRestored) intact.LoadNotice = new SaveNotice(SaveNotice.Restored);
            return intact;
        }
        var restored = TryRead(stored, stored.Backup);
        var outcome = restored != null ? "Its backup was loaded" : "A new game was started";
        server.Log($"The record of player {stored.Id} is damaged and was copied to {server.Store.PutAside(stored)}. {outcome}.");
        var player = restored ?? NewPlayer.Create(server, stored.Id);
        player.LoadNotice = new SaveNotice(restored != null ? SaveNotice.Restored : SaveNotice.Reset);
        player.IsChanged = true;
        return player;
    }

    /// <summary>
    /// Returns null if the copy is damaged. An intact copy that fails to load points to a bug in this build or its tables; that
    /// exception is passed on, so that the login is refused and the record kept.
    /// </summary>
    Player? TryRead(StoredPlayer stored, byte[]? copy)
    {
        if (copy == null) return null;
        var isIntact = stored.IsIntact(copy);
        if (stored.Checksum != null && !isIntact) return null;
        try
        {
            var player = PlayerStore.Read(copy, server.Now);
            player.Id = stored.Id;
            player.Attach(server);
            if (player.FindVenue(player.CurrentMap) == null) throw new FormatException("The current map is missing.");
            return player;
        }
        catch (Exception) when (!isIntact)
        {
            return null;
        }
    }
}
