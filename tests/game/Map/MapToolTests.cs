/*
 * Calls operations that normal play does not need, such as loading another map's scenery, adding a
 * parking point or fading the mini map, and checks their effect in a started game. Several of them
 * are routines, so a test starts them with StartRoutine and then lets the game run until the
 * effect is due.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>Operations of the venue that only tools and testers use.</summary>
public sealed class MapToolTests
{
    [Fact]
    public void Another_map_s_scenery_is_created_where_that_map_lies()
    {
        using var game = GameFixture.Start();
        // Without loaded maps the call returns null; LoadMaps fills the Maps collection over
        // several frames, hence the wait.
        Assert.Null(game.Venue.CreatMap(101));
        game.Venue.StartRoutine(game.Venue.LoadMaps());
        game.WaitUntil(() => game.Venue.Maps.Count > 0);

        var zoo = game.Venue.CreatMap(101)!;
        Assert.Equal(new(-53, 0, -34.2f), zoo.Transform.Position);
        Assert.NotNull(zoo.Transform.Find("VQ101_G_wuding"));
    }

    [Fact]
    public void A_parking_point_is_added_once_and_its_smoke_ends()
    {
        using var game = GameFixture.Start();
        var points = game.Layout.MovePointDetails["parking_area"];
        var (count, model) = (points.Count, game.Models("parking_area")[0]);
        var item = new ItemInfo { RegionName = "parking_area" };

        game.Venue.CreatParkingPoint(item, 7, itemEff: true, model.Object);
        // The second call at the same place adds no point, and its 0 does not overwrite the ItemID
        // 7 from the first.
        game.Venue.CreatParkingPoint(item, 0, itemEff: false, model.Object);

        Assert.Equal((count + 1, (int)NPCPointType.NormalCarPoint, 7), (points.Count, points[^1].ModelType, item.ItemID));
        Assert.Equal(points[^1].StartPosition[0], model.yanwu!.Transform.Position);
        game.Run(2.1f);
        // The smoke lasts about two seconds; afterwards both the flag and the reference must be
        // reset.
        Assert.Equal((false, null), (model.YanwuEff, model.yanwu));
    }

    [Fact]
    public void The_mini_map_fades_out_after_a_second_and_in_again()
    {
        using var game = GameFixture.Start();
        var (miniMap, plan) = (game.Get<MiniMap>(), game.Get<Image>("MiniMap/Map1"));
        // The sign chooses the direction. Fading out leaves the plan fully visible for the first
        // 0.9 seconds and is complete by 1.9.
        miniMap.StartRoutine(miniMap.ChangeMiniMapColor(-0.3f));
        game.Run(0.9f);
        Assert.Equal(1, plan.Color.A);
        game.Run(1);
        Assert.Equal(0, plan.Color.A);
        miniMap.StartRoutine(miniMap.ChangeMiniMapColor(0.3f));
        game.Run(1);
        Assert.Equal(1, plan.Color.A);
    }

    [Fact]
    public void The_delayed_load_and_the_ordinary_one_load_the_level_once()
    {
        using var game = GameFixture.Start();
        // The count before the scene change is the baseline, because the start of the game has
        // already loaded a map.
        var loads = game.Fired(Msg.LoadingMapFinish).Count;
        game.World.Scenes.Load("ChangeScene");
        game.WaitUntil(() => game.All<ChangeScene>().Any());
        // The scene loads the level by itself as well, so two loads compete and only one may
        // finish.
        game.Get<ChangeScene>().StartRoutine(game.Get<ChangeScene>().LoadDelay());
        game.Run(6);
        Assert.Equal(loads + 1, game.Fired(Msg.LoadingMapFinish).Count);
    }

    [Fact]
    public void The_star_total_is_split_into_whole_maps_and_a_rest()
    {
        using var game = GameFixture.Start(player => player.Stars(5).Map(2).Stars(2));
        game.Tap("SelectMapButton");
        var window = game.Get<SelectMapProperty>();
        // Five stars on the first map fill one whole map, and the two on the second are the rest.
        Assert.Equal((1, 2), (window.GetRenderStarIndex(), window.GetRenderStarSurplus()));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_test_keys_work_only_in_a_tester_build(bool isTester)
    {
        using var game = GameFixture.Start(options: new() { Settings = new() { DebugMod = isTester } });
        game.Press(Key.C);
        // The C key switches the old roofs on only when DebugMod is set; otherwise it must do
        // nothing.
        Assert.Equal(isTester, game.Roofs("Old")!.IsActive);
    }
}
