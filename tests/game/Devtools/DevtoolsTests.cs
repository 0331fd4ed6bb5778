using System.Numerics;
using Quarnel.Engine;
using Quarnel.Play;
using Quarnel.Rules;
using Quarnel.Samples;

namespace Quarnel.Game.Tests;

[Collection(nameof(StageFolder))]
public sealed class DevtoolsTests
{
    static ControlllManager Editor => World.Current.Scenes.Find("LayoutEditor")!.Get<ControlllManager>()!;

    static MapInfo Saved(string map = "1") => FileSystemManager.GetInstance().GetMapData(StageFolder.PathOf("Map" + map));

    [Theory]
    [InlineData("1")]
    [InlineData("2")]
    public void Saving_an_untouched_map_keeps_its_layout(string map)
    {
        using var game = OpenEditor(map);
        var before = Saved(map);
        game.Tap("Btn_save");
        var after = Saved(map);

        Assert.NotNull(after.MapMeshLength);
        (before.MapMeshLength, before.MapMeshWidth) = (after.MapMeshLength, after.MapMeshWidth);
        Assert.Equal(before.Write(), after.Write());
    }

    [Fact]
    public void Items_are_moved_turned_stamped_and_deleted_on_an_upper_floor()
    {
        using var game = OpenEditor();
        var before = Room(Saved());
        var bed = Editor.items.All.First(item => item.RegionName == "room_1" && item.Name.StartsWith("SingleBed"));
        var start = bed.Transform.Position;
        Editor.mCamera.LookAt(start);
        game.Tap(OnScreen(start + new Vector3(0, 0.4f, 0)));
        game.Drag(OnScreen(start + new Vector3(0, 0.4f, 0)), OnScreen(start + new Vector3(0, 0, -2)), seconds: 0.6f);
        game.Press(Key.Right);
        Assert.Equal(start.Y, bed.Transform.Position.Y, 0.1f);
        Assert.Equal(start.Z - 2, bed.Transform.Position.Z, 0.6f);

        game.Tap("Btn_edit");
        game.Tap(game.All<ItemAction>().Single(entry => entry.floderBtn.Get<Label>()!.Text == "rooms").floderBtn);
        var count = Editor.items.All.Count();
        game.World.Service<Input>().Press(Key.Shift);
        game.Drag(Center(game.Find("ItemView/Armchair01")), OnScreen(start), seconds: 0.2f);
        game.World.Service<Input>().Release(Key.Shift);
        var stamped = Editor.items.All.Count() - count;
        Assert.True(stamped > 1);
        game.Tap(OnScreen(Editor.items.All.Last().Transform.Position + new Vector3(0, 0.4f, 0)));
        game.Press(Key.Delete);
        Assert.Equal(count + stamped - 1, Editor.items.All.Count());

        game.Tap("Btn_save");
        var savedBed = Room(Saved()).Single(item => item.ItemID == bed.ItemID);
        Assert.Equal(LayoutText.FormatPosition(bed.Transform.Position), savedBed.StartPosition);
        Assert.NotEqual(before.Single(item => item.ItemID == bed.ItemID).StartRotation, savedBed.StartRotation);

        static List<ItemInfo> Room(MapInfo map) => map.SaveRegionInfo.Single(region => region.RegionName == "room_1").MapItemData;
    }

    [Fact]
    public void A_painted_region_is_saved_with_its_markers_and_a_cancelled_load_changes_nothing()
    {
        using var game = OpenEditor();
        var corner = new Vector3(3, 0, 3);
        Editor.mCamera.LookAt(corner);
        game.Tap("Btn_editmap");
        game.Tap(OnScreen(corner));
        game.Tap(OnScreen(corner + Vector3.UnitX));
        game.Tap("AddRegionInput");
        game.Type("garden");
        game.Tap("Btn_addRegion");
        game.Tap("Btn_saveRegion");
        game.Tap("Btn_load");
        game.Tap("LocalDialog(Clone)/Close");
        game.Tap("Btn_save");

        game.Tap("Btn_delete");
        game.Tap("Btn_load");
        game.Tap("LocalDialog(Clone)/Map1");
        var garden = Editor.drawMeshMain.Regions.Single(region => region.saveName == "garden");
        Assert.Equal([(3, 3), (4, 3)], garden.areaMeshData.Select(cell => (cell.x, cell.z)));
        Assert.Equal(2, Editor.items.All.Count(item => item.RegionName == "garden"));

        var solids = new SaveMeshData { meshDataList = [garden] }.CreateGameMesh();
        Assert.Equal((0, -1), (solids.GetDataLevel("garden"), solids.GetDataLevel("bar")));
    }

    [Fact]
    public void A_key_of_the_button_table_keeps_the_shape_of_its_first_listener()
    {
        using var world = new World(new SilentHost());
        var sum = 0;
        CallBack<int> add = number => sum += number;
        ButtonManager.AddListener(BtnType.Btn_edit, add);
        ButtonManager.AddListener(BtnType.Btn_edit, add);
        ButtonManager.RemoveListener(BtnType.Btn_edit, add);
        ButtonManager.Broadcast(BtnType.Btn_edit, 5);
        ButtonManager.Broadcast(BtnType.Btn_drawMesh, 7);

        Assert.Equal(5, sum);
        Assert.Throws<InvalidOperationException>(() => ButtonManager.Broadcast(BtnType.Btn_edit));
        Assert.Throws<InvalidOperationException>(() => ButtonManager.AddListener(BtnType.Btn_edit, new CallBack(() => { })));
    }

    [Fact]
    public void A_tester_gets_diamonds_from_the_console_and_hides_the_hud()
    {
        using var game = GameFixture.Start(player => player.Diamonds(0), new() { Settings = new() { DebugMod = true, Tester = true } });
        game.Tap("OpenConsole");
        game.Get<TextField>("Console/Command").Text = "AddDiamond||70";
        game.Tap("Console/Ok", wait: 3);
        Assert.Equal(70, game.Player.m_diamondNum);
        game.Tap("HideHud");
        Assert.False(game.Shown("StoreButton"));
        game.Tap("HideHud");
        Assert.True(game.Shown("StoreButton"));
    }

    [Fact]
    public void The_sample_walker_goes_round_the_wall()
    {
        using var game = GameFixture.Start();
        game.World.Scenes.Load("Samples");
        game.Run(1);
        Assert.Equal("30", game.Text("Fps"));
        var sample = game.Get<TestAI>();
        sample.MoveToTarget(Utils.SceneHelper.Instance.GetShortestPath(0, 2));
        game.WaitUntil(() => sample.Player.Position.Z > 4);
        game.WaitUntil(() => sample.Player.Position == new Vector3(4, 0, 0));
    }

    static GameFixture OpenEditor(string map = "1")
    {
        if (Directory.Exists(StageFolder.Folder)) Directory.Delete(StageFolder.Folder, recursive: true);
        var game = GameFixture.Start();
        ControlllManager.Open(map);
        game.Run(0.5f);
        return game;
    }

    static Vector2 OnScreen(Vector3 position) => Editor.mCamera.Get<Camera>()!.ToScreen(position).AsVector2();

    static Vector2 Center(SceneObject control) =>
        World.Current.Service<Canvases>().ToScreen(((RectTransform)control.Transform).Center);
}
