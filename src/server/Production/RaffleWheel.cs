using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The ten segments of the raffle wheel and their prizes.</summary>
sealed class RaffleWheel(Player player, Area area)
{
    readonly ServerState server = player.Server;
    readonly RowData? nextRecipe = player.NextRecipe(area.Id);

    /// <summary>A player's first draw gives pages, so that the tutorial can go on to learn a recipe.</summary>
    public int Draw(bool isFirst) =>
        isFirst && nextRecipe != null ? (int)RaffleSegment.Fragments : server.DrawWeighted(Weights());

    /// <summary>Grants the prize. For a gift bag, returns the one-based segments that it contained.</summary>
    public IReadOnlyList<int> Grant(int segment, int factor)
    {
        if ((RaffleSegment)segment != RaffleSegment.GiftBag)
        {
            GrantOne((RaffleSegment)segment, factor);
            return [];
        }
        var weights = Weights();
        weights[segment] = 0;
        var first = server.DrawWeighted(weights);
        weights[first] = 0;
        var second = server.DrawWeighted(weights);
        GrantOne((RaffleSegment)first, factor);
        GrantOne((RaffleSegment)second, factor);
        return [first + 1, second + 1];
    }

    /// <summary>Fragments can be won only while there is a recipe to unlock.</summary>
    int[] Weights()
    {
        int[] weights = [.. server.Settings.RaffleWeights];
        if (nextRecipe == null) weights[(int)RaffleSegment.Fragments] = 0;
        return weights;
    }

    void GrantOne(RaffleSegment segment, int factor)
    {
        var venue = player.Venue;
        var amount = server.Economy.RafflePrizeAmount(segment, factor, venue.DailyIncome - server.Economy.Pay(venue.Areas));
        var raffle = player.Raffle;
        switch (segment)
        {
            case RaffleSegment.Diamonds:
                player.Grant(new Bundle { Diamonds = amount });
                break;
            case RaffleSegment.Cash or RaffleSegment.CashCow:
                venue.GrantCash(amount);
                break;
            case RaffleSegment.Fragments:
                player.Grant(new Bundle { Materials = [(nextRecipe.Int("need_material_list"), (int)amount)] });
                break;
            case RaffleSegment.Energy:
                player.AddEnergy((int)amount);
                break;
            case RaffleSegment.DoubledDraws:
                raffle.DoubledDraws += (int)amount;
                break;
            case RaffleSegment.FreeDraws:
                raffle.FreeDraws += (int)amount;
                break;
            case RaffleSegment.SpeedUp:
                raffle.SpeedUpEnd = Math.Max(raffle.SpeedUpEnd, server.Now) + amount;
                break;
            case RaffleSegment.DoubleEarnings:
                raffle.DoubleEarningsEnd = Math.Max(raffle.DoubleEarningsEnd, server.Now) + amount;
                break;
        }
    }
}
