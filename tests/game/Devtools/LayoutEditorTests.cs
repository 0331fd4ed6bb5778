/*
 * Drives the layout editor with taps, drags and keys and checks both the models in the scene and
 * the files it writes. Each test gets its own game and temporary folder from the field
 * initializers; the constructor points the file manager at that folder, and Dispose removes both.
 * A test calls Open first, then aims at the scene through OnScreen, which projects world positions
 * with the current camera. Saved reads a written layout back, and PaintGarden makes the region
 * that the saving and exporting tests share.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class LayoutEditorTests : IDisposable
{
    /// <summary>
    /// Lifts a click from the floor to the body of an item. Clicks meant for a model add it, while
    /// drop targets on the floor do not.
    /// </summary>
    static readonly Vector3 aboveFloor = new(0, 0.4f, 0);

    readonly string root = Directory.CreateTempSubdirectory("quarnel-editor-").FullName;
    readonly GameFixture game = GameFixture.Start(options: new() { Screen = new(1600, 900) });

    /// <summary>
    /// Runs after the field initializers, so the game has already started, and no test has opened
    /// the editor yet.
    /// </summary>
    public LayoutEditorTests() => FileSystemManager.GetInstance().Root = root;

    /// <summary>
    /// Looked up on each use, since the editor exists only after Open.
    /// </summary>
    static ControlllManager Editor => ControlllManager.Instance;

    Input Input => game.World.Service<Input>();

    public void Dispose()
    {
        // The game ends before its folder is deleted, so that it no longer uses files there.
        game.Dispose();
        Directory.Delete(root, recursive: true);
    }

    [Fact]
    public void Opening_writes_nothing_and_saving_an_untouched_map_keeps_its_layout()
    {
        Open();
        Assert.Empty(Directory.GetFileSystemEntries(root));
        // The list is taken before the first save, so files written in the loop cannot change it.
        foreach (var template in StageFolder.Layouts.ToList())
        {
            game.Tap("Btn_load");
            game.Tap($"LocalDialog(Clone)/{template.Name}Template");
            game.Tap("Btn_save");

            var (before, after) = (StageFolder.ReadLayout(template)!, Saved(template.Name));
            // The two grid sizes are copied over so that they do not count in the comparison; the
            // rest of the text must match exactly.
            before.MapMeshLength = after.MapMeshLength;
            before.MapMeshWidth = after.MapMeshWidth;
            Assert.Equal(before.Write(), after.Write());
        }
    }

    [Fact]
    public void A_bed_is_moved_and_turned_on_an_upper_floor_and_the_edited_game_reads_the_saved_layout()
    {
        Open();
        var bed = Bed();
        var (start, turn) = (bed.Transform.Position, bed.Transform.Rotation);
        // The target is the floor point of the cell two steps lower in Z, so its height comes from
        // the grid and not from the bed.
        var target = Editor.drawMeshMain.Grid.FloorOf(new((int)start.X, (int)start.Z - 2));
        game.Drag(OnScreen(start + aboveFloor), OnScreen(target), seconds: 0.6f);
        game.Press(Key.Right);
        game.Tap("Btn_save");
        Assert.Equal("Saved Assets/Resources/Stage/Map1.json", game.Text("Message"));

        // In this load mode the name Map1 still gives the packaged layout, in which the bed is
        // unchanged. Only the editor mode below reads the file just saved.
        Assert.Equal(bed.Source, BedIn(FileSystemManager.GetInstance().GetMapData("Map1")));
        GameConfigs.LoadMode = AssetLoadMode.Editor;
        var edited = BedIn(FileSystemManager.GetInstance().GetMapData("Map1"));
        // The mode is static and would otherwise carry over into later tests.
        GameConfigs.LoadMode = AssetLoadMode.Package;
        Assert.Equal($"{target.X},4.1,{target.Z}", edited.StartPosition);
        var turned = turn * Angles.ToRotation(0, 45, 0);
        // One press of the key turns the bed by 45 degrees. A quaternion and its negative mean the
        // same rotation, so the absolute dot product is compared with 1.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(turned, LayoutText.Rotation(edited.StartRotation))), 1e-4f);

        // Single also fails if the region or the item turns up twice, so moving the bed must not
        // leave a copy behind.
        ItemInfo BedIn(MapInfo map) => map.SaveRegionInfo.Single(region => region.RegionName == "room_1")
            .MapItemData.Single(item => item.ItemID == bed.ItemID);
    }

    [Fact]
    public void Sofas_are_stamped_selected_together_and_deleted()
    {
        Open();
        var count = Editor.items.All.Count();
        var (first, last) = (new Vector3(3, 0, 9), new Vector3(9, 0, 3));
        Editor.mCamera.LookAt(last);
        game.Tap("Btn_edit");
        game.Tap("Folders/rooms/Btn_floder");
        game.Tap("ItemView/Sofa01");
        // A plain tap on an entry of the picker places nothing; it takes a drag into the scene.
        Assert.Equal(count, Editor.items.All.Count());

        Input.Down(0, ScreenPoints.Of(game.Find("ItemView/Sofa01")));
        game.Run(0.1f);
        // With Shift held, the drag stamps a sofa on each cell it reaches. The path comes back to
        // the first cell, which must not get a second one.
        Input.Press(Key.Shift);
        foreach (var cell in (Vector3[])[first, new(6, 0, 6), first, last])
        {
            Input.Move(0, OnScreen(cell));
            // The pause gives the editor frames in which to see the pointer on this cell before it
            // moves on.
            game.Run(0.1f);
        }
        Input.Up(0, OnScreen(last));
        Input.Release(Key.Shift);
        game.Run(1);
        // New models are listed last, so skipping the old count leaves just the stamped sofas in
        // the order of the stroke.
        Assert.Equal([first, new(6, 0, 6), last], Editor.items.All.Skip(count).Select(sofa => sofa.Transform.Position));

        Input.Press(Key.Control);
        // A click with Control toggles. The first sofa is clicked twice and drops out again, so
        // two of the three are selected, and deleting leaves the first.
        foreach (var cell in (Vector3[])[first, new(6, 0, 6), last, first]) game.Tap(OnScreen(cell + aboveFloor));
        Input.Release(Key.Control);
        Assert.Equal("2 items selected", game.Text("Selection"));
        game.Press(Key.Delete);
        Assert.Equal(first, Editor.items.All.Skip(count).Single().Transform.Position);

        // Dropping the remaining sofa at this spot removes it, which brings the count back to the
        // start.
        game.Drag(OnScreen(first + aboveFloor), OnScreen(new(4, 0, -4)), seconds: 0.6f);
        Assert.Equal(count, Editor.items.All.Count());
    }

    [Fact]
    public void The_selection_is_previewed_upgraded_nudged_and_replaced_but_not_while_typing()
    {
        Open();
        var bed = Bed();
        var (level, start) = (bed.ModelLevel, bed.Transform.Position);
        game.Tap(OnScreen(start + aboveFloor));
        game.Press(Key.V);
        Assert.NotNull(bed.Transform.Find("Preview"));
        // The preview only shows the next look; the level itself must stay as it was.
        Assert.Equal(level, Selected().ModelLevel);

        game.Press(Key.Z);
        // Reads the selection and not the variable bed, so the check holds even if the upgrade
        // puts another model in its place. Region and position must carry over.
        Assert.Equal((level + 1, "room_1", start), (Selected().ModelLevel, Selected().RegionName, Selected().Transform.Position));
        game.Press(Key.W);
        var nudged = Selected().Transform.Position;
        // One nudge raises both X and Z, so the key moves the item diagonally to the axes of the
        // grid.
        Assert.True(nudged.X > start.X && nudged.Z > start.Z);

        var sofa = EditorChoice.OfTemplate("Sofa02")!;
        game.Tap("InputID");
        // The text field has the focus and takes this key. If it reached the editor, the bed would
        // be deleted and Single in Selected would throw.
        game.Press(Key.Delete);
        game.Type($"{sofa.ItemId}");
        game.Tap("Swap");
        Assert.Equal(sofa, EditorChoice.Of(Selected()));
        Assert.Equal(("room_1", nudged), (Selected().RegionName, Selected().Transform.Position));

        static Model Selected() => Editor.itemManager.Selection.Single();
    }

    [Fact]
    public void The_picker_unfolds_sub_folders_hides_those_without_facilities_and_adds_a_model_by_its_item_id()
    {
        // The files stay empty, since the picker needs only their folders and names. The folder
        // marks holds a move point and no facility, so it is missing from the list expected below.
        foreach (var file in (string[])["rooms/Desk01.xml", "rooms/soft/Sofa01.xml", "marks/move_point.xml"])
        {
            var path = Path.Join(root, "models", file);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            File.WriteAllText(path, "");
        }
        GameConfigs.Locations = GameConfigs.Locations with { ContentFolder = root };
        Open();
        game.Tap("Btn_edit");
        game.Tap("Folders/rooms/Btn_switch");
        // Unfolding rooms inserts its sub folder right behind it, which makes rooms/soft the
        // element at index 1.
        Assert.Equal(["rooms", "rooms/soft", "points"], game.All<ItemAction>().Select(folder => folder.Name));
        game.Tap(game.All<ItemAction>().ElementAt(1).floderBtn);

        game.Tap("InputID");
        game.Type($"{EditorChoice.OfTemplate("Desk02")!.ItemId}");
        game.Tap("Btn_getmodel");
        // Desk02 has no file in the folder. It is found by its item id alone and goes in front of
        // the entries of the open folder.
        Assert.Equal(["Desk02", "Sofa01"], game.All<ModelEntry>().Select(entry => entry.Name));
    }

    [Fact]
    public void The_camera_keeps_the_ground_under_the_pointer_when_it_pans_and_zooms()
    {
        Open();
        // The screen is 1600 by 900, so (800, 450) is its middle, where LookAt puts the ground
        // point.
        var (ground, center, aside) = (new Vector3(20, 0, 20), new Vector2(800, 450), new Vector2(1000, 300));
        Editor.mCamera.LookAt(ground);
        Input.Move(0, center);
        game.Press(Key.MouseMiddle);
        // The middle button turns the camera to look straight down.
        Assert.Equal(-1, Editor.mCamera.Transform.Forward.Y, 0.001f);
        Input.Press(Key.MouseRight);
        // The drag has to begin while the pointer is still in the middle, so a few frames pass
        // before it moves.
        game.Run(0.1f);
        Input.Move(0, aside);
        game.Run(0.1f);
        Input.Release(Key.MouseRight);
        var size = Editor.mCamera.Camera.Size;
        Input.Scroll(3);
        game.Run(0.1f);

        Assert.True(Editor.mCamera.Camera.Size < size);
        // The ground point was grabbed in the middle and dragged to the new pointer position.
        // After zooming in it must still be there, to within one pixel.
        Assert.Equal(0, Vector2.Distance(aside, OnScreen(ground)), 1f);
    }

    [Fact]
    public void A_painted_region_is_saved_with_its_markers_and_a_cancelled_or_failed_load_changes_nothing()
    {
        Open();
        PaintGarden();
        game.Tap("Btn_load");
        game.Tap("LocalDialog(Clone)/Close");
        game.Tap("Btn_save");
        var broken = Saved("Map1");
        // Two numbers instead of three make the position unreadable, so loading Map2 fails.
        broken.SaveRegionInfo[0].MapItemData[0].StartPosition = "1,2";
        File.WriteAllText(StageFolder.PathOf("Map2"), broken.Write());
        // Announced before the load, as the error is part of this test.
        game.ExpectError("Map2.json cannot be opened");
        game.Tap("Btn_load");
        game.Tap("LocalDialog(Clone)/Map2");
        AssertGarden();

        // Clears the scene, so the garden checked at the end can only come from the saved file.
        game.Tap("Btn_delete");
        Assert.Empty(Editor.items.All);
        game.Tap("Btn_load");
        game.Tap("LocalDialog(Clone)/Map1");
        AssertGarden();

        static void AssertGarden()
        {
            // The region covers the eight cells from x = 3 to 10. Its markers stand on the first
            // six, x = 3 to 8.
            Assert.Equal(Enumerable.Range(3, 8).Select(x => (x, 3)), Garden().areaMeshData.Select(cell => (cell.x, cell.z)));
            Assert.Equal(Enumerable.Range(3, 6).Select(x => new Vector3(x, 0, 3)),
                Editor.items.All.Where(item => item.RegionName == "garden").Select(point => point.Transform.Position));
        }
    }

    [Fact]
    public void An_exported_grid_is_imported_into_a_smaller_one_and_becomes_solid()
    {
        Open();
        PaintGarden();
        game.Tap("RegionView/garden/IsRule");
        // Opens the panel for exporting and importing grids.
        game.Press(Key.J);
        game.Tap("GridFile/Export");
        Assert.Equal("Saved 1.json", game.Text("GridFile/State"));

        game.Tap("Btn_delete");
        game.Get<TextField>("Length").Text = "6";
        game.Tap("Btn_creat");
        game.Tap("GridFile/Import");
        game.Tap("LocalDialog(Clone)/1");
        // The region keeps its eight stored cells, from x = 3 to 10, but a grid of length 6
        // contains just x = 3, 4 and 5 of them.
        Assert.Equal((8, 3), (Garden().areaMeshData.Count, Editor.drawMeshMain.Grid.CellsOf(Garden()).Count()));

        var solids = new SaveMeshData { meshDataList = [Garden()] }.CreateGameMesh();
        // The result is the index of the region by name, or -1 for a name that is not in the list.
        Assert.Equal((0, -1), (solids.GetDataLevel("garden"), solids.GetDataLevel("bar")));
        // Cells are one unit wide, so the solid spans all eight stored cells.
        Assert.Equal(8, solids.Single().GetBelow<MeshCollider>()!.Bounds.Size.X);
    }

    /// <summary>
    /// Passes a full path, so the file itself is read; a bare name such as Map1 depends on the load
    /// mode.
    /// </summary>
    static MapInfo Saved(string name) => FileSystemManager.GetInstance().GetMapData(StageFolder.PathOf(name));

    static MeshData Garden() => Editor.drawMeshMain.Regions.Single(region => region.saveName == "garden");

    /// <summary>
    /// The result holds only for the present camera, so call it after LookAt and not before.
    /// </summary>
    static Vector2 OnScreen(Vector3 position) => Editor.mCamera.Camera.ToScreen(position).AsVector2();

    /// <summary>
    /// Also turns the camera to the bed, so that it can be clicked at once.
    /// </summary>
    static Model Bed()
    {
        var bed = Editor.items.All.First(item => item.RegionName == "room_1" && item.Name.StartsWith("SingleBed"));
        Editor.mCamera.LookAt(bed.Transform.Position);
        return bed;
    }

    [Theory]
    [InlineData("1")]
    [InlineData("2")]
    [InlineData("4")]
    [InlineData("5")]
    [InlineData("101")]
    [InlineData("102")]
    public void The_pointer_picks_the_floor_that_is_seen(string map)
    {
        // Projects the floor point of each region cell to the screen and sends a ray back through
        // it, which must hit the same cell. A wrong height would make the ray end in a neighbour,
        // so maps with different floors are tried.
        Open(map);
        var grid = Editor.drawMeshMain.Grid;
        var camera = Editor.mCamera.Camera;
        var cells = Editor.drawMeshMain.Regions.SelectMany(grid.CellsOf).Distinct().ToList();
        // Without this, a map with no cells would pass the comparison below unnoticed.
        Assert.NotEmpty(cells);
        Assert.Equal(cells, cells.Select(cell => grid.CellAt(camera.ToRay(OnScreen(grid.FloorOf(cell))))!.Value));
    }

    [Fact]
    public void A_deck_that_is_dragged_in_the_sunken_zoo_stays_on_the_ground_and_an_empty_region_is_refused()
    {
        Open("101");
        var item = Editor.items.All.First(item => item.RegionName == "grassland_fauna" && !EditorChoice.Of(item).IsPoint);
        // The ground here lies at -3.5, so the drop must take its height from the grid and not
        // from zero.
        var target = new Vector3(24, -3.5f, 40);
        Editor.mCamera.LookAt(item.Transform.Position);
        game.Drag(OnScreen(item.Transform.Position + aboveFloor), OnScreen(target), seconds: 0.6f);
        Assert.Equal(target, item.Transform.Position);

        var regions = Editor.drawMeshMain.Regions.Count;
        game.Tap("Btn_editmap");
        // No cell has been painted, so the editor answers with a message and adds no region.
        game.Tap("Btn_saveRegion");
        Assert.Equal("Select the region's cells first", game.Text("Message"));
        Assert.Equal(regions, Editor.drawMeshMain.Regions.Count);
    }

    void Open(string map = "1")
    {
        ControlllManager.Open(map);
        // Gives the editor time to build the map before the first click.
        game.Run(0.5f);
    }

    /// <summary>A row of eight cells, painted in one fast stroke.</summary>
    void PaintGarden()
    {
        // The cells must be in view before the stroke is projected. The order then matters: paint,
        // name, add the region, and save it.
        Editor.mCamera.LookAt(new(3, 0, 3));
        game.Tap("Btn_editmap");
        game.Drag(OnScreen(new(3, 0, 3)), OnScreen(new(10, 0, 3)), seconds: 0.5f);
        game.Tap("AddRegionInput");
        game.Type("garden");
        game.Tap("Btn_addRegion");
        game.Tap("Btn_saveRegion");
    }
}
