using System.Text.Json.Nodes;
using Manager;
using Quarnel.Engine;
using Quarnel.Pack;
using Quarnel.Play;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>The real game with its server on one of its maps, without a window.</summary>
public sealed class MapGame : IDisposable, IMsgReceiver
{
    static readonly Lazy<AssetLocations> assets = new(() => AllContent.Prepare());

    readonly string folder = Directory.CreateTempSubdirectory("quarnel-map-").FullName;
    readonly Session session;

    /// <param name="areas">What the player has built besides the areas of the start, with the level of all that stands there;
    /// level 0 is still being built, for a minute.</param>
    public MapGame(params (string Name, int Level)[] areas) : this(1, areas) { }

    public MapGame(int map, params (string Name, int Level)[] areas)
    {
        session = new Session(folder, 1080, 1920, inWindow: false, assets.Value);
        var player = JsonNode.Parse(session.Server.WritePlayer(session.Account))!.AsObject();
        player["HasRole"] = true;
        var venue = player["Venues"]![0]!;
        var now = (int)venue["OpenedAt"]!;
        if (map > 1)
        {
            player["Venues"]!.AsArray().Add(venue = venue.DeepClone());
            venue["Id"] = map;
            player["CurrentMap"] = map;
        }
        foreach (var (name, level) in areas) Build(venue["Areas"]!.AsArray(), map, name, level, level == 0 ? now + 60 : 0);
        session.Server.ReadPlayer(session.Account, player.ToJsonString());
        MsgDispatcher.GetInstance().Subscribe("Msg_LoadingMapFinish", this);
        while (!IsLoaded) session.Frame();
        Run(0.2f);
    }

    public bool IsLoaded { get; set; }

    public World World => session.World;

    public ModelManager Venue => ModelManager.Instance;

    public MapDetails Map => DataManager.Instance.MapDetails;

    public GlobalDataManater Player => GlobalDataManater.Instance;

    public void Run(float seconds)
    {
        for (; seconds > 0.001f; seconds -= Session.FrameTime) session.Frame();
    }

    /// <summary>Lets a long time pass.</summary>
    public void Pass(float seconds) => session.Pass(seconds);

    /// <summary>A thing of the scene by its path below "AllItem", shown or not.</summary>
    public SceneObject? Find(string path) => Venue.AllModel.Transform.Find(path)?.Object;

    /// <summary>What shows the states of regions, by its name.</summary>
    public SceneObject? Roofs(string name) => Find("VQ1_dizuo/VQ1_wuding/" + name);

    /// <summary>The kinds of facilities that are shown in a region.</summary>
    public IEnumerable<string> Kinds(string region) => Models(region).Select(model => model.Kind).Distinct().Order();

    /// <summary>The shown facilities of a region.</summary>
    public Model[] Models(string region) => [.. Venue.EquipParent.Object.GetAllBelow<Model>()
        .Where(model => model.RegionName == region && !model.Object.IsDestroyed)];

    /// <summary>A facility as the lists have it.</summary>
    public ItemDetails Item(string region, string kind) => Map.MapItemDetails[region]
        .First(item => ExcelDataHelper.Instance.GetValue("Model", item.ModelType.ToString(), "model").StartsWith(kind));

    public bool OnMsgHandler(string msgName, object[] args)
    {
        IsLoaded = true;
        return false;
    }

    public void Dispose()
    {
        session.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    static void Build(JsonArray areas, int map, string name, int level, int buildEnd)
    {
        var tables = ExcelDataHelper.Instance.Data;
        var id = tables.Rows("SceneArea", "area_id", name).First(area => area.Int("scene_id") == map).id;
        if (areas.FirstOrDefault(area => $"{area!["Id"]}" == id) is not JsonObject area)
        {
            area = areas[0]!.DeepClone().AsObject();
            area["Id"] = int.Parse(id);
            areas.Add(area);
        }
        area["BuildEnd"] = buildEnd;
        area["Items"] = new JsonArray([.. tables.Rows("SceneAreaFacility", "regionId", id).Select(facility => new JsonObject
        {
            ["i"] = facility.Int("id"),
            ["t"] = facility.Int("itemId"),
            ["l"] = level,
        })]);
    }
}
