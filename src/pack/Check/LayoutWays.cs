using System.Numerics;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>Whether everybody gets to the places of a map that he is sent to, over the ground that he may use.</summary>
sealed class LayoutWays(FurnishedMap map, int id)
{
    /// <summary>The kinds of ground for guests and staff, for cleaners and for cars.</summary>
    const int People = 0b1010001, Cleaners = 0b0110001, Cars = 0b0011000;

    /// <summary>How far the ground may end before a point that stands free, and before one that belongs to a facility.</summary>
    const float Step = 0.4f, Reach = 2.1f;

    /// <summary>Only on the first map lorries keep off what people cross.</summary>
    int Lorries => id == 1 ? 0b10001000 : 0b10011000;

    public IEnumerable<(string Area, string Problem)> Problems()
    {
        var free =
            from region in map.Layout.SaveRegionInfo
            from point in region.MovePointData
            let place = LayoutText.Vector(point.StartPosition)
            let reach = point.PointType == NPCPointType.TableChairPoint ? Reach : Step
            select (region.RegionName, Problem(region.RegionName, point.PointType, place, reach));
        var used =
            from piece in map.Pieces
            from use in piece.UsePoints
            select (piece.Region.RegionName, Problem(piece.Region.RegionName, use.Type, use.Place, Reach));
        foreach (var (area, problem) in free.Concat(used))
            if (problem != null)
                yield return (area, problem);
    }

    string? Problem(string area, NPCPointType type, Vector3 to, float reach)
    {
        var (from, mask) = WayTo(area, type);
        if (from is not { } start) return null;
        var miss = map.Miss(start, to, mask);
        if (miss <= reach) return null;
        var near = float.IsFinite(miss) ? $", only {miss:0.0} near it" : "";
        return $"nobody gets to the {type} at {LayoutText.Place(to)}{near}";
    }

    /// <summary>Where those begin who are sent to such a point, and the ground that they may use.</summary>
    (Vector3? From, int Mask) WayTo(string area, NPCPointType type) => type switch
    {
        NPCPointType.BornPoint => (null, 0),
        NPCPointType.StorehouseCarPoint => (Start(area), Lorries),
        NPCPointType.NormalCarPoint or NPCPointType.CarCheckInPoint or NPCPointType.TaxiPoint or NPCPointType.VIPCarPoint
            or NPCPointType.SponsorCarPoint => (Start(area), Cars),
        NPCPointType.LeavePoint when area == "storehouse" => (Start(area), Lorries),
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
