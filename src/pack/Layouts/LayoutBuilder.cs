/*
 * Turns the expanded element tree of a map into the saved regions with their ground cells,
 * facilities and points. The constructor creates one region per area row of the map, and Read
 * walks the tree, accumulating transforms and filling these regions. LinkPoints has to run after
 * the whole walk, because a point may come before the facility it refers to. Positions and
 * rotations are stored as text, and LinkPoints reads positions back from that text.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Pack.Layouts;

/// <summary>Extracts a map's layout from its template; see <see cref="LayoutMarks"/>.</summary>
sealed class LayoutBuilder
{
    const string Map = "Map";

    readonly ExcelData tables;
    readonly Dictionary<string, RegionSaveInfo> regions;
    readonly Dictionary<string, RowData> areas;
    /// <summary>
    /// Collects points that lie outside every region. It is appended last to the result, even when
    /// empty.
    /// </summary>
    readonly RegionSaveInfo other = new() { RegionName = RegionSaveInfo.Other };

    LayoutBuilder(int map, ExcelData tables)
    {
        this.tables = tables;
        // Keyed by area_id, the name that a region element must use; a repeated id within a map
        // makes ToDictionary throw.
        areas = tables.Rows("SceneArea", "scene_id", map).ToDictionary(area => area.GetValue("area_id"));
        regions = areas.ToDictionary(area => area.Key, area => CreateRegion(area.Value));
    }

    /// <summary>Whether a file is a whole map, such as "Map1", rather than a part of one.</summary>
    public static bool IsMap(string file) => ContentFolder.NameOf(file).StartsWith(Map, StringComparison.Ordinal);

    /// <param name="name">The map's name, which ends with its number.</param>
    /// <param name="root">The expanded template; the root's own transform is ignored.</param>
    public static MapInfo Build(string name, TemplateNode root, ExcelData tables)
    {
        // "Map1" gives 1; a name with anything but a number after "Map" fails to parse.
        var builder = new LayoutBuilder(int.Parse(name[Map.Length..]), tables);
        foreach (var child in root.Children) builder.Read(child, Matrix4x4.Identity, null);
        builder.LinkPoints();
        return new MapInfo { SaveRegionInfo = [.. builder.regions.Values.Where(IsUsed), builder.other] };
    }

    /// <summary>
    /// Areas that the tables list but the template leaves empty are omitted from the layout.
    /// </summary>
    static bool IsUsed(RegionSaveInfo region) =>
        region.AreaMeshData.Count + region.MapItemData.Count + region.MovePointData.Count > 0;

    RegionSaveInfo CreateRegion(RowData area) => new()
    {
        RegionName = area.GetValue("area_id"),
        Look = tables.Row("SceneAreaNumber", area.id).Int("open_type") == 1 &&
            area.GetValue("area_id") is not (AreaName.Office or AreaName.Storehouse),
        ShowLevel = area.Int("show_level"),
    };

    /// <summary>
    /// The region is handed down to all descendants, and a nested region replaces it for its own
    /// contents. The local transform stands on the left of the product, so it applies first: a
    /// facility at 3 0 1 in an unrotated region at 10 0 5 ends up at 13 0 6.
    /// </summary>
    void Read(TemplateNode node, Matrix4x4 parentTransform, RegionSaveInfo? region)
    {
        if (node.IsComponent) return;
        var transform = LayoutMarks.TransformOf(node) * parentTransform;
        switch (node.Tag)
        {
            case LayoutMarks.Region:
                region = regions.GetValueOrDefault(node["name"] ?? "") ??
                    throw node.Error($"the map has no area \"{node["name"]}\"");
                // Every four numbers form one rectangle; an incomplete last group is rejected in
                // AddCells.
                foreach (var ground in node.Read("ground", Array.Empty<float>()).Chunk(4))
                    AddCells(region, transform, ground, node);
                break;
            case LayoutMarks.Facility:
                AddFacility(node, transform, region ?? throw node.Error("a facility must be inside a region"));
                // The children of a facility or point are not read, whereas other elements just
                // pass on their transform and region.
                return;
            case LayoutMarks.Point:
                AddPoint(node, transform, region ?? other);
                return;
        }
        foreach (var child in node.Children) Read(child, transform, region);
    }

    /// <summary>
    /// Adds the unit cells that a rectangle touches. Two opposite corners are transformed and
    /// sorted again by Min and Max, which describes the rectangle exactly only for quarter turns.
    /// </summary>
    static void AddCells(RegionSaveInfo region, Matrix4x4 transform, float[] ground, TemplateNode node)
    {
        if (ground is not [var left, var near, var width, var depth]) throw node.Error("ground needs x, z, width and depth");
        var a = Vector3.Transform(new(left, 0, near), transform);
        var b = Vector3.Transform(new(left + width, 0, near + depth), transform);
        // Shrinks the rectangle so that a side on a whole number does not claim the next cell.
        // From 0 with width 6, x runs from 0.01 to 5.99 and yields cells 0 to 5; without this,
        // cell 6 would be added too.
        const float Edge = 0.01f;
        var (min, max) = (Vector3.Min(a, b) + new Vector3(Edge), Vector3.Max(a, b) - new Vector3(Edge));
        for (var x = (int)MathF.Floor(min.X); x <= max.X; x++)
            for (var z = (int)MathF.Floor(min.Z); z <= max.Z; z++)
                if (!region.AreaMeshData.Any(cell => cell.x == x && cell.z == z))
                    region.AreaMeshData.Add(new() { x = x, y = (int)a.Y, z = z, name = region.RegionName });
    }

    /// <summary>
    /// Finds the table row for a facility by its model name within the region's area. "SingleBed"
    /// matches the first row whose item has the model "SingleBed01", so the template never states
    /// item ids.
    /// </summary>
    void AddFacility(TemplateNode node, Matrix4x4 transform, RegionSaveInfo region)
    {
        var name = node["model"] ?? throw node.Error("a facility needs a model");
        var piece = tables.Rows("SceneAreaFacility", "regionId", areas[region.RegionName].id)
            .FirstOrDefault(piece => ModelOf(piece).GetValue("model") == name + "01") ??
            throw node.Error($"{region.RegionName} has no facility \"{name}\"");
        var level = tables.Row("SceneAreaItemLvModel", piece.GetValue("itemId"));
        region.MapItemData.Add(Place(new ItemInfo
        {
            ModelType = level.Int("model_id"),
            ItemID = piece.Int("itemId"),
            ModelKeyID = level.Int("list_id"),
            ModelLevel = piece.Int("isOpen") == 1 ? 0 : 1,
        }, transform, region));
    }

    /// <summary>
    /// Follows the item to its model row. AddFacility calls this for each row up to the match, so a
    /// row without a model stops the build even if the template does not mention it.
    /// </summary>
    RowData ModelOf(RowData piece) =>
        tables.Row("Model", tables.Row("SceneAreaItemLvModel", piece.GetValue("itemId")).Int("model_id")) ??
        throw new FormatException($"{piece} has no model");

    static void AddPoint(TemplateNode node, Matrix4x4 transform, RegionSaveInfo region)
    {
        var type = node.Read("type", NPCPointType.Null);
        // The point type is stored as an offset from MovePoint in ModelType. RelationID holds the
        // plain name from "of" until LinkPoints replaces it, or null if the point belongs to
        // nothing.
        var point = new ItemInfo { ModelType = ItemInfo.MovePoint + (int)type, RelationID = node["of"] };
        region.MovePointData.Add(Place(point, transform, region));
    }

    static ItemInfo Place(ItemInfo item, Matrix4x4 transform, RegionSaveInfo region)
    {
        item.StartPosition = LayoutText.FormatPosition(transform.Translation);
        // This needs a matrix without scale, which holds because LayoutMarks.TransformOf reads
        // only angles and position.
        item.StartRotation = LayoutText.Write(Quaternion.CreateFromRotationMatrix(transform));
        item.RegionName = region.RegionName;
        return item;
    }

    /// <summary>
    /// Replaces each point's reference to a facility, written as a model name, with that facility's position key.
    /// A point of a fixture gets the key of its own position.
    /// </summary>
    void LinkPoints()
    {
        foreach (var region in regions.Values)
            foreach (var point in region.MovePointData.Where(point => point.RelationID != null))
            {
                if (point.RelationID == LayoutMarks.Fixture)
                {
                    point.RelationID = LayoutText.RelationKey(LayoutText.Vector(point.StartPosition));
                    continue;
                }
                // The same "01" suffix as in AddFacility; both must change together.
                var model = point.RelationID + "01";
                // Only facilities of the point's own region are searched, and the first with this
                // model becomes the owner.
                var owner = region.MapItemData.Find(item => tables.Row("Model", item.ModelType)?.GetValue("model") == model) ??
                    throw new FormatException($"{region.RegionName} has no {point.RelationID} for a point to belong to");
                // The key comes from the stored text rather than the transform, so any rounding in
                // the text is part of it.
                point.RelationID = LayoutText.RelationKey(LayoutText.Vector(owner.StartPosition));
            }
    }
}
