using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    bool hasNewEnergy;

    /// <summary>Energy with what has been restored since the last look.</summary>
    internal int Energy
    {
        get
        {
            var settings = World.Settings;
            var times = (World.Now - Raffle.RestoredAt) / settings.EnergyRestoreSeconds;
            Raffle.RestoredAt += times * settings.EnergyRestoreSeconds;
            var energy = Raffle.Energy + times * World.Tables.Row("Cost", 1018).Int("numValue");
            return Raffle.Energy = (int)Math.Min(settings.EnergyMax, energy);
        }
    }

    internal void AddEnergy(int energy)
    {
        if (energy == 0) return;
        Raffle.Energy = Math.Clamp(Energy + energy, 0, World.Settings.EnergyMax);
        hasNewEnergy |= energy > 0;
    }

    /// <summary>The energy held, when some was got since this was last asked.</summary>
    internal Energy? EnergyGot()
    {
        if (!hasNewEnergy) return null;
        hasNewEnergy = false;
        return EnergyHeld();
    }

    internal Energy EnergyHeld() => new(World.Settings.EnergyMax, Energy, World.Settings.EnergyDraw);
}
