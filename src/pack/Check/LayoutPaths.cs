using System.Numerics;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Checks that every move point is reachable over the ground that its users are allowed on.</summary>
sealed class LayoutPaths(FurnishedMap map)
{
    /// <summary>Navigation area masks for guests and staff, for cleaners and for cars.</summary>
    const int People = 0b1010001, Cleaners = 0b0110001, Cars = 0b0011000;

    /// <summary>
    /// Maximum distance from the end of the path to a free-standing point, to a point of a facility, and into a pool.
    /// </summary>
    const float MaxPointDistance = 0.4f, MaxFacilityDistance = 2.1f, MaxDiveDistance = 2.6f;

    /// <summary>Trucks avoid pedestrian crossings on the first map only.</summary>
    int Trucks => map.Id == 1 ? 0b10001000 : 0b10011000;

    public IEnumerable<(string Area, string Problem)> Problems()
    {
        var free =
            from region in map.Layout.SaveRegionInfo
            from point in region.MovePointData
            let position = LayoutText.Vector(point.StartPosition)
            let isSeat = point.PointType is NPCPointType.TableChairPoint or NPCPointType.ComputerChairPoint
                || point.PointType == NPCPointType.RestPoint && region.RegionName == "swim_pool"
            let maxDistance = isSeat ? MaxFacilityDistance : MaxPointDistance
            select (region.RegionName, Problem(region.RegionName, point.PointType, position, maxDistance));
        var used =
            from piece in map.Facilities
            from use in piece.UsePoints
            let maxDistance = use.Type == NPCPointType.SwimmingPoint ? MaxDiveDistance : MaxFacilityDistance
            select (piece.Region.RegionName, Problem(piece.Region.RegionName, use.Type, use.Entry, maxDistance));
        foreach (var (area, problem) in free.Concat(used))
            if (problem != null)
                yield return (area, problem);
    }

    string? Problem(string area, NPCPointType type, Vector3 to, float maxDistance)
    {
        var (from, mask) = RouteTo(area, type);
        if (from is not { } start) return null;
        var gap = map.PathGap(start, to, mask);
        if (gap <= maxDistance) return null;
        var near = float.IsFinite(gap) ? $"; the closest path ends {gap:0.0} away" : "";
        return $"no path leads to the {type} at {LayoutText.FormatPosition(to)}{near}";
    }

    /// <summary>The start position and navigation area mask of the agents that are sent to this type of point.</summary>
    (Vector3? From, int Mask) RouteTo(string area, NPCPointType type) => type switch
    {
        NPCPointType.BornPoint or NPCPointType.AnimalPoint => (null, 0),
        NPCPointType.StorehouseCarPoint => (Start(area), Trucks),
        NPCPointType.NormalCarPoint or NPCPointType.CarCheckInPoint or NPCPointType.TaxiPoint or NPCPointType.VIPCarPoint
            or NPCPointType.SponsorCarPoint => (Start(area), Cars),
        NPCPointType.LeavePoint when area == "storehouse" => (Start(area), Trucks),
        NPCPointType.LeavePoint when area is "taxi_area" or "vipcar_area" or "sponsor_car" => (Start(area), Cars),
        NPCPointType.LeavePoint or NPCPointType.LineUpPoint when area == "parking_area" => (Start(area), Cars),
        NPCPointType.CleanPoint => (Start("born_area"), Cleaners),
        _ when area == "rest_area" => (Start("born_area"), Cleaners),
        _ => (Start(area is "kitchen" or "shop" ? area : "born_area"), People),
    };

    Vector3? Start(string area) => map.Layout.SaveRegionInfo.Find(region => region.RegionName == area)?.MovePointData
        .Where(point => point.PointType == NPCPointType.BornPoint)
        .Select(point => (Vector3?)LayoutText.Vector(point.StartPosition)).FirstOrDefault();
}
