using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

public sealed partial class MapData
{
    /// <summary>What the map earned in absences that are not settled yet; a record of nothing when there are none.</summary>
    public List<OfflineData> OfflineDatas { get; private set; } = [];

    /// <summary>The windows for these records are due. The window manager clears it.</summary>
    public bool IsShowOffline { get; set; }

    public long OfflineCashNum => OfflineDatas.FirstOrDefault()?.offlineCashNum ?? 0;

    public int OfflineTimeHour => OfflineTime.Days * 24 + OfflineTime.Hours;

    public int OfflineTimeMinute => OfflineTime.Minutes;

    public int OfflineTimeSecond => OfflineTime.Seconds;

    TimeSpan OfflineTime => TimeSpan.FromSeconds(OfflineDatas.FirstOrDefault()?.OfflineSeconds ?? 0);

    internal void SetOffline(IEnumerable<OfflineRecord> records)
    {
        OfflineDatas = [.. records.Select(record => new OfflineData(record, EmployeePay))];
        if (OfflineDatas.Count > 0 && !TutorialManager.IsTutorial) IsShowOffline = true;
        if (OfflineDatas.Count == 0) OfflineDatas.Add(new OfflineData());
    }
}
