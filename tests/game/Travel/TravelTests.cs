using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class TravelTests
{
    static readonly string[] tileParts = ["Here", "Lock", "Time", "Go", "Open", "Later", "Need", "Dispatch"];

    [Fact]
    public void A_tap_zooms_in_on_an_area_and_a_second_tap_zooms_out()
    {
        using var game = GameFixture.Start();
        var controller = CameraController.Instance;

        foreach (var area in (string[])["front_desk", "triple_room_1", "restaurant"])
        {
            game.TapArea(area);
            Assert.Equal(area == "restaurant", controller.IsProductionAreaCamera());
            Assert.InRange(controller.Get<Camera>()!.Size, 9, 20);
            if (area == "restaurant") continue;
            Assert.Equal(540, controller.CurCamera()!.ToScreen(game.Venue.GetRegionCentreByName(area)).X, 1);

            game.TapArea(area);
            Assert.Equal(30, controller.CurCamera()!.Size);
        }

        controller.ChangeCamera(CameraType.Main);
        game.Run(1.2f);
        var hall = game.Venue.EquipParent.Find("front_desk")!.Object.Get<BoxCollider>()!.Bounds;
        game.Tap(hall.Center with { Y = hall.Center.Y + 2, Z = hall.Max.Z });
        Assert.InRange(controller.CurCamera()!.Size, 9, 20);
    }

    [Fact]
    public void Stars_open_the_next_map_and_the_player_can_go_there_and_back()
    {
        using var game = GameFixture.Start(player => player.Stars(3));

        game.Tap("SelectMapButton");
        var window = game.Get<SelectMapProperty>();
        Assert.Equal(["Map1", "Map2", "Map3", "Map4", "Map5"], game.All<SelectMapItem>().Select(tile => tile.Name));
        Assert.Equal("3/5", window.starRatioText.Text);
        Assert.Equal(["Here"], PartsOf("Map1"));
        Assert.Equal(["Open"], PartsOf("Map2"));
        Assert.Equal(["Lock", "Later"], PartsOf("Map3"));
        Assert.Equal(["Lock", "Need"], PartsOf("Map4"));
        Assert.Equal("3/10", game.Text("Map4/Need"));

        game.Tap("Map2/Open");
        game.WaitForLevel();
        Assert.Equal(("2", "1"), (game.Player.m_mapId, game.Player.PrevMapId));
        Assert.NotEmpty(game.Models("local_store"));
        Assert.Equal("music_2", Music());

        game.Tap("SelectMapButton");
        Assert.Equal(["Time", "Go"], PartsOf("Map1"));
        Assert.Equal(["Here", "Dispatch"], PartsOf("Map2"));

        game.Tap("Map1/Go");
        game.WaitForLevel();
        Assert.Equal(("1", "2"), (game.Player.m_mapId, game.Player.PrevMapId));
        Assert.NotEmpty(game.Models("restaurant"));

        string[] PartsOf(string tile) => [.. tileParts.Where(part => game.Shown($"{tile}/{part}"))];

        static string? Music() => AudioMannager.Instance.Object.Components.OfType<AudioSource>()
            .Single(source => source.Group == SoundGroup.Music && source.IsPlaying).Clip?.Name;
    }
}
