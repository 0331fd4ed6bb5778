using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>A request that was carried out, with its reply as wire frames.</summary>
/// <param name="Primary">The index of the frame that carries the request's code.</param>
/// <param name="Id">Null if the client does not give its requests ids.</param>
sealed record AcceptedRequest(string[] Fields, string[][] Reply, int Primary, [property: StoredTime] long At, string? Id = null)
{
    public static AcceptedRequest Of(string[] fields, Answer? answer, long now, string? id)
    {
        var parts = answer?.Messages().ToList() ?? [];
        return new(fields, [.. parts.Select(part => part.Message.ToFields())], parts.FindIndex(part => part.IsPrimary), now, id);
    }

    public bool Matches(string[] repeat) => Fields.AsSpan().SequenceEqual(repeat);

    /// <summary>The same reply with the player's current totals. Random results stay unchanged.</summary>
    public Answer Replay(Player player)
    {
        Answer answer = [.. Reply.Select(frame => Refresh(Message.ReadAny(frame), player))];
        if (answer.ElementAtOrDefault(Primary) is { } primary) answer[Primary] = Answer.Primary(primary);
        return answer;
    }

    static Message? Refresh(Message? message, Player player) => message switch
    {
        Balances old => player.GetVenue(old.Map).Balances(),
        RegionChanged old => player.GetVenue(old.Map).GetArea(old.Region.Id).Changed(),
        StaffChanged old => player.Venue.FindArea(old.Region)?.StaffChanged(),
        DayChanged => player.DayChanged(),
        GameValue { Key: "buf" } old => player.GetVenue(old.Map).BuffChanged(),
        CardItemsChanged old => new CardItemsChanged(old.Totals.Keys.ToDictionary(id => id, id => player.CardItems[id])),
        Energy => player.EnergyHeld(),
        RecipesOwned => new RecipesOwned(player.Recipes),
        KeyedUpdates old => new KeyedUpdates([.. old.Pairs.Select(pair => Refresh(pair, player))]),
        _ => message,
    };

    static Pair Refresh(Pair pair, Player player) => pair switch
    {
        MaterialChanged old => old with { Total = player.Held(old.Material) },
        ProductionsChanged old => player.Venue.FindArea(old.Productions.Region)?.ProductionsChanged() ?? pair,
        GiftBoxesChanged => player.Venue.GiftBoxChanged(),
        _ => pair,
    };
}
