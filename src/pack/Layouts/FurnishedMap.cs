using System.Numerics;
using Quarnel.Engine;
using Quarnel.Pack.Importers;
using Quarnel.Rules;

namespace Quarnel.Pack.Layouts;

/// <summary>A facility in one of its looks, where it stands on the map.</summary>
/// <param name="UsePoints">Where people go to use it, with the kinds of the points.</param>
sealed record Piece(
    RegionSaveInfo Region, ItemInfo Item, string Model, Footprint Footprint,
    IReadOnlyList<(NPCPointType Type, Vector3 Place)> UsePoints);

/// <summary>
/// A map put up as the game does it, with all its facilities, so that one can measure what stands and who gets where.
/// </summary>
sealed class FurnishedMap : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);

    FurnishedMap(string name, MapInfo layout) => (Name, Layout) = (name, layout);

    public string Name { get; }

    public MapInfo Layout { get; }

    /// <summary>Each facility as often as it has looks, from the plainest on.</summary>
    public IReadOnlyList<Piece> Pieces { get; private set; } = [];

    /// <summary>The ground with everything at its grandest on it.</summary>
    public NavMesh Ground { get; private set; } = new();

    public static FurnishedMap Build(string file, ContentFolder content, ExcelData tables)
    {
        var library = new TemplateLibrary(content);
        var sources = new Sources(content);
        var models = content.Files("models", ".xml").ToLookup(ContentFolder.NameOf);
        var name = ContentFolder.NameOf(file);
        var map = new FurnishedMap(name, LayoutMaker.Make(name, library.ReadNodes(file, sources), tables));
        ((Template)library.Read(file, sources)).Create();
        map.Pieces =
        [
            .. from region in map.Layout.SaveRegionInfo
               from item in region.MapItemData
               from look in Looks(item, tables)
               where models.Contains(look)
               select Place(region, item, (Template)library.Read(models[look].First(), sources)),
        ];
        map.Ground = map.world.Service<Navigation>().Mesh!;
        return map;
    }

    public void Dispose() => world.Dispose();

    /// <summary>How far from a place somebody ends who goes there; infinitely far when no way leads near it.</summary>
    /// <param name="mask">The kinds of ground that he may use, a bit each.</param>
    public float Miss(Vector3 from, Vector3 to, int mask)
    {
        var corners = new List<Vector3>();
        var isFound = world.Service<Navigation>().Find(from, to, mask, corners);
        return isFound ? Vector3.Distance(corners[^1], to) : float.PositiveInfinity;
    }

    static IEnumerable<string> Looks(ItemInfo item, ExcelData tables) => tables
        .Rows("SceneAreaItemLvModel", "list_id", item.ModelKeyID)
        .Select(level => tables.Row("Model", level.Int("model_id"))?.GetValue("model") ?? "").Distinct();

    static Piece Place(RegionSaveInfo region, ItemInfo item, Template look)
    {
        var thing = look.Create();
        thing.Transform.Position = LayoutText.Vector(item.StartPosition);
        thing.Transform.Rotation = LayoutText.Rotation(item.StartRotation);
        thing.Add<NavObstacle>();
        return new(region, item, look.Name, Footprint.Of(thing), [.. UsePoints(thing.Transform)]);
    }

    static IEnumerable<(NPCPointType, Vector3)> UsePoints(Transform thing) => thing.Children.SelectMany(child =>
        child.Name.Split('(') is ["AddPoint", var type, ..]
            ? [((NPCPointType)int.Parse(type), child.Position)]
            : UsePoints(child));
}
