/*
 * Builds a player with the starting values from the settings, attached to the server before the
 * first map opens; the drinks machine starts with a full wait.
 */
namespace Quarnel.Server;

static class NewPlayer
{
    public static Player Create(ServerState server, int id)
    {
        var settings = server.Settings;
        var player = new Player { Id = id, Diamonds = settings.StartDiamonds, Gold = settings.StartGold };
        player.Attach(server);
        player.OpenMap(1);
        player.DrinksMachineAt = server.Now + settings.DrinksSeconds;
        player.Raffle.Energy = settings.EnergyMax;
        player.Raffle.RestoredAt = server.Now;
        return player;
    }
}
