using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The values of the column "circle_type".</summary>
enum BarType { Earning = 1, Plain, DeskMoney }

/// <summary>Asks the HUD for the progress bar over a person. When an earning bar completes, the HUD books the payment.</summary>
static class ServiceBar
{
    const int NoCondition = -1;

    /// <summary>The duration of a row's bar, shortened by the traits of the area's staff.</summary>
    public static float SecondsOf(RowData action, RowData? area)
    {
        var seconds = action.Seconds("circle_time");
        return area == null
            ? seconds
            : Player.GetStaffAttribute(area.id, seconds, StaffAttributeType.AIActionTime, Define.HotelMapID);
    }

    /// <param name="earns">Ignored if the area has staff places but no staff, because the server would book nothing.</param>
    public static void Show(Transform person, float seconds, RowData? area, bool earns)
    {
        var kind = earns && area != null && TakesPayments(area.AreaId) ? RegionEarnType.Immediate : RegionEarnType.None;
        Bus.Fire(Msg.CreateEventProgressBar, person, seconds, kind, area?.id ?? "", NoCondition);
    }

    /// <summary>Whether the server books guests' payments in an area at the moment.</summary>
    public static bool TakesPayments(string regionName) => MapTables.BookingArea(regionName) is { } area
        && GlobalDataManater.Economy.TakesPayments(Player.GetRegionById(area.id));
}
