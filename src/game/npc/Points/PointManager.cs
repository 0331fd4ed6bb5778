using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Looks up the move points of the current map by region and type.</summary>
public static class PointManager
{
    /// <summary>A guest at a point of one of these types counts as a customer of its region.</summary>
    static readonly HashSet<NPCPointType> calCustomNumPoint =
    [
        NPCPointType.ChangePoint, NPCPointType.TableChairPoint, NPCPointType.BarChairPoint, NPCPointType.CheckInPoint,
        NPCPointType.GetOffPoint, NPCPointType.SkiStartPoint, NPCPointType.SkiEndPoint, NPCPointType.QueueLineUpPoint,
        NPCPointType.ShowerPoint, NPCPointType.DeckChairPoint, NPCPointType.SwimmingPoint, NPCPointType.ShoppingPoint,
        NPCPointType.DivingPoint, NPCPointType.SurfingStartPoint, NPCPointType.SurfingEndPoint,
    ];

    static MovePoints Points => MovePoints.Instance;

    extension(Transform point)
    {
        /// <summary>The record of a move point.</summary>
        public PointRecord Record => point.Object.Get<PointRecord>()!;
    }

    /// <summary>Brings the points of all unlocked regions up to date and returns them.</summary>
    public static List<Transform> AddMovePathPoints()
    {
        foreach (var region in DataManager.Instance.MapDetails.UnlockRegionInfo) Points.Update(region.RegionName);
        return [.. Points.All.Select(point => point.Transform)];
    }

    /// <summary>Null if the region has no points. The game does not use it.</summary>
    public static List<Transform>? GetRoomTransformMovePoints(string regionName) =>
        Points.Of(regionName)?.ConvertAll(point => point.Transform);

    public static bool IsCalCustomNumPoint(int pointType) => calCustomNumPoint.Contains((NPCPointType)pointType);

    /// <summary>Whether a queue begins at points of this type.</summary>
    public static bool IsLinePoint(string regionName, int pointType) => regionName != DataAreaManager.NewRegionId.lift_area
        && (NPCPointType)pointType is NPCPointType.LineUpPoint or NPCPointType.CutLineUpPoint or NPCPointType.CookingLineUpPoint;

    /// <summary>The nearest point of a type in the same region, or the given point if there is none.</summary>
    public static Transform GetNearPointByPointType(Transform point, int pointType, bool unUsed)
    {
        var (nearest, minDistance) = (point, float.MaxValue);
        foreach (var other in OfType(point.Record.regionName, pointType, onlyFree: unUsed))
        {
            var distance = Vector3.DistanceSquared(other.Transform.Position, point.Position);
            if (distance <= minDistance)
            {
                nearest = other.Transform;
                minDistance = distance;
            }
        }
        return nearest;
    }

    /// <summary>A random free point, which stays free.</summary>
    public static Transform? GetMovePointTran(string regionName, int pointType) =>
        LeastCrowded(OfType(regionName, pointType, onlyFree: true)).Pick()?.Transform;

    /// <summary>A free point. Also records whether the region is full.</summary>
    /// <param name="mark">Reserve the point.</param>
    /// <param name="rand">Pick at random instead of the first.</param>
    public static Transform? GetMovePointTran(string regionName, int pointType, bool mark, bool rand = true)
    {
        if (Points.Of(regionName) == null) return null;
        var free = OfType(regionName, pointType, onlyFree: true);
        SetRegionInfoBeFullOf(regionName, free.Count == 0 || free.Count == 1 && mark);
        var point = rand ? LeastCrowded(free).Pick() : LeastCrowded(free).FirstOrDefault();
        point?.useing = mark;
        return point?.Transform;
    }

    public static Transform? GetMovePointTranWhetherOrNotUse(string regionName, int pointType) =>
        OfType(regionName, pointType, onlyFree: false).Pick()?.Transform;

    /// <summary>A new list of all points of a type, free or not; null if the region has no points.</summary>
    public static List<Transform>? GetAllMovePointTran(string regionName, int pointType) => Points.Of(regionName) == null
        ? null
        : OfType(regionName, pointType, onlyFree: false).ConvertAll(point => point.Transform);

    public static int GetOccupiedPointNum(string regionName, int pointType)
    {
        if (Points.Of(regionName) is not { } points) return 0;
        var count = 0;
        foreach (var point in points)
            if (point.pointType == pointType && point.useing)
                count++;
        return count;
    }

    public static void SetRegionInfoBeFullOf(string regionName, bool beFullOf)
    {
        foreach (var region in DataManager.Instance.MapDetails.UnlockRegionInfo)
            if (region.RegionName == regionName)
                region.BeFullOf = beFullOf;
    }

    /// <summary>Removes all points when the map is left.</summary>
    public static void OnDispose() => Points.Clear();

    static List<PointRecord> OfType(string regionName, int pointType, bool onlyFree) =>
        Points.Of(regionName)?.FindAll(point => point.pointType == pointType && !(onlyFree && point.useing)) ?? [];

    /// <summary>Spreads people over shared points, which never count as taken.</summary>
    static List<PointRecord> LeastCrowded(List<PointRecord> points)
    {
        if (points.Count < 2) return points;
        var fewest = points.Min(point => point.Visitors);
        return points.FindAll(point => point.Visitors == fewest);
    }
}
