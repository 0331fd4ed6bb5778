using Quarnel.Rules;

namespace Quarnel;

/// <summary>A staff member's bonus on a dispatch.</summary>
/// <param name="Text">Such as "-15%".</param>
public readonly record struct StaffEffect(string Icon, string Text);

/// <summary>A staff member as the dispatch panels show them.</summary>
/// <param name="StaffId">The row of "StaffList".</param>
/// <param name="IsAway">Whether they are out on a dispatch of the selected map.</param>
public readonly record struct StaffDispatchInformation(int StaffId, bool IsAway = false)
{
    public StaffMember Member => new(StaffId);

    public List<StaffEffect> Effects => Tables.Row("StaffList", StaffId).Ids("attributes_ids")
        .Where(id => id >= Economy.DispatchSpeedAttribute)
        .Select(EffectOf)
        .ToList();

    /// <summary>A map's staff: first those with a bonus, in reverse order, then the others, then those who are away.</summary>
    public static List<StaffDispatchInformation> OfMap(string mapId)
    {
        var away = Player.DispatchDatas.Where(trip => trip.SceneID == mapId).SelectMany(trip => trip.CardList).ToHashSet();
        var staff = Player.GetMapData(mapId).RegionDatas
            .SelectMany(region => region.employeeIdList)
            .Select(employee => new StaffDispatchInformation(employee.roleId, away.Contains(employee.roleId)))
            .Distinct()
            .ToList();
        var available = staff.Where(person => !person.IsAway).ToLookup(person => person.Effects.Count > 0);
        return [.. available[true].Reverse(), .. available[false], .. staff.Where(person => person.IsAway)];
    }

    static StaffEffect EffectOf(int attribute)
    {
        var percent = Tables.Row("StaffAttributes", attribute).Text("number");
        return attribute == Economy.DispatchSpeedAttribute
            ? new StaffEffect("dispatch_faster", $"-{percent}%")
            : new StaffEffect("dispatch_richer", $"+{percent}%");
    }
}
