/*
 * Compares a furnished map with the configuration tables and returns the problems as text, or an
 * empty list if it finds none. The static Check creates one instance and takes it through the
 * areas, the walks of the action tables, the position keys and the footprints, and then adds the
 * results of LayoutPaths. All of them write to one list through Report, directly or by way of
 * Expect. A missing area ends only its own check.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Pack.Layouts;
using Quarnel.Rules;

namespace Quarnel.Pack.Check;

/// <summary>
/// Checks that the game can run on a map: every facility in the tables is placed, the required move points exist and are
/// reachable, and no facility overlaps a wall or another facility.
/// </summary>
sealed class LayoutRules(FurnishedMap map, ExcelData tables)
{
    const int MaxFacilities = 100;

    /// <summary>An area's tap collider is one unit high and rests on the area's floor.</summary>
    const float HalfBox = 0.5f;

    /// <summary>Tolerances in square units: overlap between two facilities, and footprint outside the facility's area.</summary>
    const float MaxOverlap = 0.45f, MaxOverhang = 0.3f;

    /// <summary>
    /// Must stay above requiredPoints, which copies these entries in its initializer: static fields
    /// are initialized in the order of the text, and further down this one would still be null.
    /// </summary>
    static readonly NPCPointType[] carStop = [NPCPointType.GetOffPoint, NPCPointType.BornPoint, NPCPointType.LeavePoint];

    /// <summary>Points that the game and the NPC behaviours require in addition to those implied by the tables.</summary>
    static readonly (string Area, NPCPointType[] Points)[] requiredPoints =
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

    public static IReadOnlyList<string> Check(FurnishedMap map, ExcelData tables)
    {
        var rules = new LayoutRules(map, tables);
        foreach (var area in tables.Rows("SceneArea", "scene_id", map.Id)) rules.CheckArea(area);
        rules.CheckWalks(ActionTables.OfVenue($"{map.Id}"));
        rules.CheckWalks(ActionTables.OfProduction($"{map.Id}"));
        rules.CheckKeys();
        rules.CheckFootprints();
        foreach (var (area, problem) in new LayoutPaths(map).Problems()) rules.Report(area, problem);
        return rules.problems;
    }

    /// <summary>
    /// The problem text is built before the call even if the condition holds, so its expressions
    /// must also work on correct data.
    /// </summary>
    void Expect(bool condition, string area, string problem)
    {
        if (!condition) Report(area, problem);
    }

    /// <summary>
    /// The same text is kept only once, since several points or walks can lead to it.
    /// </summary>
    void Report(string area, string problem)
    {
        var text = $"layouts/{map.Name}.xml, {area}: {problem}";
        if (!problems.Contains(text)) problems.Add(text);
    }

    void CheckArea(RowData area)
    {
        var name = area.GetValue("area_id");
        var region = map.Layout.SaveRegionInfo.Find(region => region.RegionName == name);
        Expect(region != null, name, "is missing");
        if (region == null) return;

        var expected = tables.Rows("SceneAreaFacility", "regionId", area.id).Select(piece => piece.Int("itemId")).ToList();
        // The sort is stable, so facilities with the same key keep their order in the layout, and
        // the comparison with the tables covers that order too: the keys 5, 9, 5 become 9, 5, 5
        // with the first 5 still ahead.
        var placed = region.MapItemData.OrderByDescending(SortKey).Select(item => item.ItemID).ToList();
        // A wrong order alone also fails, and then nothing is listed as missing or extra.
        Expect(placed.SequenceEqual(expected), name,
            $"has {placed.Count} facilities, the tables list {expected.Count}: {Difference(placed, expected)}");
        Expect(placed.Count <= MaxFacilities, name, $"holds more than {MaxFacilities} facilities");

        // An empty showInUI counts as tapped, since only 0 switches it off, and for the office and
        // the storehouse not even that does.
        var isTapped = area.GetValue("showInUI") != "0" || name is AreaName.Office or AreaName.Storehouse;
        Expect(!isTapped || region.AreaMeshData.Count > 0, name, "has no ground, so it cannot be tapped");
        Expect(region.AreaMeshData.All(cell => cell is { x: >= 0, z: >= 0 }), name,
            "has negative coordinates, where the game finds no ground");
        CheckHeight(region);
        CheckPoints(region, area);
    }

    int SortKey(ItemInfo item) => tables.Rows("SceneAreaItem", "list_id", item.ModelKeyID).FirstOrDefault().Int("icon_sort");

    string Difference(List<int> placed, List<int> expected)
    {
        // Each placed item strikes one entry from this copy, so duplicates count: placed 1, 1, 2
        // against expected 1, 2, 3 leaves 3 as missing and the second 1 as extra.
        var rest = expected.ToList();
        // The filter changes rest as it runs, so ToList must complete it before rest is read.
        var extra = placed.Where(item => !rest.Remove(item)).ToList();
        return $"missing {Names(rest)}, extra {Names(extra)}";

        string Names(List<int> items) => items.Count == 0 ? "none" : string.Join(", ", items.Select(item =>
            tables.Row("Model", tables.Row("SceneAreaItemLvModel", item).Int("model_id"))?.GetValue("model")));
    }

    void CheckHeight(RegionSaveInfo region)
    {
        if (region.RegionName == "ship_area") return; // its boat floats a storey below the quay
        // Taking off half the collider's height leads from its centre to the floor. A centre at
        // 1.5 gives 1, and facilities between 0.5 and 1.5 pass, both ends excluded.
        var expected = RegionHeight.Of($"{map.Id}", region.RegionName) - HalfBox;
        foreach (var item in region.MapItemData)
            Expect(MathF.Abs(LayoutText.Vector(item.StartPosition).Y - expected) < 0.5f, region.RegionName,
                $"has a facility at {item.StartPosition}, not at height {expected}");
    }

    void CheckPoints(RegionSaveInfo region, RowData area)
    {
        // Facilities at model level 0 are left out, so their points cannot meet a requirement.
        var bought = map.Facilities.Where(piece => piece.Region == region && piece.Item.ModelLevel > 0);
        // A lookup returns an empty group for a type that does not occur, so Require can count it
        // as 0.
        var types = region.MovePointData.Select(point => point.PointType)
            .Concat(bought.SelectMany(piece => piece.UsePoints.Select(use => use.Type)))
            .ToLookup(type => type);
        foreach (var type in requiredPoints.Where(need => need.Area == region.RegionName).SelectMany(need => need.Points))
            Require(type, 1);
        if (area.Int("area_type") == 2)
        {
            Require(NPCPointType.LuggagePoint, 1);
            Require(NPCPointType.CleanPoint, 3);
            Expect(types[NPCPointType.BigBedPoint].Any() || types[NPCPointType.ChangePoint].Any(), region.RegionName,
                "has no bed");
        }
        // The lift area needs no queue point here; requiredPoints asks for its LiftPoint instead.
        if (area.Int("wait_per_num") > 0 && region.RegionName != "lift_area")
            Require(area.Int("area_skip") == 0 ? NPCPointType.LineUpPoint : NPCPointType.CutLineUpPoint, 1);
        // The number of points follows the table: a staff_max of 3 needs three staff points.
        if (area.GetValue("staff_type") is not ("" or "none"))
            Require(NPCPointType.StaffPoint, tables.Row("SceneAreaNumber", area.id).Int("staff_max"));

        void Require(NPCPointType type, int count) =>
            Expect(types[type].Count() >= count, region.RegionName,
                $"has {types[type].Count()} of {count} points of type {type}");
    }

    /// <summary>A walk without a test for a free point needs a point of its type in its area.</summary>
    void CheckWalks(string actionTable)
    {
        foreach (var walk in new ActionGraph(tables, actionTable).UnguardedWalks())
            foreach (var region in RegionsOf(walk))
            {
                var type = (NPCPointType)walk.Int("targetPoint_type");
                // Unlike CheckPoints, this accepts the points of facilities at any model level.
                var hasPoint = region.MovePointData.Any(point => point.PointType == type)
                    || map.Facilities.Any(piece => piece.Region == region && piece.UsePoints.Any(use => use.Type == type));
                Expect(hasPoint, region.RegionName, $"has no {type} for the step {walk.GetValue("desc")}");
            }
    }

    /// <summary>A step in a person's room can take place in any guest room.</summary>
    IEnumerable<RegionSaveInfo> RegionsOf(RowData step) =>
        from area in tables.Rows("SceneArea", "scene_id", map.Id)
        where ActionGraph.IsInRoom(step) ? area.Int("room_capacity") > 0 : area.GetValue("area_id") == step.GetValue("area_id")
        join region in map.Layout.SaveRegionInfo on area.GetValue("area_id") equals region.RegionName
        select region;

    /// <summary>
    /// Points refer to their facility by the concatenated integer parts of its position, so these keys must be unique.
    /// </summary>
    void CheckKeys()
    {
        // Items of all areas are compared together, so a clash between two areas is found too.
        // Positions that differ only by 4.2 and 4.7 in x share a key, as their integer parts are
        // equal.
        var items = map.Layout.SaveRegionInfo.SelectMany(region => region.MapItemData);
        foreach (var same in items.GroupBy(item => LayoutText.RelationKey(LayoutText.Vector(item.StartPosition))))
            Expect(same.Count() == 1, same.Last().RegionName!,
                $"the positions {string.Join(" and ", same.Select(item => item.StartPosition))} all have the key {same.Key}");
    }

    void CheckFootprints()
    {
        foreach (var (i, piece) in map.Facilities.Index())
        {
            // Vector2 compares by value, so a footprint square at (3.7, 5.2), rounded down, is
            // found as the cell (3, 5).
            var cells = piece.Region.AreaMeshData.Select(cell => new Vector2(cell.x, cell.z)).ToHashSet();
            var outside = Footprint.CellSize * Footprint.CellSize *
                piece.Footprint.Cells.Count(square => !cells.Contains(new(MathF.Floor(square.X), MathF.Floor(square.Y))));
            Expect(outside <= MaxOverhang, piece.Region.RegionName,
                $"{piece.Model} has {outside:0.0} square units in a wall or outside its area");
            // Starting after i compares each pair once, also across areas. Entries that share an
            // Item are not compared, and an overlap of exactly 0.45 still passes.
            foreach (var other in map.Facilities.Skip(i + 1))
                if (piece.Item != other.Item && piece.Footprint.OverlapArea(other.Footprint) is > MaxOverlap and var shared)
                    Report(piece.Region.RegionName, $"{piece.Model} and {other.Model} overlap by {shared:0.0}");
        }
    }
}
