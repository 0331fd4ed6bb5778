/*
 * Computes a snapshot of a map's totals, which Venue caches until InvalidateTotals drops it.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Totals derived from a map's areas and facilities.</summary>
sealed record VenueTotals(int ElectricityUse, int ElectricitySupply, int Prosperity, int Stars)
{
    public static VenueTotals Of(Economy economy, Venue venue)
    {
        // Computed first because the stars are derived from it.
        var prosperity = economy.Prosperity(venue.Areas);
        return new VenueTotals(
            economy.ElectricityUse(venue.Areas),
            economy.ElectricitySupply(venue.Areas),
            prosperity,
            economy.Stars(venue.Id, prosperity));
    }
}
