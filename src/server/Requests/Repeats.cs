using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>
/// After a lost connection the client sends the request again whose answer it still waits for. Where the request had
/// arrived and only the answer was lost, it must not count twice: it gets the same kinds of messages once more.
/// </summary>
sealed class Repeats(Player player)
{
    /// <summary>How long after a login a repeat can come, and how long the connection before it may have been gone.</summary>
    const int AfterLogin = 15, Gone = 600;

    /// <summary>How long before the loss the request can have been accepted.</summary>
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

    /// <summary>Answers a request by its method, or without it when the request is a repeat.</summary>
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

    /// <summary>On the activity map a repeat keeps only the first field of what was sent, between two activity ids.</summary>
    static bool IsSame(string[] sent, string[] again, RequestMethod method) =>
        sent.AsSpan().SequenceEqual(again) || method.IsReconnectForm && sent.Length > 1 && sent[1] == again[2];

    Answer? Again(Answer? answer) => answer == null ? null : [.. answer.Select(Again)];

    /// <summary>Totals as they are now; what was drawn stays as it was.</summary>
    Message? Again(Message? message) => message switch
    {
        Answer.Named named => Answer.Naming(Again(named.Inner)!),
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
