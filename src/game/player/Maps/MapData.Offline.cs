using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

public sealed partial class MapData
{
    /// <summary>Unsettled offline earnings. Contains one empty record if there are none.</summary>
    public List<OfflineData> OfflineDatas { get; private set; } = [];

    /// <summary>True if the offline earnings windows are due. Cleared by the window manager.</summary>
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
