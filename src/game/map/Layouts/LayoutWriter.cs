/*
 * Converts the models under a scene object into a saveable layout. The constructor prepares the
 * regions, then Write turns each model into an item and files it under its regions. Models that
 * came from a layout start from their old record, while new ones are built from the tables and,
 * where needed, tied to an owner nearby. Owners are referred to by a key made from their position,
 * so moving an owner means rewriting the keys of its items.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Builds a layout from the objects in the layout editor's scene.</summary>
sealed class LayoutWriter
{
    /// <summary>Maximum distance between an item and its owner.</summary>
    const float MaxOwnerDistance = 4;

    /// <summary>The "type" of models to which seats belong.</summary>
    const int Table = 4;

    /// <summary>A smaller difference in position or rotation is a rounding error.</summary>
    const float MinChange = 0.001f;

    const string Barrier = "VQ1_TC_langani";

    /// <summary>The item id of a facility that never has to be bought.</summary>
    const int FreeItemId = 1030601;

    /// <summary>
    /// Write adds to this object and returns it, so a writer is good for one call; a second would
    /// add the items again.
    /// </summary>
    readonly MapInfo layout = new();

    public LayoutWriter(string mapId, List<MeshData> regions)
    {
        var drawn = regions.Where(region => region.saveName != RegionSaveInfo.Other).Select(region => Region(mapId, region));
        // The catch-all region must stay last, because RegionsOf falls back to the last entry. A
        // drawn region of the same name is left out above, so there is only one.
        layout.SaveRegionInfo = [.. drawn, new() { RegionName = RegionSaveInfo.Other }];
    }

    /// <summary>
    /// The office and the storehouse start open whatever the table says; other areas start locked
    /// if their open_type is 1.
    /// </summary>
    public static bool StartsLocked(string mapId, string regionName) =>
        regionName is not (AreaName.Office or AreaName.Storehouse)
        && Tables.Row("SceneAreaNumber", MapTables.Area(mapId, regionName).Int("id")).Int("open_type") == 1;

    /// <summary>Returns null if an item that needs an owner has nothing near it.</summary>
    public MapInfo? Write(SceneObject parent)
    {
        var models = parent.Transform.Children.Select(child => child.Object.Get<Model>()).OfType<Model>().ToList();
        foreach (var model in models)
        {
            var isPoint = model.Object.Tag == ModelConfig.EditorTagMovePoint;
            var position = model.Transform.LocalPosition;
            var item = model.Source == null ? NewItem(model, isPoint, position) : Edited(model, position, models);
            if (item == null) return null;
            foreach (var region in RegionsOf(model))
            {
                // An item without a region name may lie in several regions. Setting the name
                // before copying gives each region its own record with its own name; a shared
                // record would end up with the last name everywhere.
                if (model.Source == null) item.RegionName = region.RegionName;
                (isPoint ? region.MovePointData : region.MapItemData).Add(item with { });
            }
        }
        return layout;
    }

    /// <summary>A loaded item keeps its record, apart from what was changed. It follows its owner's move too.</summary>
    static ItemInfo Edited(Model model, Vector3 position, List<Model> all)
    {
        // The copy leaves Source untouched, which IsOwner relies on: it must still find the
        // owner's old position after the owner itself has been processed.
        var item = model.Source! with { ModelType = model.ModelType, ItemID = model.ItemID, ModelLevel = model.ModelLevel };
        var positions = LayoutText.ParsePositions(item.StartPosition);
        // The first position is the object's own, and the others move along with it. With saved x
        // values 1 and 3 and the object now at x 2, the move is 1 and the saved values become 2
        // and 4.
        var move = position - positions[0];
        if (move.Length() > MinChange)
            item.StartPosition = string.Join('|', positions.Select(old => LayoutText.FormatPosition(old + move)));
        if ((model.Transform.LocalRotation - LayoutText.Rotation(item.StartRotation)).Length() > MinChange)
            item.StartRotation = LayoutText.Write(model.Transform.LocalRotation);
        // The owner is found by its old position, but the new key comes from its current one.
        // Going through the text form gives the key that the owner's saved position will yield
        // when read back. Without a match the old key stays.
        if (all.Find(other => IsOwner(other.Source, item)) is { } owner)
            item.RelationID = LayoutText.RelationKey(LayoutText.Vector(LayoutText.FormatPosition(owner.Transform.LocalPosition)));
        return item;
    }

    /// <summary>
    /// A model without a Source fails the comparison with null, so newly placed facilities are not
    /// matched here, and neither are move points.
    /// </summary>
    static bool IsOwner(ItemInfo? facility, ItemInfo item) => facility?.ModelType < ItemInfo.MovePoint
        && LayoutText.RelationKey(LayoutText.ParsePositions(facility.StartPosition)[0]) == item.RelationID;

    static ItemInfo? NewItem(Model model, bool isPoint, Vector3 position)
    {
        var item = isPoint ? Point(model) : Facility(model);
        var placed = model.Transform;
        if (OwnerTest(model, isPoint) is { } isOwner)
        {
            var near = model.World.Service<Physics>().OverlapSphere(placed.Position, MaxOwnerDistance);
            // Only a sphere without any collider stops the save. If there are colliders but no
            // suitable owner, the RelationID becomes empty, and LayoutReader will treat the item
            // as standing alone.
            if (near.Count == 0) return null;
            item.RelationID = Nearest(near, isOwner, placed.LocalPosition) is { } owner ? LayoutText.RelationKey(owner) : "";
            LogUtil_qbt.LogInfo($"{placed.LocalPosition}   {item.RelationID}");
        }
        item.StartPosition = LayoutText.FormatPosition(position);
        item.StartRotation = LayoutText.Write(placed.LocalRotation);
        item.StartScale = LayoutText.Write(model.StartScale);
        return item;
    }

    static RegionSaveInfo Region(string mapId, MeshData region) => new()
    {
        RegionName = region.saveName,
        RegionLevel = region.levelId.ToInt(),
        AreaMeshData = region.areaMeshData,
        Look = StartsLocked(mapId, region.saveName),
        ShowLevel = MapTables.Area(mapId, region.saveName).Int("show_level"),
    };

    static ItemInfo Point(Model model) => new()
    {
        ModelType = model.ModelType,
        ItemID = model.ItemID,
        ModelKeyID = model.ModelKeyID,
        ModelLevel = model.ModelLevel,
    };

    /// <summary>
    /// Level and list come from the table row of the item id. If a facility has five levels and is
    /// placed at level 5, level 6 has no model, so it is saved with the model of level 1 and level
    /// 0.
    /// </summary>
    static ItemInfo Facility(Model model)
    {
        var level = MapTables.Level(model.ItemID);
        var item = new ItemInfo
        {
            ModelType = model.ModelType,
            ItemID = model.ItemID,
            ModelKeyID = level.Int("list_id"),
            ModelLevel = level.Int("lv"),
        };
        // A facility placed at its last level is saved as not yet bought.
        if (MapTables.Level(item.ModelKeyID, item.ModelLevel + 1).Int("model_id") == 0)
            (item.ModelType, item.ModelLevel) = (MapTables.Level(item.ModelKeyID, 1).Int("model_id"), 0);
        // This has to follow the check for the last level, which could otherwise set the level
        // back to 0 and leave the facility without an object on loading.
        if (item.ItemID == FreeItemId) item.ModelLevel = 1;
        return item;
    }

    /// <summary>A predicate for the possible owners of an item; null if the item has no owner.</summary>
    static Func<Model, bool>? OwnerTest(Model model, bool isPoint)
    {
        // Saved point types are offset by MovePoint, which LayoutReader subtracts again. Among
        // points, only this type needs an owner.
        const int CarCheckIn = ItemInfo.MovePoint + (int)NPCPointType.CarCheckInPoint;
        if (isPoint) return model.ModelType == CarCheckIn ? other => other.Kind == Barrier : null;
        return MapTables.Model(model.ModelType).Int("type") == DataManager.Seat
            ? other => MapTables.Model(other.ModelType).Int("type") == Table : null;
    }

    /// <summary>
    /// Yields null if no candidate passes the test, since MinBy returns null for an empty sequence
    /// of references.
    /// </summary>
    static Vector3? Nearest(List<Collider> near, Func<Model, bool> isOwner, Vector3 place) => near
        .Select(collider => collider.Object.GetAbove<Model>()).Where(model => model != null && isOwner(model))
        .MinBy(model => Vector3.DistanceSquared(model!.Transform.LocalPosition, place))?.Transform.LocalPosition;

    IEnumerable<RegionSaveInfo> RegionsOf(Model item)
    {
        var place = item.Transform.LocalPosition;
        // A region name on the model takes precedence over its place. Otherwise the fractions are
        // cut off to find the cell: x 12.7 and z 4.2 belong to cell 12, 4.
        var regions = layout.SaveRegionInfo.FindAll(region => string.IsNullOrEmpty(item.RegionName)
            ? region.AreaMeshData.Exists(cell => cell.x == (int)place.X && cell.z == (int)place.Z)
            : region.RegionName == item.RegionName);
        return regions.Count > 0 ? regions : [layout.SaveRegionInfo[^1]];
    }
}
