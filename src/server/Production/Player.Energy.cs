using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    bool hasNewEnergy;

    public Raffle Raffle { get; set; } = new();

    /// <summary>Adds the energy that has regenerated since the previous call.</summary>
    internal void RestoreEnergy()
    {
        var settings = Server.Settings;
        var times = (Server.Now - Raffle.RestoredAt) / settings.EnergyRestoreSeconds;
        Raffle.RestoredAt += times * settings.EnergyRestoreSeconds;
        var restored = times * Server.Tables.Cost(CostRow.RestoredEnergy);
        Raffle.Energy = (int)Math.Min(settings.EnergyMax, Raffle.Energy + restored);
    }

    internal void AddEnergy(int energy)
    {
        if (energy == 0) return;
        RestoreEnergy();
        Raffle.Energy = Math.Clamp(Raffle.Energy + energy, 0, Server.Settings.EnergyMax);
        hasNewEnergy |= energy > 0;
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
