using System.Numerics;
using Quarnel.Engine;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// What a map must keep so that the game runs on it: every facility of the tables in its place, the points that people are sent to, a way
/// to each of them, and nothing in a wall or in something else.
/// </summary>
sealed class LayoutRules(FurnishedMap map, ExcelData tables)
{
    const int MostPieces = 100;

    /// <summary>The box that one taps to reach an area is one unit high and stands on its floor.</summary>
    const float HalfBox = 0.5f;

    /// <summary>The kinds of ground for guests and staff, for cleaners and for cars.</summary>
    const int People = 0b1010001, Cleaners = 0b0110001, Cars = 0b0011000;

    /// <summary>Square units of ground that two things may share, or that one may cover outside of its area.</summary>
    const float Touch = 0.45f, Overhang = 0.3f;

    /// <summary>How far the ground may end before a point that stands free, and before one that belongs to a facility.</summary>
    const float Step = 0.4f, Reach = 2.1f;

    /// <summary>Points that the game or the behaviour of people takes for granted, beside what the tables ask for.</summary>
    static readonly (string Area, NPCPointType[] Points)[] needed =
    [
        ("born_area", [NPCPointType.BornPoint]),
        ("leave_area", [NPCPointType.LeavePoint]),
        ("front_desk", [NPCPointType.CheckInPoint]),
        ("parking_area", [NPCPointType.NormalCarPoint, NPCPointType.GetOffPoint, NPCPointType.CarCheckInPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint]),
        ("taxi_area", [NPCPointType.TaxiPoint, NPCPointType.GetOffPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint]),
        ("vipcar_area", [NPCPointType.VIPCarPoint, NPCPointType.GetOffPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint]),
        ("sponsor_car", [NPCPointType.SponsorCarPoint, NPCPointType.GetOffPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint]),
        ("storehouse", [NPCPointType.StorehouseCarPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint]),
        ("lift_area", [NPCPointType.LiftPoint]),
        ("stairs", [NPCPointType.StairsPoint]),
        ("ski_resort", [NPCPointType.SkiStartPoint, NPCPointType.SkiEndPoint]),
    ];

    readonly List<string> problems = [];
    readonly int id = int.Parse(map.Name["Map".Length..]);

    /// <summary>Only on the first map lorries keep off what people cross.</summary>
    int Lorries => id == 1 ? 0b10001000 : 0b10011000;

    public static IReadOnlyList<string> Check(FurnishedMap map, ExcelData tables)
    {
        var rules = new LayoutRules(map, tables);
        foreach (var area in tables.Rows("SceneArea", "scene_id", rules.id)) rules.CheckArea(area);
        rules.CheckKeys();
        rules.CheckThings();
        rules.CheckWays();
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
        Expect(placed.SequenceEqual(wanted), name, $"has {placed.Count} facilities, the tables list {wanted.Count}: {Difference(placed, wanted)}");
        Expect(placed.Count <= MostPieces, name, $"holds more than {MostPieces} facilities");

        var isTapped = area.GetValue("showInUI") != "0" || name is "manager_area" or "storehouse";
        Expect(!isTapped || region.AreaMeshData.Count > 0, name, "has no ground, so nobody can tap it");
        Expect(region.AreaMeshData.All(cell => cell is { x: >= 0, z: >= 0 }), name, "reaches below 0, where the game finds no ground");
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
            Expect(MathF.Abs(LayoutText.Vector(item.StartPosition).Y - wanted) < 0.5f, region.RegionName, $"lies at {item.StartPosition}, not at the height {wanted}");
    }

    void CheckPoints(RegionSaveInfo region, RowData area)
    {
        var types = region.MovePointData.Select(point => (NPCPointType)(point.ModelType - ItemInfo.MovePoint))
            .Concat(map.Pieces.Where(piece => piece.Region == region && piece.Item.ModelLevel > 0).SelectMany(piece => piece.UsePoints.Select(use => use.Type)))
            .ToLookup(type => type);
        foreach (var type in needed.Where(need => need.Area == region.RegionName).SelectMany(need => need.Points)) Need(type, 1);
        if (area.Int("area_type") == 2)
        {
            Need(NPCPointType.LuggagePoint, 1);
            Need(NPCPointType.CleanPoint, 3);
        }
        if (area.Int("wait_per_num") > 0 && region.RegionName != "lift_area") Need(NPCPointType.LineUpPoint, 1);
        if (area.GetValue("staff_type") is not ("" or "none")) Need(NPCPointType.StaffPoint, tables.Row("SceneAreaNumber", area.id).Int("staff_max"));

        void Need(NPCPointType type, int count) =>
            Expect(types[type].Count() >= count, region.RegionName, $"has {types[type].Count()} of {count} points {type}");
    }

    /// <summary>Things and their points find each other by the whole parts of their places, written as one text.</summary>
    void CheckKeys()
    {
        var items = map.Layout.SaveRegionInfo.SelectMany(region => region.MapItemData);
        foreach (var same in items.GroupBy(item => LayoutText.RelationKey(LayoutText.Vector(item.StartPosition))).Where(same => same.Count() > 1))
            Expect(false, same.Last().RegionName!, $"the places {string.Join(" and ", same.Select(item => item.StartPosition))} both read as {same.Key}");
    }

    void CheckThings()
    {
        foreach (var (i, piece) in map.Pieces.Index())
        {
            var cells = piece.Region.AreaMeshData.Select(cell => new Vector2(cell.x, cell.z)).ToHashSet();
            var outside = piece.Footprint.Squares.Count(square => !cells.Contains(new(MathF.Floor(square.X), MathF.Floor(square.Y)))) * Footprint.Square * Footprint.Square;
            Expect(outside <= Overhang, piece.Region.RegionName, $"{piece.Model} stands in a wall or outside with {outside:0.0} of it");
            foreach (var other in map.Pieces.Skip(i + 1))
                if (piece.Item != other.Item && piece.Footprint.SharedWith(other.Footprint) is > Touch and var shared)
                    Expect(false, piece.Region.RegionName, $"{piece.Model} and {other.Model} share {shared:0.0} of ground");
        }
    }

    void CheckWays()
    {
        foreach (var region in map.Layout.SaveRegionInfo)
        {
            foreach (var point in region.MovePointData)
            {
                var type = (NPCPointType)(point.ModelType - ItemInfo.MovePoint);
                CheckWay(region.RegionName, type, LayoutText.Vector(point.StartPosition), type == NPCPointType.TableChairPoint ? Reach : Step);
            }
            foreach (var piece in map.Pieces.Where(piece => piece.Region == region))
                foreach (var (type, place) in piece.UsePoints)
                    CheckWay(region.RegionName, type, place, Reach);
        }
    }

    void CheckWay(string area, NPCPointType type, Vector3 to, float reach)
    {
        var (from, mask) = type switch
        {
            NPCPointType.BornPoint => (null, 0),
            NPCPointType.StorehouseCarPoint => (Start(area), Lorries),
            NPCPointType.NormalCarPoint or NPCPointType.CarCheckInPoint or NPCPointType.TaxiPoint or NPCPointType.VIPCarPoint
                or NPCPointType.SponsorCarPoint => (Start(area), Cars),
            NPCPointType.LeavePoint when area == "storehouse" => (Start(area), Lorries),
            NPCPointType.LeavePoint when area is "parking_area" or "taxi_area" or "vipcar_area" or "sponsor_car" => (Start(area), Cars),
            NPCPointType.LineUpPoint when area == "parking_area" => (Start(area), Cars),
            NPCPointType.CleanPoint => (Start("born_area"), Cleaners),
            _ when area == "rest_area" => (Start("born_area"), Cleaners),
            _ => (Start(area is "kitchen" or "shop" ? area : "born_area"), People),
        };
        if (from is not { } start) return;
        var miss = map.Miss(start, to, mask);
        Expect(miss <= reach, area, $"nobody gets to the {type} at {LayoutText.Place(to)}" + (float.IsFinite(miss) ? $", only {miss:0.0} near it" : ""));
    }

    /// <summary>Where those begin who come to an area.</summary>
    Vector3? Start(string area) => map.Layout.SaveRegionInfo.Find(region => region.RegionName == area)?.MovePointData
        .Where(point => point.ModelType - ItemInfo.MovePoint == (int)NPCPointType.BornPoint)
        .Select(point => (Vector3?)LayoutText.Vector(point.StartPosition)).FirstOrDefault();
}
