using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>
/// After a reconnect, the client resends the request whose reply it is waiting for. If only the reply was lost, the request must
/// not run twice: the stored reply is sent again with current totals.
/// </summary>
sealed class Repeats(Player player)
{
    /// <summary>A repeat must arrive this soon after login, and the player may have been offline for at most this long.</summary>
    const int AfterLogin = 15, Gone = 600;

    /// <summary>Requests accepted earlier than this before the disconnect are not repeated.</summary>
    const int BeforeLoss = 60;

    static readonly HashSet<string> Repeated =
    [
        Net_employ, Net_GetMainTask, Net_vip, Net_sponsor, Net_buyCardBox, Net_AtOnceFinish, Net_C_GetProductionFormula,
        Net_QuickBuild, Net_activityChestGold, Net_activityQuickBuild, Net_activityVip, Net_activitySponsor, Net_JobMarket,
        Net_MakeUpDifference, Net_C_SalesPromotion, Net_OnlinePrize, Net_GetAdDownloadAwards, Net_AdDiamondBox, Net_ShareReward,
    ];

    Dictionary<string, Accepted> now = [], before = [];
    long begun, ended;

    sealed record Accepted(string[] Fields, Answer? Answer, long At);

    public void Begin(long time)
    {
        before = ended > 0 && time - ended < Gone ? now : [];
        foreach (var (code, accepted) in before)
            if (accepted.At < ended - BeforeLoss) before.Remove(code);
        now = [];
        begun = time;
    }

    public void End(long time) => ended = time;

    /// <summary>Runs the request's handler, or replays the stored reply if the request is a repeat.</summary>
    public Answer? Serve(RequestMethod method, string[] fields, long time)
    {
        var code = fields[0];
        if (!Repeated.Contains(code)) return method.Run(player, fields);
        var key = method.WithoutCounter(fields);
        var isRepeat = time - begun <= AfterLogin && before.TryGetValue(code, out var last) && IsSame(last.Fields, key, method);
        var answer = isRepeat ? Again(before[code].Answer) : method.Run(player, fields);
        if (isRepeat) before.Remove(code);
        now[code] = new Accepted(key, answer, time);
        return answer;
    }

    /// <summary>On the activity map, a repeat keeps only the first field of the original, between two activity ids.</summary>
    static bool IsSame(string[] sent, string[] again, RequestMethod method) =>
        sent.AsSpan().SequenceEqual(again) || method.IsReconnectForm && sent.Length > 1 && sent[1] == again[2];

    Answer? Again(Answer? answer) => answer == null ? null : [.. answer.Select(Again)];

    /// <summary>Refreshes the totals in a stored message. Random results stay unchanged.</summary>
    Message? Again(Message? message) => message switch
    {
        Answer.PrimaryMessage named => Answer.Primary(Again(named.Inner)!),
        Balances old => player.GetVenue(old.Map).Balances(),
        RegionChanged old => player.GetVenue(old.Map).GetArea(old.Region.Id).Changed(),
        StaffChanged old => player.Venue.FindArea(old.Region)?.StaffChanged(),
        DayChanged => player.DayChanged(),
        GameValue { Key: "buf" } old => player.GetVenue(old.Map).BuffChanged(),
        CardItemsChanged old => new CardItemsChanged(old.Totals.Keys.ToDictionary(id => id, id => player.CardItems[id])),
        RecipesOwned => new RecipesOwned(player.Recipes),
        KeyedUpdates old => new KeyedUpdates([.. old.Pairs.Select(Again)]),
        _ => message,
    };

    Pair Again(Pair pair) => pair switch
    {
        MaterialChanged old => old with { Total = player.Held(old.Material) },
        ProductionsChanged old => player.Venue.FindArea(old.Productions.Region)?.ProductionsChanged() ?? pair,
        GiftBoxesChanged => player.Venue.GiftBoxChanged(),
        _ => pair,
    };
}
