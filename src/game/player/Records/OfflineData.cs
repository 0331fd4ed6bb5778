using Quarnel.Rules;

namespace Quarnel;

/// <summary>What a map earned while the player was away. The cash is booked already.</summary>
public sealed class OfflineData
{
    /// <summary>A map that earned nothing.</summary>
    public OfflineData()
    {
    }

    internal OfflineData(OfflineRecord record, double payADay)
    {
        offlineId = record.Id.ToString();
        OfflineSeconds = (int)record.Seconds;
        offlineCashNum = record.Cash;
        offlinePay = (long)(payADay * record.Seconds / ServerTime.SecondsAGameDay);
        foreach (var left in record.LeftStaff) autoLeaveEmployDic[left.Region.ToString()] = left.DayStaff + left.NightStaff;
    }

    public string offlineId { get; } = "";

    public int OfflineSeconds { get; }

    /// <summary>Income less pay.</summary>
    public long offlineCashNum { get; }

    /// <summary>What the staff got in that time.</summary>
    public long offlinePay { get; }

    /// <summary>How many people left each area because they were not paid.</summary>
    public Dictionary<string, int> autoLeaveEmployDic { get; } = [];
}
