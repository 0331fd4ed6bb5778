using System.Numerics;
using Quarnel.Engine;
using Quarnel.Pack.Importers;
using Quarnel.Rules;

namespace Quarnel.Pack.Layouts;

/// <summary>A position from which people use a facility.</summary>
/// <param name="Entry">The position that they walk towards before they step onto it.</param>
sealed record UsePoint(NPCPointType Type, Vector3 Place, Vector3 Entry)
{
    public UsePoint(NPCPointType type, Transform marker)
        : this(type, marker.Position, marker.Position + Walker.ApproachTo(type, marker))
    {
    }
}

/// <summary>One model of a facility, placed on the map.</summary>
sealed record PlacedFacility(
    RegionSaveInfo Region, ItemInfo Item, string Model, Footprint Footprint,
    IReadOnlyList<UsePoint> UsePoints);

/// <summary>A map instantiated as in the game, with all its facilities, for measuring footprints and reachability.</summary>
sealed class FurnishedMap : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    FurnishedMap(string name, MapInfo layout)
    {
        Name = name;
        Layout = layout;
    }

    public string Name { get; }

    public MapInfo Layout { get; }

    /// <summary>One entry per model of each facility, starting with the lowest level.</summary>
    public IReadOnlyList<PlacedFacility> Facilities { get; private set; } = [];

    public int Id => int.Parse(Name["Map".Length..]);

    Navigation Navigation => world.Service<Navigation>();

    /// <summary>The offset of layout coordinates from world coordinates.</summary>
    Vector3 Shift => MapTraits.Of($"{Id}").Shift;

    public static FurnishedMap Build(string file, ContentFolder content, ExcelData tables)
    {
        var library = new TemplateLibrary(content);
        var sources = new Sources(content);
        var models = content.Files("models", ".xml").ToLookup(ContentFolder.NameOf);
        var name = ContentFolder.NameOf(file);
        var map = new FurnishedMap(name, LayoutBuilder.Build(name, library.ReadNodes(file, sources), tables));
        var root = ((Template)library.Read(file, sources)).Create();
        StateArt.ShowAsBuilt(root, $"{map.Id}", map.Layout.SaveRegionInfo.Select(region => region.RegionName));
        map.Facilities =
        [
            .. from region in map.Layout.SaveRegionInfo
               from item in region.MapItemData
               from model in ModelsOf(item, tables)
               where models.Contains(model)
               select Place(root.Transform, region, item, (Template)library.Read(models[model].First(), sources)),
        ];

        // Obstacles are rounded to a grid in the world, so whether a narrow gap is open depends on where the map lies.
        root.Transform.Position = -map.Shift;
        return map;
    }

    public void Dispose() => world.Dispose();

    /// <summary>The nearest ground within reach, with the models of all levels in place.</summary>
    public Vector3? GroundNear(Vector3 position, int mask, float reach) =>
        Navigation.Mesh!.TrySnap(position - Shift, out var ground, mask, reach) ? ground + Shift : null;

    /// <summary>The distance between the target and the end of the path to it; infinity if there is no path.</summary>
    /// <param name="mask">The allowed navigation areas, one bit each.</param>
    public float PathGap(Vector3 from, Vector3 to, int mask)
    {
        var corners = new List<Vector3>();
        var target = to - Shift;
        while (Navigation.TrackTo(target) is { } track) target = track.From;
        var isFound = Navigation.FindPath(from - Shift, target, mask, corners);
        return isFound ? Vector3.Distance(corners[^1], target) : float.PositiveInfinity;
    }

    static IEnumerable<string> ModelsOf(ItemInfo item, ExcelData tables) => tables
        .Rows("SceneAreaItemLvModel", "list_id", item.ModelKeyID)
        .Select(level => tables.Row("Model", level.Int("model_id"))?.GetValue("model") ?? "").Distinct();

    static PlacedFacility Place(Transform root, RegionSaveInfo region, ItemInfo item, Template model)
    {
        var instance = model.Create(root);
        instance.Transform.Position = LayoutText.Vector(item.StartPosition);
        instance.Transform.Rotation = LayoutText.Rotation(item.StartRotation);
        instance.Add<NavObstacle>();
        return new(region, item, model.Name, Footprint.Of(instance), [.. UsePoints(instance.Transform)]);
    }

    static IEnumerable<UsePoint> UsePoints(Transform instance) => instance.Children.SelectMany(child =>
        child.Name.Split('(') is ["AddPoint", var type, ..]
            ? [new UsePoint((NPCPointType)int.Parse(type), child)]
            : UsePoints(child));
}
