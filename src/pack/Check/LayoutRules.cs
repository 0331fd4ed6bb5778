using System.Numerics;
using Quarnel.Engine;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// What a map must keep so that the game runs on it: every facility of the tables in its place, the points that people are sent
/// to, a way to each of them, and nothing in a wall or in something else.
/// </summary>
sealed class LayoutRules(FurnishedMap map, ExcelData tables)
{
    const int MostPieces = 100;

    /// <summary>The box that one taps to reach an area is one unit high and stands on its floor.</summary>
    const float HalfBox = 0.5f;

    /// <summary>Square units of ground that two things may share, or that one may cover outside of its area.</summary>
    const float Touch = 0.45f, Overhang = 0.3f;

    static readonly NPCPointType[] carStop = [NPCPointType.GetOffPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint];

    /// <summary>Points that the game or the behaviour of people takes for granted, beside what the tables ask for.</summary>
    static readonly (string Area, NPCPointType[] Points)[] needed =
    [
        ("born_area", [NPCPointType.BornPoint]),
        ("leave_area", [NPCPointType.LeavePoint]),
        ("front_desk", [NPCPointType.CheckInPoint]),
        ("parking_area", [NPCPointType.NormalCarPoint, NPCPointType.CarCheckInPoint, .. carStop]),
        ("taxi_area", [NPCPointType.TaxiPoint, .. carStop]),
        ("vipcar_area", [NPCPointType.VIPCarPoint, .. carStop]),
        ("sponsor_car", [NPCPointType.SponsorCarPoint, .. carStop]),
        ("storehouse", [NPCPointType.StorehouseCarPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint]),
        ("lift_area", [NPCPointType.LiftPoint]),
        ("stairs", [NPCPointType.StairsPoint]),
        ("ski_resort", [NPCPointType.SkiStartPoint, NPCPointType.SkiEndPoint]),
    ];

    readonly List<string> problems = [];
    readonly int id = int.Parse(map.Name["Map".Length..]);

    public static IReadOnlyList<string> Check(FurnishedMap map, ExcelData tables)
    {
        var rules = new LayoutRules(map, tables);
        foreach (var area in tables.Rows("SceneArea", "scene_id", rules.id)) rules.CheckArea(area);
        rules.CheckKeys();
        rules.CheckThings();
        foreach (var (area, problem) in new LayoutWays(map, rules.id).Problems()) rules.Expect(false, area, problem);
        return rules.problems;
    }

    void Expect(bool holds, string area, string problem)
    {
        var text = $"layouts/{map.Name}.xml, {area}: {problem}";
        if (!holds && !problems.Contains(text)) problems.Add(text);
    }

    void CheckArea(RowData area)
    {
        var name = area.GetValue("area_id");
        var region = map.Layout.SaveRegionInfo.Find(region => region.RegionName == name);
        Expect(region != null, name, "is missing");
        if (region == null) return;

        var wanted = tables.Rows("SceneAreaFacility", "regionId", area.id).Select(piece => piece.Int("itemId")).ToList();
        var placed = region.MapItemData.OrderByDescending(SortKey).Select(item => item.ItemID).ToList();
        Expect(placed.SequenceEqual(wanted), name,
            $"has {placed.Count} facilities, the tables list {wanted.Count}: {Difference(placed, wanted)}");
        Expect(placed.Count <= MostPieces, name, $"holds more than {MostPieces} facilities");

        var isTapped = area.GetValue("showInUI") != "0" || name is "manager_area" or "storehouse";
        Expect(!isTapped || region.AreaMeshData.Count > 0, name, "has no ground, so nobody can tap it");
        Expect(region.AreaMeshData.All(cell => cell is { x: >= 0, z: >= 0 }), name,
            "reaches below 0, where the game finds no ground");
        CheckHeight(region);
        CheckPoints(region, area);
    }

    int SortKey(ItemInfo item) => tables.Rows("SceneAreaItem", "list_id", item.ModelKeyID).FirstOrDefault().Int("icon_sort");

    string Difference(List<int> placed, List<int> wanted)
    {
        var rest = wanted.ToList();
        var extra = placed.Where(item => !rest.Remove(item)).ToList();
        return $"without {Names(rest)}, too many {Names(extra)}";

        string Names(List<int> items) => items.Count == 0 ? "none" : string.Join(", ", items.Select(item =>
            tables.Row("Model", tables.Row("SceneAreaItemLvModel", item).Int("model_id"))?.GetValue("model")));
    }

    void CheckHeight(RegionSaveInfo region)
    {
        var wanted = RegionHeight.Of($"{id}", region.RegionName) - HalfBox;
        foreach (var item in region.MapItemData)
            Expect(MathF.Abs(LayoutText.Vector(item.StartPosition).Y - wanted) < 0.5f, region.RegionName,
                $"lies at {item.StartPosition}, not at the height {wanted}");
    }

    void CheckPoints(RegionSaveInfo region, RowData area)
    {
        var bought = map.Pieces.Where(piece => piece.Region == region && piece.Item.ModelLevel > 0);
        var types = region.MovePointData.Select(point => point.PointType)
            .Concat(bought.SelectMany(piece => piece.UsePoints.Select(use => use.Type)))
            .ToLookup(type => type);
        foreach (var type in needed.Where(need => need.Area == region.RegionName).SelectMany(need => need.Points)) Need(type, 1);
        if (area.Int("area_type") == 2)
        {
            Need(NPCPointType.LuggagePoint, 1);
            Need(NPCPointType.CleanPoint, 3);
        }
        if (area.Int("wait_per_num") > 0 && region.RegionName != "lift_area") Need(NPCPointType.LineUpPoint, 1);
        if (area.GetValue("staff_type") is not ("" or "none"))
            Need(NPCPointType.StaffPoint, tables.Row("SceneAreaNumber", area.id).Int("staff_max"));

        void Need(NPCPointType type, int count) =>
            Expect(types[type].Count() >= count, region.RegionName, $"has {types[type].Count()} of {count} points {type}");
    }

    /// <summary>Things and their points find each other by the whole parts of their places, written as one text.</summary>
    void CheckKeys()
    {
        var items = map.Layout.SaveRegionInfo.SelectMany(region => region.MapItemData);
        foreach (var same in items.GroupBy(item => LayoutText.RelationKey(LayoutText.Vector(item.StartPosition))))
            Expect(same.Count() == 1, same.Last().RegionName!,
                $"the places {string.Join(" and ", same.Select(item => item.StartPosition))} all read as {same.Key}");
    }

    void CheckThings()
    {
        foreach (var (i, piece) in map.Pieces.Index())
        {
            var cells = piece.Region.AreaMeshData.Select(cell => new Vector2(cell.x, cell.z)).ToHashSet();
            var outside = Footprint.Square * Footprint.Square *
                piece.Footprint.Squares.Count(square => !cells.Contains(new(MathF.Floor(square.X), MathF.Floor(square.Y))));
            Expect(outside <= Overhang, piece.Region.RegionName,
                $"{piece.Model} stands in a wall or outside with {outside:0.0} of it");
            foreach (var other in map.Pieces.Skip(i + 1))
                if (piece.Item != other.Item && piece.Footprint.SharedWith(other.Footprint) is > Touch and var shared)
                    Expect(false, piece.Region.RegionName, $"{piece.Model} and {other.Model} share {shared:0.0} of ground");
        }
    }
}
