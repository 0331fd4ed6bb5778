using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Player
{
    const int Chests = 4;

    long onlineSince;

    /// <summary>Online seconds since gold was last added to a vault reserve.</summary>
    public long VaultSeconds { get; set; }

    /// <summary>Returns the online seconds since the previous call.</summary>
    internal long TakeOnlineSeconds()
    {
        var seconds = Server.Now - onlineSince;
        onlineSince = Server.Now;
        return seconds;
    }

    /// <summary>The chest whose timer is running, or 0. A timer starts only after all earlier chests were claimed.</summary>
    internal int WaitingChest
    {
        get
        {
            for (var chest = 1; chest <= Chests; chest++)
                if (Day[DayKey.ChestState(chest)] != OnlineChests.Received)
                    return Day[DayKey.ChestState(chest)] == OnlineChests.Waiting ? chest : 0;
            return 0;
        }
    }

    /// <summary>Marks the waiting chest as ready if its time is up, and returns whether it did.</summary>
    internal bool ReadyNextChest()
    {
        if (WaitingChest is not (> 0 and var chest) || Server.Tables.Row("OnlineTime", chest) is not { } row) return false;
        if (Day[DayKey.OnlineSeconds] - Day.ChestWaitFrom < row.Int("times")) return false;
        Day[DayKey.ChestState(chest)] = OnlineChests.Ready;
        return true;
    }
}
