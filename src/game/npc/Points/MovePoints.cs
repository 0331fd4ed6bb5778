using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Keeps one scene object for each move point in <see cref="MapDetails.MovePointDetails"/>.</summary>
sealed class MovePoints : Singleton<MovePoints>
{
    const float SamePlace = 0.1f;

    readonly Dictionary<string, List<PointRecord>> regions = [];
    SceneObject? movePointParent;

    public IEnumerable<PointRecord> All => regions.Values.SelectMany(points => points);

    public IEnumerable<PointRecord> ParkingSpaces => All.Where(point => point.pointType == (int)NPCPointType.NormalCarPoint);

    /// <summary>The live list of a region's points; null until the region is unlocked.</summary>
    public List<PointRecord>? Of(string regionName) => regions.GetValueOrDefault(regionName);

    /// <summary>
    /// Creates the points that an unlocked region has gained and removes those it has lost. A point that keeps its place and type
    /// stays the same object, and so stays reserved. Returns whether anything changed.
    /// </summary>
    public bool Update(string regionName)
    {
        var map = DataManager.Instance.MapDetails;
        if (!map.MovePointDetails.TryGetValue(regionName, out var records)) return false;
        if (!map.UnlockRegionInfo.Exists(region => region.RegionName == regionName)) return false;

        List<PointRecord> unmatched = [.. Of(regionName) ?? []];
        List<PointRecord> points = [];
        regions[regionName] = points;
        var hasGained = false;
        foreach (var (recordIndex, record) in records.Index())
            foreach (var (index, position) in record.StartPosition.Index())
            {
                var kept = unmatched.Find(point => IsSame(point, record, position));
                if (kept != null) unmatched.Remove(kept);
                hasGained |= kept == null;
                points.Add(kept ?? CreatePoint($"{regionName}{recordIndex}{index}", regionName, record, position));
                points[^1].Transform.Rotation = record.StartRotation;
            }
        foreach (var dropped in unmatched) dropped.Object.Destroy();
        return hasGained || unmatched.Count > 0;
    }

    public void Clear()
    {
        foreach (var point in All) point.Object.Destroy();
        regions.Clear();
        movePointParent?.Destroy();
    }

    static bool IsSame(PointRecord point, ItemDetails record, Vector3 position) =>
        point.pointType == record.ModelType && Vector3.Distance(point.Transform.Position, position) <= SamePlace;

    PointRecord CreatePoint(string name, string regionName, ItemDetails record, Vector3 position)
    {
        if (!movePointParent.IsAlive()) movePointParent = new SceneObject(Define.ParentName.PointParent);
        var point = new SceneObject(name, movePointParent.Transform).Add<PointRecord>();
        point.Object.Layer = Layers.Find(Define.LayerName.point);
        point.Transform.Position = position;
        point.regionName = regionName;
        point.modelType = point.pointType = record.ModelType;
        point.relationID = record.RelationID;
        point.isDirty = record.isDirty;
        return point;
    }
}
