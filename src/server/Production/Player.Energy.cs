using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    bool hasNewEnergy;

    public Raffle Raffle { get; set; } = new();

    /// <summary>Adds the energy that time has restored.</summary>
    internal void RestoreEnergy()
    {
        var settings = World.Settings;
        var times = (World.Now - Raffle.RestoredAt) / settings.EnergyRestoreSeconds;
        Raffle.RestoredAt += times * settings.EnergyRestoreSeconds;
        Raffle.Energy = (int)Math.Min(settings.EnergyMax, Raffle.Energy + times * World.Tables.Row("Cost", 1018).Int("numValue"));
    }

    internal void AddEnergy(int energy)
    {
        if (energy == 0) return;
        RestoreEnergy();
        Raffle.Energy = Math.Clamp(Raffle.Energy + energy, 0, World.Settings.EnergyMax);
        hasNewEnergy |= energy > 0;
    }

    /// <summary>The energy held, when some was got since this was last asked.</summary>
    internal Energy? EnergyGot()
    {
        if (!hasNewEnergy) return null;
        hasNewEnergy = false;
        return EnergyHeld();
    }

    internal Energy EnergyHeld()
    {
        RestoreEnergy();
        return new Energy(World.Settings.EnergyMax, Raffle.Energy, World.Settings.EnergyDraw);
    }
}
