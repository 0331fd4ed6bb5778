namespace Quarnel.Server;

/// <summary>Keeps the file of players up to date, and forgets players who have been away for a while.</summary>
sealed class Saving(World world)
{
    const int Every = 30;

    /// <summary>A lost connection may come back and repeat its last request; until then its player stays in memory.</summary>
    const int RememberSeconds = 600;

    [EverySecond]
    void SaveChanged() => world.Save(world.Players.Where(player => player.IsChanged && world.Now - player.SavedAt >= Every));

    [EverySecond]
    void ForgetAbsent()
    {
        var absent = world.Players.Where(player => !player.IsOnline && world.Now - player.SeenAt > RememberSeconds);
        foreach (var player in absent.ToList()) world.Forget(player);
    }
}
