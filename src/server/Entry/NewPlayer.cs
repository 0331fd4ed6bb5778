namespace Quarnel.Server;

static class NewPlayer
{
    public static Player Create(World world, int id)
    {
        var settings = world.Settings;
        var player = new Player { Id = id, Diamonds = settings.StartDiamonds, Gold = settings.StartGold };
        player.Enter(world);
        player.OpenMap(1);
        player.DrinksMachineAt = world.Now + settings.DrinksSeconds;
        player.Raffle.Energy = settings.EnergyMax;
        player.Raffle.RestoredAt = world.Now;
        return player;
    }
}
