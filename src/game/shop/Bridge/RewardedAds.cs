/*
 * Carries a purpose from a button press to a host call, then turns the callback text into game
 * messages, analytics and a server record. Request stores the purpose in _curRewardId, which
 * HandleCallback and its helpers read when the result arrives, so a newer request changes what
 * later callbacks refer to. Server records that come up before login wait in unsentReports until
 * ResendAdState posts them.
 */
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Requests rewarded ads, announces their results and reports their states to the game server.</summary>
sealed class RewardedAds(AdManager bridge)
{
    const float ClickGuardSeconds = 1;

    /// <summary>The placement names by <see cref="AdEventId"/>. Some purposes have none.</summary>
    static readonly string[] AdIdNames =
    [
        "adSponsorGet", "adVIPGuestGet", "adTouristTaxi", "", "", "adOfflineIncome2x", "adRoomClean", "adBuildTimeReduce",
        "adShopFreeChest", "dawn_click", "adgetcash", "adstaffslotsunlock", "adstafflistfresh", "", "adFoodUnlock",
        "ad20%incomeget", "addailychest", "adNewplayerPack", "adDailyPrizes2x", "adGiftComplete", "adFriendshipUnlock",
        "adShopFreeDias", "adFlightChest", "adRollReward2x", "DownloadReward", "ChoiseAdPlatformEvent",
    ];

    readonly List<(int State, string Platform)> unsentReports = [];
    double guardEnd;

    /// <summary>Callbacks do not name their ad, so each is attributed to the last request.</summary>
    AdEventId _curRewardId;

    /// <summary>
    /// guardEnd starts at 0, so the first request passes. It runs on real time.
    /// </summary>
    bool clickingAd => bridge.World.Time.RealNow < guardEnd;

    /// <summary>Whether an ad has been started and its end has not been reported yet.</summary>
    public bool IsRunning { get; private set; }

    /// <summary>
    /// The enum's number is the index, so a new purpose needs an entry at exactly its own position,
    /// even an empty one.
    /// </summary>
    string AdName => AdIdNames[(int)_curRewardId];

    public void Request(AdEventId id)
    {
        if (clickingAd) return;
        guardEnd = bridge.World.Time.RealNow + ClickGuardSeconds;
        _curRewardId = id;
        if (bridge.Settings.DebugAD)
        {
            // Runs the whole reward path at once without the host. The text is just "5", with no
            // network field, so no server record follows.
            HandleCallback($"{AdState.Rewarded}");
            return;
        }
        bridge.ShowAd = true;
        if (bridge.Settings.EnableTradPlus) return;
        IsRunning = true;
        bridge.World.Host.Call(HostCall.AdButton, AdName);
    }

    public void HandleCallback(string text)
    {
        var fields = text.Split('#');
        var state = fields[0].ToInt();
        // Cleared before the switch, so listeners to the reward message already see that no ad is
        // running.
        if (state is AdState.NotShown or AdState.Rewarded or AdState.ClosedEarly) IsRunning = false;
        switch (state)
        {
            case < AdState.First or > AdState.Last:
                return;
            // "4#net#1" shows the tip and tracks a failure. "4#net" matches no case and goes
            // straight on to the server record.
            case AdState.NotShown when fields is [_, _, "1"]:
                Bus.Fire(Msg.Tips, Format.Text("ADNotReady"));
                bridge.TrackAdEvent(AdName, success: false);
                break;
            case AdState.Rewarded:
                // May turn 5 into 8. The range check above has already passed, so 8 still reaches
                // the record.
                state = AnnounceReward();
                bridge.TrackAdEvent(AdName, success: true);
                break;
            case AdState.ClosedEarly:
                bridge.TrackAdEvent(AdName, success: false);
                break;
        }
        if (fields is [_, var platform, ..]) AdEventTrack(state, platform);
    }

    public void ResendAdState()
    {
        foreach (var (state, platform) in unsentReports) TrackAdState(state, platform);
        unsentReports.Clear();
    }

    /// <summary>Returns the state to report.</summary>
    int AnnounceReward()
    {
        Bus.Fire(Msg.AdDoneCallback, _curRewardId, 0);
        if (_curRewardId is not (AdEventId.OnlineDeductAd or AdEventId.ChoiseAdPlatformEvent)) return AdState.Rewarded;
        Bus.Fire(Msg.AdDownloadCallback, _curRewardId, 1);
        return AdState.SpecialAward;
    }

    void AdEventTrack(int state, string platform)
    {
        if (SocketManager.instance.IsLoggedIn) TrackAdState(state, platform);
        else unsentReports.Add((state, platform));
    }

    void TrackAdState(int state, string platform) =>
        Requests.Post(SocketMessage.Net_AdRecord, $"{state}", state == AdState.Loaded ? "" : AdName, platform);
}
