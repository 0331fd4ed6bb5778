using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The ten segments of the raffle wheel and their prizes.</summary>
sealed class RaffleWheel(Player player, Area area)
{
    enum Segment
    {
        Diamonds, Cash, Fragments, DoubledDraws, SpeedUp, DoubleEarnings, MuchCash, GiftBag, Energy, FreeDraws,
    }

    /// <summary>The segment on which a player's first draw always lands.</summary>
    public const int FirstPrize = (int)Segment.Cash;

    readonly ServerState server = player.Server;
    readonly RowData? nextRecipe = player.NextRecipe(area.Id);

    public int Draw() => server.DrawWeighted(Weights());

    /// <summary>Grants the prize. For a gift bag, returns the one-based segments that it contained.</summary>
    public IReadOnlyList<int> Grant(int segment, int factor)
    {
        if ((Segment)segment != Segment.GiftBag)
        {
            GrantOne((Segment)segment, factor);
            return [];
        }
        var weights = Weights();
        weights[segment] = 0;
        var first = server.DrawWeighted(weights);
        weights[first] = 0;
        var second = server.DrawWeighted(weights);
        GrantOne((Segment)first, factor);
        GrantOne((Segment)second, factor);
        return [first + 1, second + 1];
    }

    /// <summary>Fragments can be won only while there is a recipe to unlock.</summary>
    int[] Weights()
    {
        int[] weights = [.. server.Settings.RaffleWeights];
        if (nextRecipe == null) weights[(int)Segment.Fragments] = 0;
        return weights;
    }

    void GrantOne(Segment segment, int factor)
    {
        var number = server.Tables.Rows("RecipeRouletteReward").ElementAtOrDefault((int)segment).Number("number");
        var amount = (int)(number * factor);
        var raffle = player.Raffle;
        switch (segment)
        {
            case Segment.Diamonds:
                player.Grant(new Bundle { Diamonds = amount });
                break;
            case Segment.Cash or Segment.MuchCash:
                player.Venue.GrantCash((long)(number * factor * NetIncome()));
                break;
            case Segment.Fragments:
                player.Grant(new Bundle { Materials = nextRecipe.Ids("need_material_list").Take(1).Select(id => (id, amount)) });
                break;
            case Segment.Energy:
                player.AddEnergy(amount);
                break;
            case Segment.DoubledDraws:
                raffle.DoubledDraws += (int)number;
                break;
            case Segment.FreeDraws:
                raffle.FreeDraws += (int)number;
                break;
            case Segment.SpeedUp:
                raffle.SpeedUpEnd = Math.Max(raffle.SpeedUpEnd, server.Now) + (int)number;
                break;
            case Segment.DoubleEarnings:
                raffle.DoubleEarningsEnd = Math.Max(raffle.DoubleEarningsEnd, server.Now) + (int)number;
                break;
        }
    }

    double NetIncome() => Math.Max(server.Cost(10002), player.Venue.DailyIncome - server.Economy.Pay(player.Venue.Areas));
}
