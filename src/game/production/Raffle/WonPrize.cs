using Quarnel.Rules;

namespace Quarnel;

/// <summary>The result of a draw, with the amount that applied to it.</summary>
/// <param name="Contents">The two prizes in a gift bag; otherwise empty.</param>
public sealed record WonPrize(RaffleSegment Segment, long Amount, IReadOnlyList<WonPrize> Contents)
{
    /// <summary>What there is to hand out, each kind once. The cash cow counts as cash.</summary>
    public IEnumerable<RaffleSegment> Kinds => Segment switch
    {
        RaffleSegment.GiftBag => Contents.SelectMany(item => item.Kinds).Distinct(),
        RaffleSegment.CashCow => [RaffleSegment.Cash],
        _ => [Segment],
    };

    public string AmountText => Segment switch
    {
        RaffleSegment.Diamonds or RaffleSegment.Cash or RaffleSegment.CashCow => Format.Number(Amount),
        RaffleSegment.SpeedUp or RaffleSegment.DoubleEarnings => $"{Amount}s",
        RaffleSegment.GiftBag => "",
        _ => $"×{Amount}",
    };

    public string Name => Format.Text($"rafflePrize{Segment}");

    public string Sprite => $"prize_{Segment}";

    /// <summary>What a segment would give in the next draw.</summary>
    public static WonPrize Of(RaffleSegment segment, RaffleStatus status) => new(segment, status.AmountOf(segment), []);

    public static WonPrize From(RafflePrize message, RaffleStatus status)
    {
        var segment = Tables.Rows("RecipeRoulette").TakeWhile(row => row.Int("id") != message.Prize).Count();
        return Of((RaffleSegment)segment, status) with
        {
            Contents = [.. message.Segments.Select(number => Of((RaffleSegment)(number - 1), status))],
        };
    }
}
