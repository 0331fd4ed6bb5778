/*
 * Converts layouts in both directions: a layout file into the lists the game uses, and a
 * hand-arranged scene back into a file. No full game is started; the constructor supplies a few
 * table rows, a temporary folder as the root for files and a ModelManager. The tables and the root
 * are set before InitItemManager runs, and the tests then work through DataManager and
 * FileSystemManager, which are singletons. xUnit creates a new instance for each test, so folder,
 * world and tables are not carried over from one test to the next.
 */
using System.Numerics;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class MapLayoutTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("quarnel-layout-").FullName;
    /// <summary>
    /// Field initializers run before the constructor body, so the world exists before the first
    /// SceneObject is created there.
    /// </summary>
    readonly World world = new(new SilentHost(), seed: 1);
    readonly ExcelData tables = new();

    public MapLayoutTests()
    {
        // Bar has show level 4 and, in the next table, open type 1. The layout tests expect these
        // back as ShowLevel and Look.
        Table("SceneArea\tid scene_id area_id show_level showInUI", "1015 1 bar 4 1", "1020 1 parking_area 2 1");
        Table("SceneAreaNumber\tid open_type", "1015 1", "1020 0");
        Table("Model\tid index model type",
            "1 1 Table01 4", "2 2 Table02 4", "3 3 Lamp01 0", "4 4 Seat01 5", "5 5 VQ1_TC_langani01 0");
        Table("SceneAreaItem\tid list_id icon_sort", "101 1 5", "201 2 9");
        // Items 101 and 102 are levels 1 and 2 of the same line, with different models. This lets
        // a test see an item of the second level fall back to the first.
        Table("SceneAreaItemLvModel\tid item_id list_id lv model_id",
            "101 101 1 1 1", "102 102 1 2 2", "201 201 2 1 3", "301 301 3 1 4", "501 501 5 1 5");
        ExcelDataHelper.Instance.Data = tables;
        FileSystemManager.GetInstance().Root = folder;
        _ = new SceneObject("EquipParent", new SceneObject("AllItem").Transform);
        new SceneObject("ModelManager").Add<ModelManager>();
        ModelManager.Instance.InitItemManager();
    }

    public void Dispose()
    {
        world.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>
    /// A tab separates the table's name from its columns, and the spaces in columns and rows become
    /// tabs. The row "1015 1 bar 4 1" thus has bar as its area_id, and no value may contain a
    /// space.
    /// </summary>
    void Table(string head, params string[] rows) => tables.Add(ExcelData.ReadText(head.Split('\t')[0],
        rows.Prepend(head.Split('\t')[1]).Select(row => row.Replace(' ', '\t'))));

    /// <summary>
    /// Writes the layout as UTF-16 with a byte order mark, the encoding that SaveMapItemData also
    /// produces, and loads it through the game's own reader.
    /// </summary>
    MapDetails Read(MapInfo layout)
    {
        var file = Path.Combine(folder, "map.json");
        File.WriteAllText(file, layout.Write(), System.Text.Encoding.Unicode);
        return DataManager.Instance.LoadMapItemData(file, isExportExcel: true);
    }

    /// <summary>
    /// The place is text in the form x,y,z, and several places are joined with a bar character. The
    /// owner becomes the RelationID and stays null for an item that stands alone.
    /// </summary>
    static ItemInfo Item(int model, int item, int line, int level, string place, string? owner = null) => new()
    {
        ModelType = model,
        ItemID = item,
        ModelKeyID = line,
        ModelLevel = level,
        StartPosition = place,
        RelationID = owner,
        RegionName = "bar",
    };

    [Fact]
    public void A_layout_file_becomes_the_lists_of_the_map()
    {
        var map = Read(new()
        {
            SaveRegionInfo =
            [
                new()
                {
                    RegionName = "bar",
                    Look = true,
                    ShowLevel = 4,
                    MapItemData =
                    [
                        Item(1, 101, 1, 0, "1,0,1"), Item(4, 301, 3, 1, "1.5,0,1", "101"),
                        Item(3, 201, 2, 0, "2,0,1"), Item(1, 102, 1, 0, "3,0,1"),
                    ],
                    MovePointData = [Item(900018, 0, 7, 3, "1,2,3|4,5,6")],
                },
                new() { RegionName = "other" },
            ],
        });
        // A region with Look set goes to the locked list, and one without it to the unlocked list.
        Assert.Equal(("bar", 4), (map.LockRegionInfo.Single().RegionName, map.LockRegionInfo[0].ShowLevel));
        Assert.Equal(["other"], map.UnlockRegionInfo.Select(region => region.RegionName));

        // Sorted by upgrade line, then in file order. A seat comes with its table; an unbought item is listed at its first level.
        Assert.Equal([201, 101, 101], map.MapItemDetails["bar"].Select(item => item.ItemID));
        // The x values identify the source entries: 2 is the lamp, 1 the first table, and 3 the
        // item 102 that is now listed as 101. The seat at 1.5 is missing because it belongs to a
        // table.
        Assert.Equal([2, 1, 3], map.MapItemDetails["bar"].Select(item => item.StartPosition[0].X));
        Assert.Equal([0, -1, -1],
            map.MapItemDetails["bar"].Select(item => DataManager.CompareItemDetailsByModelType(item, item)));
        var point = Assert.Single(map.MovePointDetails["bar"]);
        var shift = new Vector3(-90.38f, 0, 266.3f);
        // Subtracting the shift turns x 1 into 91.38 and z 3 into -263.3. The one text entry with
        // two places becomes one point with two positions.
        Assert.Equal([new Vector3(1, 2, 3) - shift, new Vector3(4, 5, 6) - shift], point.StartPosition);
        Assert.Equal((int)NPCPointType.NormalCarPoint, point.ModelType);
        // A region without points still has an entry with an empty list, so callers can index by
        // region name.
        Assert.Empty(map.MovePointDetails["other"]);
    }

    [Fact]
    public void Move_points_are_deduplicated_and_have_a_zone_and_floor()
    {
        // Loading a layout with an empty bar region creates the list that CreatPoint adds to.
        Read(new() { SaveRegionInfo = [new() { RegionName = "bar" }] });
        var data = DataManager.Instance;
        var shift = ModelManager.GetMapShiftPos();
        // 5.05 is dropped as a duplicate of 5, while 5.2 is far enough away to stay.
        foreach (var x in (float[])[5, 5.05f, 5.2f])
            data.CreatPoint("12", "bar", new Vector3(x, 0, 0) + shift, Quaternion.Identity, "12.7,0.5,-3.2");
        var points = data.MapDetails.MovePointDetails["bar"];
        // Adding the shift and subtracting it again costs some float precision, hence the
        // tolerance.
        Assert.Equal([5, 5.2f], points.Select(point => point.StartPosition[0].X), (a, b) => MathF.Abs(a - b) < 1e-4f);
        // The key joins the whole parts of the owner's position: 12.7, 0.5 and -3.2 lose their
        // fractions and give 12, 0 and -3.
        Assert.Equal(("120-3", 12), (points[0].RelationID, points[0].ModelType));
        // A position exactly on the limits, x 100 and y 4, still counts as zone 1 and floor 1;
        // slightly beyond both it is 2 and 2.
        Assert.Equal([1, 1], data.GetPointZoneAndFloor(new(100, 4, 0)));
        Assert.Equal([2, 2], data.GetPointZoneAndFloor(new(100.5f, 4.01f, 0)));
    }

    [Fact]
    public void A_scene_that_was_arranged_by_hand_becomes_a_layout()
    {
        var scene = new SceneObject("scene");
        Stand("Table01", 1, 101, new(0.125f, 2, 0.375f));
        Stand("Seat01", 4, 301, new(1.005f, 2, -2.675f));
        Stand("VQ1_TC_langani01", 5, 501, new(40, 0, 40));
        // The tag sends this object to MovePointData; the untagged ones become map items.
        Stand("Point", 900030, 0, new(41, 0, 40)).Object.Tag = "MovePoint";
        // This lamp lies in no cell of a listed region, so it must end up in the region called
        // other.
        Stand("Lamp01", 3, 201, new(90, 0, 90));
        List<MeshData> regions =
        [
            new() { saveName = "bar", areaMeshData = [new() { x = 0, z = 0 }, new() { x = 1, z = -2 }] },
            new() { saveName = "other" },
            new() { saveName = "parking_area", areaMeshData = [new() { x = 40, z = 40 }, new() { x = 41, z = 40 }] },
        ];
        Assert.True(DataManager.Instance.SaveMapItemData(scene, "1", regions, 50, 50));

        var bytes = File.ReadAllBytes(Path.Join(folder, "Assets/Resources/Stage/Map1.json"));
        Assert.Equal([0xFF, 0xFE], bytes[..2]);
        var layout = FileSystemManager.GetInstance().GetMapData(StageFolder.PathOf("Map1"));
        // Other is written last although it was passed in second place.
        Assert.Equal(["bar", "parking_area", "other"], layout.SaveRegionInfo.Select(region => region.RegionName));
        var (bar, parking, other) = (layout.SaveRegionInfo[0], layout.SaveRegionInfo[1], layout.SaveRegionInfo[2]);
        Assert.Equal((true, 4), (bar.Look, bar.ShowLevel));
        // Numbers keep two decimals. 0.125 and 0.375 are exact halves and go to the even digit,
        // 0.12 and 0.38. As floats, 1.005 and -2.675 lie slightly nearer to zero than written, so
        // they give 1 and -2.67.
        Assert.Equal(["0.12,2,0.38", "1,2,-2.67"], bar.MapItemData.Select(item => item.StartPosition));
        // The seat is tied to the table by the whole parts of the table's position, 0, 2 and 0.
        Assert.Equal("020", bar.MapItemData[1].RelationID);
        // The point stands at x 41 but carries the key of the barrier at 40, 0, 40, so the key
        // names the owner and not the point's own place.
        Assert.Equal("40040", parking.MovePointData[0].RelationID);
        Assert.Equal(3, Assert.Single(other.MapItemData).ModelType);

        Model Stand(string name, int type, int item, Vector3 place)
        {
            var model = new SceneObject(name, scene.Transform).Add<Model>();
            model.ModelType = type;
            model.ItemID = item;
            model.Transform.LocalPosition = place;
            model.Object.Add<BoxCollider>();
            return model;
        }
    }

    [Fact]
    public void File_names_cannot_escape_their_folder()
    {
        var files = FileSystemManager.GetInstance();
        var grid = new SaveMeshData();
        // Adding bar a second time replaces the first one and moves it to the end, which leaves
        // pool and then bar.
        foreach (var name in (string[])["bar", "pool", "bar"])
        {
            var region = new MeshData { saveName = name, areaMeshData = [new() { x = 1, z = 2, name = name }] };
            grid.AddSaveAreaMeshData(region, new(1.5f, 0, -2));
        }
        Assert.True(files.SerializeObjectToJson(grid, grid.mapId));
        var read = files.DecodeStreamToObject(StageFolder.PathOf("0"));
        Assert.Equal(["pool", "bar"], read.meshDataList.Select(region => region.saveName));
        Assert.Equal(new(1.5f, 0, -2), read.Parse(read.parentVec));

        // Names with a separator, a dot or a colon are refused with false and not with an
        // exception. A missing file, in contrast, throws when it is read.
        foreach (var name in (string[])["../../x", "", "a/b", "a.b", "c:\\x"])
            Assert.False(files.SerializeObjectToJson(grid, name));
        Assert.Throws<FileNotFoundException>(() => files.GetMapData("Map77"));
    }
}
