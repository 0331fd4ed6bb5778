using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>
/// After a reconnect, the client resends the request whose reply it is waiting for. If only the reply was lost, the request must
/// not run twice. Accepted requests are saved with the player, so a restart keeps both a request and its effect, or neither.
/// </summary>
sealed class Repeats
{
    /// <summary>A client that has not repeated a request this long after its login is not going to.</summary>
    const int MaxSecondsAfterLogin = 15;

    /// <summary>A client that is still connected this long after a request has received the reply.</summary>
    const int ReplyConfirmedSeconds = 60;

    /// <summary>After a longer absence, the login is taken for a new start of the game.</summary>
    const int MaxOfflineSeconds = 600;

    static readonly HashSet<string> RepeatableCodes =
    [
        Net_employ, Net_GetMainTask, Net_vip, Net_sponsor, Net_buyCardBox, Net_AtOnceFinish, Net_C_GetProductionFormula,
        Net_QuickBuild, Net_activityChestGold, Net_activityQuickBuild, Net_activityVip, Net_activitySponsor, Net_JobMarket,
        Net_MakeUpDifference, Net_C_SalesPromotion, Net_OnlinePrize, Net_GetAdDownloadAwards, Net_AdDiamondBox, Net_ShareReward,
    ];

    /// <summary>The codes in <see cref="Unconfirmed"/> that date from an earlier connection.</summary>
    HashSet<string> expected = [];

    long loggedInAt;

    /// <summary>The last accepted request of each code, for as long as its reply may have been lost.</summary>
    public SortedDictionary<string, AcceptedRequest> Unconfirmed { get; set; } = [];

    public void OnLogin(long now, long lastSeenAt)
    {
        if (now - lastSeenAt >= MaxOfflineSeconds) Unconfirmed.Clear();
        expected = [.. Unconfirmed.Keys];
        loggedInAt = now;
    }

    /// <summary>
    /// Call for everything that the client sends. Only traffic expires a request: time alone proves nothing, because the server
    /// may take minutes to notice a dead connection.
    /// </summary>
    public void OnClientTraffic(long now)
    {
        if (Unconfirmed.Count == 0) return;
        foreach (var code in Unconfirmed.Keys.Where(IsConfirmed).ToList())
        {
            Unconfirmed.Remove(code);
            expected.Remove(code);
        }

        bool IsConfirmed(string code) => expected.Contains(code)
            ? now - loggedInAt > MaxSecondsAfterLogin
            : now - Unconfirmed[code].At > ReplyConfirmedSeconds;
    }

    /// <summary>Runs the request's handler, or replays the stored reply if the request is a repeat.</summary>
    public Answer? Serve(Player player, RequestMethod method, string[] request)
    {
        var code = request[0];
        var isEventPayment = request is [Net_RandomEvent, "1", ..];
        if (!RepeatableCodes.Contains(code) && !isEventPayment) return method.Run(player, request);
        var fields = method.WithoutCounter(request);
        var isRepeat = expected.Contains(code) && Unconfirmed[code].Matches(fields);
        var answer = isRepeat ? Unconfirmed[code].Replay(player) : method.Run(player, request);
        expected.Remove(code);
        Unconfirmed[code] = AcceptedRequest.Of(fields, answer, player.Server.Now);
        return answer;
    }
}
