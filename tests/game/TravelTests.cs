/*
 * Drives a MapGame with raw pointer input to test the camera zoom and travel between the first two
 * maps. Taps are sent as a press and a release at a screen point, followed by simulated time in
 * which the game reacts. The camera test projects world positions through the current camera,
 * while the travel test converts the centres of buttons through the canvas service. Its helpers
 * share the window variable, which must be fetched again after a journey because the old window
 * belongs to the map that was left.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class TravelTests
{
    [Fact]
    public void A_tap_zooms_in_on_an_area_and_a_second_tap_zooms_out()
    {
        using var game = new MapGame();
        var controller = CameraController.Instance;
        foreach (var area in (string[])["front_desk", "triple_room_1", "restaurant"])
        {
            var place = game.Venue.GetRegionCentreByName(area);
            Tap(place);
            // The restaurant switches to the production camera, which the centring and the second
            // tap below do not apply to, so the loop goes on after the size check.
            Assert.Equal(area == "restaurant", controller.IsProductionAreaCamera());
            Assert.InRange(controller.Get<Camera>()!.Size, 9, 20);
            if (area == "restaurant") continue;
            Assert.Equal(540, controller.CurCamera()!.ToScreen(place).X, 1);
            Tap(place);
            // Size 30 is the zoomed-out view; a size from 9 to 20 counts as zoomed in.
            Assert.Equal(30, controller.CurCamera()!.Size);
        }
        // The loop ended in the production view of the restaurant, so the main camera is restored
        // before the hall is tapped.
        controller.ChangeCamera(CameraType.Main);
        game.Run(1.2f);
        var hall = ModelManager.Instance.EquipParent.Find("front_desk")!.Object.Get<BoxCollider>()!.Bounds;
        // Aims 2 units above the centre on the far Z side of the box, to show that a tap away from
        // the area's centre selects it too.
        Tap(hall.Center with { Y = hall.Center.Y + 2, Z = hall.Max.Z });
        Assert.InRange(controller.CurCamera()!.Size, 9, 20);

        // The place is projected when the tap is made, because the camera has moved since the last
        // one. The 1.2 seconds afterwards let the zoom come to rest before its size is read.
        void Tap(Vector3 place)
        {
            var point = controller.CurCamera()!.ToScreen(place);
            game.World.Service<Input>().Down(0, new(point.X, point.Y));
            game.World.Service<Input>().Up(0, new(point.X, point.Y));
            game.Run(1.2f);
        }
    }

    [Fact]
    public void Stars_open_the_next_map_and_the_player_can_go_there_and_back()
    {
        // Five areas at level 8 give the stars for map 2. The expected ratio is computed from the
        // player's data, so it does not depend on the number of stars these levels yield.
        using var game = new MapGame(("bar", 8), ("swim_pool", 8), ("restaurant", 8), ("front_desk", 8), ("rest_area", 8));
        var window = Maps();
        Assert.Equal(["Map1", "Map2", "Map3", "Map4", "Map5"], window.initParent.Children.Select(tile => tile.Name));
        Assert.Equal($"{game.Player.GetCurMapData().StarNum}/5", window.starRatioText.Text);
        Assert.Equal(["Here"], Shown("Map1", "Here", "Lock", "Go", "Open", "Later", "Dispatch"));
        Assert.Equal(["Open"], Shown("Map2", "Here", "Lock", "Go", "Open", "Later", "Dispatch"));
        Assert.Equal(["Lock", "Later"], Shown("Map3", "Here", "Lock", "Go", "Open", "Later", "Dispatch"));
        Assert.Equal(["Lock", "Need"], Shown("Map4", "Lock", "Go", "Open", "Later", "Need"));
        Assert.Equal($"{window.CurStarSum}/10", window.initParent.Find("Map4")!.Object.Get<SelectMapItem>()!.askSumText.Text);

        Travel("Map2", "Open");
        Assert.Equal(("2", "1"), (game.Player.m_mapId, game.Player.PrevMapId));
        Assert.NotEmpty(game.Models("local_store"));
        Assert.Equal("music_2", Music());
        window = Maps();
        Assert.Equal(["Time", "Go"], Shown("Map1", "Here", "Lock", "Time", "Go", "Open", "Dispatch"));
        Assert.Equal(["Here", "Dispatch"], Shown("Map2", "Here", "Lock", "Time", "Go", "Open", "Dispatch"));
        Travel("Map1", "Go");
        Assert.Equal(("1", "2"), (game.Player.m_mapId, game.Player.PrevMapId));
        Assert.NotEmpty(game.Models("restaurant"));

        string? Music() => AudioMannager.Instance.Object.Components.OfType<AudioSource>()
            .Single(source => source.Group == SoundGroup.Music && source.IsPlaying).Clip?.Name;

        // Opens the map window and returns the instance that belongs to the current scene.
        SelectMapProperty Maps()
        {
            Tap(game.World.Scenes.Find("Canvas")!.Transform.FindDeep("SelectMapButton")!);
            return ServiceUpManage.instance!.selectMapProperty!;
        }

        // The flag is cleared before the tap; otherwise it would still be set from the previous
        // load and the loop would end at once. The loop waits at most 300 × 0.1 = 30 seconds and
        // does not fail itself, leaving that to the assertions after it.
        void Travel(string tile, string button)
        {
            game.IsLoaded = false;
            Tap(window.initParent.Find(tile)!.FindDeep(button)!);
            for (var left = 300; !game.IsLoaded && left > 0; left--) game.Run(0.1f);
        }

        void Tap(Transform button)
        {
            var point = game.World.Service<Canvases>().ToScreen(((RectTransform)button).Center);
            game.World.Service<Input>().Down(0, point);
            game.World.Service<Input>().Up(0, point);
            game.Run(0.5f);
        }

        // Returns the active parts in the order of the arguments. A part missing from the tile
        // throws instead of counting as hidden, so a misspelled name is noticed.
        string[] Shown(string tile, params string[] parts) =>
            [.. parts.Where(part => window.initParent.Find(tile)!.FindDeep(part)!.Object.IsActive)];
    }
}
