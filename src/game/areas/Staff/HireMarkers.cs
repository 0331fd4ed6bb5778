using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Keeps the hire marker over every area that lacks staff.</summary>
sealed class HireMarkers : Component
{
    /// <summary>An area has room for one marker of any kind, so only a hire marker may be removed from here.</summary>
    readonly HashSet<string> markedAreas = [];

    /// <summary>Does nothing until the map has loaded.</summary>
    [HudRoute(Msg.UpdateEmployNum)]
    public static void Update(string areaName) => Hud.Get<HireMarkers>()?.Mark(AreaEmployeeAttribute.Of(areaName));

    [HudRoute(Msg.LoadingMapFinish)]
    static void IsAppearStaffRecruitmentHint()
    {
        foreach (var area in AreaEmployeeAttribute.Owned)
        {
            Hud.Object.GetOrAdd<HireMarkers>().Mark(area);
            if (area is { areaName: AreaName.ServiceTable, needDayShiftMaxSum: > 0 })
                Bus.Fire(Msg.BunnyGirlState, area.haveDayShiftSum >= area.needDayShiftMaxSum / 2 ? 1 : 0);
        }
    }

    [HudRoute(Msg.EmploySuccess, AreaName.ServiceTable)]
    static void ReportServiceTable()
    {
        var area = AreaEmployeeAttribute.Of(AreaName.ServiceTable);
        Bus.Fire(Msg.BunnyGirlState, area.haveDayShiftSum >= area.needDayShiftMaxSum ? 1 : 0);
    }

    void Mark(AreaEmployeeAttribute area)
    {
        var hasChanged = area.isOpenHire ? markedAreas.Add(area.areaName) : markedAreas.Remove(area.areaName);
        if (hasChanged) ModelManager.Instance.CreatTips(area.areaName, TipsType.Hire, area.isOpenHire);
    }
}
