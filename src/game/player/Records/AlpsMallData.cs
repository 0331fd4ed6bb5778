using Quarnel.Rules;

namespace Quarnel;

/// <summary>The current offers in a map's mall.</summary>
public sealed class AlpsMallData
{
    readonly long nextRefresh;

    internal AlpsMallData(MallRecord record, double now)
    {
        sceneId = record.Map.ToString();
        haveId = record.Offers;
        haveBoughtId = [.. record.BoughtSlots];
        lastDiamondRefreshTime = record.LastPaidRefresh.ToString();
        diamondRefreshCount = record.PaidRefreshes;
        nextRefresh = record.NextRefresh;
        UpdateTime(now);
    }

    public string sceneId { get; }

    /// <summary>The "SceneStore" row id in each slot.</summary>
    public IReadOnlyList<int> haveId { get; }

    /// <summary>Zero-based indices of the purchased slots.</summary>
    public List<int> haveBoughtId { get; }

    /// <summary>Seconds until the next free refresh.</summary>
    public float refreshTime { get; private set; }

    /// <summary>The server time of the last refresh for diamonds, "0" for none.</summary>
    public string lastDiamondRefreshTime { get; }

    /// <summary>The refreshes for diamonds on the day of <see cref="lastDiamondRefreshTime"/>.</summary>
    public int diamondRefreshCount { get; }

    /// <summary>The refreshes for diamonds on the day of this server time. The record is not sent again at midnight.</summary>
    public int DiamondRefreshesOn(double now) =>
        ServerTime.Day(long.Parse(lastDiamondRefreshTime)) == ServerTime.Day((long)now) ? diamondRefreshCount : 0;

    internal void UpdateTime(double now) => refreshTime = (float)Countdown.SecondsTo(nextRefresh, now);
}
