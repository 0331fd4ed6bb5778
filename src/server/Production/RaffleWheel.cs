using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The ten segments of the wheel and what each gives a player who draws in a production area.</summary>
sealed class RaffleWheel(Player player, Area area)
{
    enum Segment
    {
        Diamonds, Cash, Fragments, DoubledDraws, SpeedUp, DoubleEarnings, MuchCash, GiftBag, Energy, FreeDraws,
    }

    /// <summary>What a player's first draw gives.</summary>
    public const int FirstPrize = (int)Segment.Cash;

    readonly World world = player.World;
    readonly RowData? nextRecipe = player.NextRecipe(area.Id);

    public int Draw() => world.Draw(Weights());

    /// <summary>Gives the prize. Answers the segments of a gift bag, counted from 1.</summary>
    public IReadOnlyList<int> Grant(int segment, int factor)
    {
        if ((Segment)segment != Segment.GiftBag)
        {
            GrantOne((Segment)segment, factor);
            return [];
        }
        var weights = Weights();
        weights[segment] = 0;
        var first = world.Draw(weights);
        weights[first] = 0;
        var second = world.Draw(weights);
        GrantOne((Segment)first, factor);
        GrantOne((Segment)second, factor);
        return [first + 1, second + 1];
    }

    /// <summary>Fragments come only while there is a recipe to unlock.</summary>
    int[] Weights()
    {
        int[] weights = [.. world.Settings.RaffleWeights];
        if (nextRecipe == null) weights[(int)Segment.Fragments] = 0;
        return weights;
    }

    void GrantOne(Segment segment, int factor)
    {
        var number = world.Tables.Rows("RecipeRouletteReward").ElementAtOrDefault((int)segment).Number("number");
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
                raffle.SpeedUpEnd = Math.Max(raffle.SpeedUpEnd, world.Now) + (int)number;
                break;
            case Segment.DoubleEarnings:
                raffle.DoubleEarningsEnd = Math.Max(raffle.DoubleEarningsEnd, world.Now) + (int)number;
                break;
        }
    }

    double NetIncome() => Math.Max(world.Cost(10002), player.Venue.DailyIncome - world.Economy.Pay(player.Venue.Areas));
}
