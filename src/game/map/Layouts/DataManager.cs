using System.Numerics;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>
/// What the venue is built from: the templates and layouts that all maps share, and the regions, facilities and move points of
/// the map in play. It shows nothing itself; that does <see cref="ModelManager"/>.
/// </summary>
public sealed partial class DataManager : Singleton<DataManager>
{
    /// <summary>The kind of every point that is made while the game runs.</summary>
    const int RunTimePoint = 2001;

    /// <summary>Points nearer than this are one.</summary>
    const float SamePlace = 0.1f;

    static readonly (string Key, string Template)[] templates =
        [("itemperfabs0", "itemperfabs0"), ("tips", "tips"), ("yanwu", "EFF_wupinyanwu"), ("tandong", "tandong")];

    static readonly string[] layouts = ["Map1", "Map2", "Map3", "Map4", "Map5", "Map101"];

    public MapDetails MapDetails { get; internal set; } = new();

    /// <summary>The layout of the current map as its file has it.</summary>
    public MapInfo mapInfo { get; internal set; } = new();

    /// <summary>Templates and layouts by their keys; see <see cref="Find"/>.</summary>
    public Dictionary<string, object> ConfigurationPrefabs { get; } = [];

    /// <summary>How many of the <see cref="AllLoadCount"/> things for the start have come.</summary>
    public int NowLoadCount { get; private set; }

    public int AllLoadCount => templates.Length + layouts.Length;

    /// <summary>Gets everything that the first map needs, in the background.</summary>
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
                Keep(key, template);
                LogUtil_qbt.LogInfo($"Load {key} Success >>>>>>>>> Count {NowLoadCount}/{AllLoadCount}");
            });
        foreach (var map in layouts) AssetManager.Instance.FindAsync<TextAsset>(map, layout => Keep(map, layout));
    }

    /// <summary>A template or layout by its key. What has not been loaded yet is loaded now; null when there is none.</summary>
    public T? Find<T>(string key) where T : class
    {
        if (ConfigurationPrefabs.GetValueOrDefault(key) is T kept) return kept;
        var name = templates.FirstOrDefault(template => template.Key == key).Template ?? key;
        if (AssetManager.Instance.Find<T>(name) is not { } found) return null;
        ConfigurationPrefabs[key] = found;
        return found;
    }

    /// <summary>Sorts facilities in the order that the server counts them in; those of one line stay as they are.</summary>
    public List<ItemDetails> SortMapItem(List<ItemDetails> items)
    {
        ItemDetails[] sorted = [.. items.OrderByDescending(item => MapTables.SortKey(item.ItemID))];
        items.Clear();
        items.AddRange(sorted);
        return items;
    }

    /// <summary>Adds the move point that a part of a facility stands for.</summary>
    /// <param name="printType">The number of its <see cref="NPCPointType"/>.</param>
    /// <param name="position">As the layout counts.</param>
    /// <param name="relationPosition">Where the facility stands, as its layout says.</param>
    public void CreatPoint(string printType, string regionName, Vector3 position, Quaternion rotation, string relationPosition) =>
        AddPoint((NPCPointType)printType.ToInt(), regionName, position, rotation,
            LayoutText.RelationKey(LayoutText.Vector(relationPosition)));

    /// <summary>Adds a move point beside a thing of the layout.</summary>
    public void CreatPoint(ItemInfo itemInfo, NPCPointType pointType, int count, Vector3 shiftPos, Vector3 shiftRot)
    {
        var place = LayoutText.Vector(itemInfo.StartPosition);
        var turn = Angles.ToRotation(Angles.FromRotation(LayoutText.Rotation(itemInfo.StartRotation)) - shiftRot);
        AddPoint(pointType, itemInfo.RegionName ?? "", place - shiftPos, turn, LayoutText.RelationKey(place));
    }

    /// <summary>The part of the map (1 or 2) and the storey (1 or 2) of a place in the world.</summary>
    public int[] GetPointZoneAndFloor(Vector3 position) => [position.X > 100 ? 2 : 1, position.Y > 4 ? 2 : 1];

    /// <summary>Keeps a point of the run unless there is one in its place.</summary>
    void AddPoint(NPCPointType type, string regionName, Vector3 position, Quaternion rotation, string owner)
    {
        var place = position - ModelManager.GetMapShiftPos();
        if (!MapDetails.MovePointDetails.TryGetValue(regionName, out var points))
            MapDetails.MovePointDetails[regionName] = points = [];
        if (points.Exists(point => Vector3.Distance(point.StartPosition[0], place) <= SamePlace)) return;
        points.Add(new()
        {
            ModelType = (int)type,
            ModelLevel = (int)type,
            ModelKeyID = RunTimePoint,
            StartPosition = [place],
            StartRotation = rotation,
            RegionName = regionName,
            RelationID = owner,
            ZoneAndFloor = GetPointZoneAndFloor(place),
        });
    }

    void Keep(string key, object? asset)
    {
        NowLoadCount++;
        if (asset != null) ConfigurationPrefabs[key] = asset;
    }
}
