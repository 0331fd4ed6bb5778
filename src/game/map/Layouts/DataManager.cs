using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// The venue's data: shared templates and layouts, and the regions, facilities and move points of the current map.
/// <see cref="ModelManager"/> displays them.
/// </summary>
public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The <see cref="ItemDetails.ModelKeyID"/> of points created at run time.</summary>
    const int RunTimePoint = 2001;

    /// <summary>Points closer together than this count as the same point.</summary>
    const float MinPointDistance = 0.1f;

    static readonly (string Key, string Template)[] templates =
        [("itemperfabs0", "itemperfabs0"), ("tips", "tips"), ("yanwu", "EFF_wupinyanwu"), ("tandong", "tandong")];

    static readonly string[] layouts = ["Map1", "Map2", "Map3", "Map4", "Map5", "Map101"];

    public MapDetails MapDetails { get; internal set; } = new();

    /// <summary>The current map's layout as read from its file.</summary>
    public MapInfo mapInfo { get; internal set; } = new();

    /// <summary>Templates and layouts by their keys; see <see cref="Find"/>.</summary>
    public Dictionary<string, object> ConfigurationPrefabs { get; } = [];

    /// <summary>How many of the <see cref="AllLoadCount"/> start-up assets have loaded.</summary>
    public int NowLoadCount { get; private set; }

    public int AllLoadCount => templates.Length + layouts.Length;

    /// <summary>Starts loading the assets that the first map needs.</summary>
    public void InitConfiguration()
    {
        NowLoadCount = 0;
        LoadModelPrefab();
    }

    public void LoadModelPrefab()
    {
        foreach (var (key, name) in templates)
            AssetManager.Instance.FindAsync<Template>(name, template =>
            {
                OnLoaded(key, template);
                LogUtil_qbt.LogInfo($"Load {key} Success >>>>>>>>> Count {NowLoadCount}/{AllLoadCount}");
            });
        foreach (var map in layouts) AssetManager.Instance.FindAsync<TextAsset>(map, layout => OnLoaded(map, layout));
    }

    /// <summary>A template or layout by key, loaded on demand; null if it does not exist.</summary>
    public T? Find<T>(string key) where T : class
    {
        if (ConfigurationPrefabs.GetValueOrDefault(key) is T kept) return kept;
        var name = templates.FirstOrDefault(template => template.Key == key).Template ?? key;
        if (AssetManager.Instance.Find<T>(name) is not { } found) return null;
        ConfigurationPrefabs[key] = found;
        return found;
    }

    /// <summary>Sorts facilities into the order by which the server indexes them. The sort is stable.</summary>
    public List<ItemDetails> SortMapItem(List<ItemDetails> items)
    {
        ItemDetails[] sorted = [.. items.OrderByDescending(item => MapTables.SortKey(item.ItemID))];
        items.Clear();
        items.AddRange(sorted);
        return items;
    }

    /// <summary>
    /// Orders by the first item alone: one of function type 2 goes last, and a table, type 4, goes first. The game does not use
    /// it.
    /// </summary>
    public static int CompareItemDetailsByModelType(ItemDetails x, ItemDetails y) => x.FunctionType switch
    {
        2 => 1,
        4 => -1,
        _ => 0,
    };

    /// <summary>Adds a move point for an attachment point of a facility.</summary>
    /// <param name="printType">The number of its <see cref="NPCPointType"/>.</param>
    /// <param name="position">In layout coordinates.</param>
    /// <param name="relationPosition">The facility's position in the layout.</param>
    public void CreatPoint(string printType, string regionName, Vector3 position, Quaternion rotation, string relationPosition) =>
        AddPoint((NPCPointType)printType.ToInt(), regionName, position, rotation,
            LayoutText.RelationKey(LayoutText.Vector(relationPosition)));

    /// <summary>Adds a move point at an offset from a layout item. The game does not use it.</summary>
    public void CreatPoint(ItemInfo itemInfo, NPCPointType pointType, int count, Vector3 shiftPos, Vector3 shiftRot)
    {
        var worldPosition = LayoutText.Vector(itemInfo.StartPosition);
        var turn = Angles.ToRotation(Angles.FromRotation(LayoutText.Rotation(itemInfo.StartRotation)) - shiftRot);
        AddPoint(pointType, itemInfo.RegionName ?? "", worldPosition - shiftPos, turn, LayoutText.RelationKey(worldPosition));
    }

    /// <summary>The zone (1 or 2) and the floor (1 or 2) of a world position.</summary>
    public int[] GetPointZoneAndFloor(Vector3 position) => [position.X > 100 ? 2 : 1, position.Y > 4 ? 2 : 1];

    /// <summary>Removes the points that a facility's model has brought, before a new model brings its own.</summary>
    internal void RemovePoints(string regionName, string owner)
    {
        MapDetails.MovePointDetails.GetValueOrDefault(regionName)?
            .RemoveAll(point => point.ModelKeyID == RunTimePoint && point.RelationID == owner);
        OnPointsChanged(regionName);
    }

    void OnPointsChanged(string regionName)
    {
        if (!MapDetails.RegionsWithNewPoints.Contains(regionName)) MapDetails.RegionsWithNewPoints.Enqueue(regionName);
    }

    /// <summary>Adds a run-time point unless one already exists at that position.</summary>
    internal void AddPoint(NPCPointType type, string regionName, Vector3 position, Quaternion rotation, string owner)
    {
        var worldPosition = position - ModelManager.GetMapShiftPos();
        if (!MapDetails.MovePointDetails.TryGetValue(regionName, out var points))
            MapDetails.MovePointDetails[regionName] = points = [];
        if (points.Exists(point => Vector3.Distance(point.StartPosition[0], worldPosition) <= MinPointDistance)) return;
        OnPointsChanged(regionName);
        points.Add(new()
        {
            ModelType = (int)type,
            ModelLevel = (int)type,
            ModelKeyID = RunTimePoint,
            StartPosition = [worldPosition],
            StartRotation = rotation,
            RegionName = regionName,
            RelationID = owner,
            ZoneAndFloor = GetPointZoneAndFloor(worldPosition),
        });
    }

    void OnLoaded(string key, object? asset)
    {
        NowLoadCount++;
        if (asset != null) ConfigurationPrefabs[key] = asset;
    }
}
