namespace Quarnel.Rules;

/// <summary>The ten segments of the raffle wheel, in the row order of "RecipeRoulette" and "RecipeRouletteReward".</summary>
public enum RaffleSegment
{
    Diamonds, Cash, Fragments, DoubledDraws, SpeedUp, DoubleEarnings, CashCow, GiftBag, Energy, FreeDraws,
}

public sealed partial class Economy
{
    /// <summary>
    /// The number of productions of an area that run or are finished. Further ones wait until finished goods are collected.
    /// </summary>
    public const int MaxScheduledProductions = 7;

    /// <summary>The percentage by which a learned recipe raises a guest's payment in its area.</summary>
    public int RecipeBonus(RowData recipe) => tables.Row("Material", recipe.Int("product")).Int("bonus");

    /// <summary>The bonus of the best recipe that the player has learned in an area. Bonuses do not add up.</summary>
    public int RecipeBonus(int area, IPerks perks)
    {
        var best = 0;
        foreach (var recipe in tables.Rows("SceneProductRecipe", "area", area))
            if (perks.HasRecipe(recipe.Int("id")))
                best = Math.Max(best, RecipeBonus(recipe));
        return best;
    }

    /// <summary>The diamond price of learning a recipe whose pages are incomplete.</summary>
    public long MissingFragmentsPrice(long missing) => (long)Cost(CostRow.RecipePagePrice) * Math.Max(0, missing);

    /// <summary>The diamond price of refilling the rocket. It falls by one with every level after the first.</summary>
    public int RechargePrice(int diningRoomLevel) =>
        (int)Math.Max(0, Cost(CostRow.RocketRechargePrice) - Math.Max(0, diningRoomLevel - 1));

    /// <summary>What a segment of the wheel gives: a count, or seconds for the timed prizes.</summary>
    /// <param name="factor">The multiplier of the draw. It does not apply to draws and times.</param>
    /// <param name="netIncome">The map's daily income after wages.</param>
    public long RafflePrizeAmount(RaffleSegment segment, int factor, double netIncome)
    {
        var number = tables.Rows("RecipeRouletteReward").ElementAtOrDefault((int)segment).Number("number");
        return RoundDown(segment switch
        {
            RaffleSegment.Cash or RaffleSegment.CashCow => number * factor * Math.Max(Cost(CostRow.MinRaffleIncome), netIncome),
            RaffleSegment.Diamonds or RaffleSegment.Fragments or RaffleSegment.Energy => number * factor,
            _ => number,
        });
    }
}
