using Quarnel.Rules;

namespace Quarnel;

/// <summary>The areas of one kind on the current map, such as all double rooms.</summary>
/// <param name="areaName">The kind: an area's name without its number.</param>
public sealed record PageData(string areaName, IReadOnlyList<AreaEmployeeAttribute> Areas)
{
    /// <summary>The number of areas that are built or under construction.</summary>
    public int buildSum => Areas.Count(area => area.isBuilding);

    public int buildMaxSum => Areas.Count;


    /// <summary>Whether every area of the kind exists.</summary>
    public bool isBuild => buildSum == buildMaxSum;

    /// <summary>The area to build next, or the last one once all exist.</summary>
    public AreaEmployeeAttribute Next => Areas.FirstOrDefault(area => !area.isBuilding) ?? Areas[^1];

    /// <summary>The listed kinds: the open ones first, then by show level, with finished single areas at the end.</summary>
    public static List<PageData> OfCurrentMap()
    {
        var layout = DataManager.Instance.MapDetails;
        return
        [
            .. layout.UnlockRegionInfo.Concat(layout.LockRegionInfo.OrderByDescending(region => region.ShowLevel))
                .Select(region => AreaEmployeeAttribute.Of(region.RegionName))
                .Where(area => !area.IsAreaShieldItem)
                .GroupBy(area => AreaName.KindOf(area.areaName))
                .Select(kind => new PageData(kind.Key, [.. kind.OrderBy(area => area.id)]))
                .OrderBy(kind => kind is { buildMaxSum: 1, buildSum: 1 }),
        ];
    }
}
