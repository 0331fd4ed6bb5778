using Quarnel.Rules;

namespace Quarnel;

/// <summary>A map's earnings while the player was away. The server has already credited the cash.</summary>
public sealed class OfflineData
{
    /// <summary>Creates an empty record.</summary>
    public OfflineData()
    {
    }

    internal OfflineData(OfflineRecord record, double dailyPay)
    {
        offlineId = record.Id.ToString();
        OfflineSeconds = (int)record.Seconds;
        offlineCashNum = record.Cash;
        offlinePay = (long)(dailyPay * record.Seconds / ServerTime.SecondsPerGameDay);
        foreach (var left in record.LeftStaff) autoLeaveEmployDic[left.Region.ToString()] = left.DayStaff + left.NightStaff;
    }

    public string offlineId { get; } = "";

    public int OfflineSeconds { get; }

    /// <summary>Income minus wages.</summary>
    public long offlineCashNum { get; }

    /// <summary>Wages paid during the absence.</summary>
    public long offlinePay { get; }

    /// <summary>By area id: the number of staff who quit because they were not paid.</summary>
    public Dictionary<string, int> autoLeaveEmployDic { get; } = [];
}
