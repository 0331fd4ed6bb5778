using Quarnel.Rules;

namespace Quarnel;

/// <summary>Compares the incomes of the current map's areas. Ties share the top place.</summary>
public static class AreaRanking
{
    public static bool IsTopOfMap(AreaEmployeeAttribute area) => IsTop(area, AreaEmployeeAttribute.Owned);

    /// <summary>Whether no area of the same statistics group earns more. In the zoo, each group is a single area.</summary>
    public static bool IsTopOfGroup(AreaEmployeeAttribute area) =>
        Player.IsAnimalMap ? IsTopOfMap(area) : IsTop(area, Group(area.statisticsShowType));

    /// <summary>The finished area that earns most after its wages; null if there is none.</summary>
    public static AreaEmployeeAttribute? Strongest =>
        AreaEmployeeAttribute.Owned.Where(area => area.IsBuilt).MaxBy(area => area.NetIncome);

    /// <summary>
    /// The area of a statistics group with the lowest income; the first one on a tie. The car park has a line of its own.
    /// </summary>
    public static AreaEmployeeAttribute? Weakest(AreaGroup group) =>
        Group(group).Where(area => area.areaName != AreaName.Parking).MinBy(area => area.TotalIncome);

    static bool IsTop(AreaEmployeeAttribute area, IEnumerable<AreaEmployeeAttribute> rivals) =>
        area.NetIncome is > 0 and var own && rivals.All(rival => rival.NetIncome <= own);

    /// <summary>The power station earns nothing, so it does not compete.</summary>
    static IEnumerable<AreaEmployeeAttribute> Group(AreaGroup group) => AreaEmployeeAttribute.Owned
        .Where(area => area.statisticsShowType == group && area.areaName != AreaName.Power);
}
