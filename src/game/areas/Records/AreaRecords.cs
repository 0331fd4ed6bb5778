using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The records of the current map's areas.</summary>
public sealed class AreaRecords : Component
{
    readonly Dictionary<string, AreaEmployeeAttribute> byName = [];

    /// <summary>The same name always gives the same instance.</summary>
    public AreaEmployeeAttribute Find(string name) =>
        byName.TryGetValue(name, out var area) ? area : byName[name] = new(name);

    /// <summary>The record with this exact name, or else that of the first area of this kind. The game does not use it.</summary>
    public AreaEmployeeAttribute? Match(string name, bool isExact) =>
        isExact ? Find(name) : PageData.OfCurrentMap().Find(kind => kind.areaName == name)?.Areas[0];

    /// <summary>The electricity that the power station's facilities supply. The game does not use it.</summary>
    public int PowerSupply() => Find(AreaName.Power).Facilities
        .Where(facility => facility is { IsBought: true, profitType: FacilityProfit.Electricity })
        .Sum(facility => (int)facility.profit);
}
