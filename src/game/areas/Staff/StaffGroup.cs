using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>What a staff request does. The numbers are those of its first field.</summary>
public enum Operation_Type { hire, dismissal, replace, increaseEnrollment }

/// <summary>The staff of one or more built areas of a kind, and the rules for hiring and dismissing among them.</summary>
public sealed record StaffGroup(IReadOnlyList<AreaEmployeeAttribute> Areas)
{
    /// <summary>The area that stands for the group.</summary>
    public AreaEmployeeAttribute Last => Areas[^1];

    public List<StaffMember> People =>
        [.. Areas.SelectMany(area => area.Staff).Select(employee => new StaffMember(employee.roleId))];

    /// <summary>The number of employees.</summary>
    public int curHaveSum => Areas.Sum(area => area.haveDayShiftSum);


    /// <summary>The number of places, including those that an ad must open first.</summary>
    public int curAskSum => Areas.Sum(area => area.needDayShiftMaxSum);


    public int GuestCapacity => Areas.Sum(area => area.GuestCapacity);

    public double TotalPay => Areas.Sum(area => area.TotalPay);

    /// <summary>The first area with a free place and, under table staffing, an unattended table.</summary>
    public AreaEmployeeAttribute? HireTarget =>
        Areas.FirstOrDefault(area => area.employeeVacancy > 0 && (!area.staffCheck || area.haveDayShiftSum < area.clickMaxSum));

    /// <summary>The last area with staff. Under table staffing, the first one that keeps at least one person.</summary>
    public AreaEmployeeAttribute? DismissTarget => Last.staffCheck
        ? Areas.FirstOrDefault(area => area.haveDayShiftSum > 1)
        : Areas.LastOrDefault(area => area.haveDayShiftSum > 0);

    /// <summary>The UI text that says why there is no <see cref="HireTarget"/>.</summary>
    public string HireObstacle => curHaveSum >= curAskSum ? "staffFull"
        : Areas.Any(area => area.employeeVacancy > 0) ? "staffNoTable"
        : "staffNoPlace";

    public Fact[] Facts =>
    [
        new(Last.staff_icon, "factStaff", $"{curHaveSum}/{curAskSum}", IsShort: Areas.Any(area => area.isOpenHire)),
        new("function_guests", "factServes", $"{GuestCapacity}"),
        new("wage", "factWage", WagePerDay(Last.daySettlementPrice)),
        new(CashIcon, "factWages", WagePerDay(TotalPay)),
    ];

    public static StaffGroup Of(PageData kind) => new([.. kind.Areas.Where(area => area.IsBuilt)]);

    /// <summary>Hires or dismisses one person, whom the server chooses.</summary>
    public static string[] Request(Operation_Type operation, AreaEmployeeAttribute area) => Map.IsActivityScene
        ? [SocketMessage.Net_activityEmploy, $"{operation:D}", $"{Map.ActivityID}", $"{area.id}"]
        : [SocketMessage.Net_employ, $"{operation:D}", $"{area.id}"];
}
