using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    bool hasNewEnergy;

    public Raffle Raffle { get; set; } = new();

    /// <summary>Adds the energy that has regenerated since the previous call, up to the maximum.</summary>
    internal void RestoreEnergy()
    {
        var settings = Server.Settings;
        var times = (Server.Now - Raffle.RestoredAt) / settings.EnergyRestoreSeconds;
        Raffle.RestoredAt += times * settings.EnergyRestoreSeconds;
        var restored = times * Server.Tables.Cost(CostRow.RestoredEnergy);
        // Earlier builds saved a negative amount after the clock had been set back.
        if (Raffle.Energy < settings.EnergyMax) Raffle.Energy = (int)Math.Clamp(Raffle.Energy + restored, 0, settings.EnergyMax);
    }

    /// <summary>Adds won energy, which may exceed the maximum.</summary>
    internal void AddEnergy(int energy)
    {
        if (energy == 0) return;
        RestoreEnergy();
        Raffle.Energy = (int)Math.Min(MaxGoods, (long)Raffle.Energy + energy);
        hasNewEnergy = true;
    }

    /// <summary>The current energy, or null if none was gained since the previous call.</summary>
    internal Energy? EnergyGained()
    {
        if (!hasNewEnergy) return null;
        hasNewEnergy = false;
        return EnergyHeld();
    }

    internal Energy EnergyHeld()
    {
        RestoreEnergy();
        return new Energy(Server.Settings.EnergyMax, Raffle.Energy, Server.Settings.EnergyDraw);
    }
}
