namespace Quarnel.Server;

/// <summary>Saves changed players periodically, and unloads players who have been offline for a while.</summary>
sealed class AutoSave(ServerState server)
{
    const int IntervalSeconds = 30;

    /// <summary>An offline player stays in memory this long, because the client may reconnect.</summary>
    const int UnloadAfterSeconds = 600;

    /// <summary>Also retries after a failure.</summary>
    [EverySecond]
    void SaveChanged() =>
        server.Saver.TrySave(server.Players.Where(player => player.IsChanged && server.Now - player.SavedAt >= IntervalSeconds));

    /// <summary>Players who take part in an activity stay until its end, because the ranking needs them.</summary>
    [EverySecond]
    void UnloadAbsent()
    {
        var absent = server.Players
            .Where(player => !player.IsOnline && !player.IsChanged && server.Now - player.SeenAt > UnloadAfterSeconds)
            .Where(player => !player.Venues.Exists(venue => venue.AwaitsSettlement));
        foreach (var player in absent.ToList()) server.Unload(player);
    }
}
