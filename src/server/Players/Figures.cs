using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>What the areas and facilities of a map add up to.</summary>
sealed record Figures(int ElectricityUse, int ElectricitySupply, int Prosperity, int Stars)
{
    public static Figures Of(Economy economy, Venue venue)
    {
        var prosperity = economy.Prosperity(venue.Areas);
        return new Figures(
            economy.ElectricityUse(venue.Areas),
            economy.ElectricitySupply(venue.Areas),
            prosperity,
            economy.Stars(venue.Id, prosperity));
    }
}
