/*
 * Checks how the venue is built from the player's progress: which models, roofs, walls and signs
 * exist, at which level, and how they change as regions are finished, opened, occupied or dirtied.
 * The fixture prepares the areas before the start, and the tests then read the layout data and the
 * scene objects side by side, since both must agree. Later changes come through messages, map
 * calls or the passing of time. One test measures that a frame without events allocates no memory.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class MapBuildingTests
{
    [Fact]
    public void A_new_player_finds_the_first_areas_furnished_and_the_others_closed()
    {
        using var game = GameFixture.Start();
        Assert.Equal(["CakeCounter", "DiningTable", "GrillCounter", "HotCounter"], game.Kinds("restaurant"));
        Assert.Empty(game.Models("room_1"));
        Assert.Contains(game.Layout.LockRegionInfo, region => region.RegionName == "room_1");
        Assert.True(game.Roofs("VQ_K_wudingqiang001")!.IsActive);
        // The roof of a closed room also serves as its collider. Once the room is built, the
        // collider is an object with the room's own name, as the next test shows.
        Assert.Same(game.Roofs("VQ_K_wudingqiang001"), game.Venue.GetRegionColliderByName("room_1"));
        Assert.True(game.Venue.GetRegionBuildTypeGameObject("room_1", RegionBuildType.CanBuild)!.IsActive);
        Assert.False(game.Venue.GetRegionBuildTypeGameObject("room_1", RegionBuildType.Building)!.IsActive);

        var desk = game.Models("front_desk").First(model => model.Kind == "ReceptionDesk");
        // The layout keeps positions in map coordinates, and subtracting the shift of the map
        // gives the place in the scene.
        Assert.Equal(desk.StartPosition - ModelManager.GetMapShiftPos(), desk.Transform.Position);
        var check = game.Layout.MovePointDetails["front_desk"].First(point => point.ModelType == (int)NPCPointType.CheckInPoint);
        // The check-in point is tied to the desk by its key and must lie within four units of it,
        // or guests would check in away from the desk.
        Assert.Equal(desk.Key, check.RelationID);
        Assert.True(Vector3.Distance(desk.Transform.Position, check.StartPosition[0]) < 4);
    }

    [Fact]
    public void Built_facilities_are_shown_at_their_level()
    {
        using var game = GameFixture.Start(player => player.Area("room_1", 5).Area("triple_room_2", 12).Area("restaurant", 9));
        Assert.Equal(["Armchair", "Desk", "SingleBed", "VQ1_K_xishutaii"], game.Kinds("room_1"));
        // The model follows the level: at level 5 the room uses the 02 models, and at level 12 the
        // triple room uses the 03 models.
        Assert.All(game.Models("room_1"), model => Assert.EndsWith("02(Clone)", model.Name));
        Assert.All(game.Models("triple_room_2"), model => Assert.EndsWith("03(Clone)", model.Name));
        Assert.False(game.Roofs("VQ_K_wudingqiang001")!.IsActive);
        Assert.True(game.Roofs("room_1_open")!.IsActive);
        Assert.Equal("room_1", game.Venue.GetRegionColliderByName("room_1")!.Name);
        // The two rooms lie at different heights, so a centre with a fixed Y would fail one of
        // these checks.
        Assert.Equal(4.6f, game.Venue.GetRegionCentreByName("room_1").Y);
        Assert.Equal(8.3f, game.Venue.GetRegionCentreByName("triple_room_2").Y);

        // The kitchen's facilities and walls follow the restaurant's level.
        Assert.All(game.Layout.MapItemDetails["kitchen"], item => Assert.Equal(9, item.ModelLevel));
        var walls = game.Roofs("OrderArea")!.Transform.Children.Where(child => child.Name == "Wall").ToArray();
        // Assert.All passes on an empty collection, so the walls must be shown to exist first.
        Assert.NotEmpty(walls);
        Assert.All(walls, wall => Assert.Equal("VQ_G_xinchufang009", wall.Object.Get<MeshRenderer>()!.SharedMaterials[0].Name));
    }

    [Fact]
    public void The_shop_by_the_sea_follows_its_store()
    {
        using var game = GameFixture.Start(player =>
            player.Map(2).Area("local_store", 6).Area("shop", 3).Area("double_room_1", 2));
        // The shop was given level 3 of its own, yet its items take level 6 from the store.
        Assert.All(game.Layout.MapItemDetails["shop"], item => Assert.Equal(6, item.ModelLevel));
        Assert.NotEmpty(game.Models("double_room_1"));
        Assert.False(game.VenueObject("VQ2_G_dizuo/VQ2_G_wuding/VQ3_DCF_wuding001")!.IsActive);
        Assert.Equal("local_store", game.Venue.SpecialAreaName());
        Assert.True(game.Venue.IsOrderArea("shop"));
        Assert.False(game.Venue.IsSpecialArea("kitchen"));
    }

    [Fact]
    public void A_region_opens_when_its_time_is_over_and_not_before()
    {
        using var game = GameFixture.Start(player => player.Building("room_2", secondsLeft: 60));
        Assert.True(game.Venue.GetRegionBuildTypeGameObject("room_2", RegionBuildType.Building)!.IsActive);
        Assert.False(game.Venue.GetRegionBuildTypeGameObject("room_2", RegionBuildType.CanBuild)!.IsActive);
        // UnlockRegion refuses both a region whose time is still running and one that is not being
        // built at all.
        Assert.False(DataManager.Instance.UnlockRegion("room_2"));
        Assert.False(DataManager.Instance.UnlockRegion("room_1"));
        Assert.Empty(game.Models("room_2"));

        game.Run(61);
        // The answer is false again, but for another reason: the region was already opened while
        // the game ran, so there is nothing left to unlock. The models and the missing building
        // sign confirm it.
        Assert.False(DataManager.Instance.UnlockRegion("room_2"));
        Assert.NotEmpty(game.Models("room_2"));
        Assert.False(game.Venue.GetRegionBuildTypeGameObject("room_2", RegionBuildType.Building)!.IsActive);
        Assert.DoesNotContain(game.Layout.LockRegionInfo, region => region.RegionName == "room_2");
    }

    [Fact]
    public void Regions_show_whether_they_are_open_occupied_or_dirty()
    {
        using var game = GameFixture.Start(player => player.Area("room_1", 1));
        // The bar is not built yet, so its state is remembered but its sign stays hidden. The sign
        // appears once the build type is cleared further down.
        Bus.Fire(Msg.RegionOpenState, "bar", true);
        Assert.Equal("Open", game.Venue.isBarRegionOpen);
        Bus.Fire(Msg.RegionOpenState, "restaurant", false);
        Assert.True(game.Roofs("RegionOpenTips/restaurant|Close")!.IsActive);
        Assert.False(game.Roofs("RegionOpenTips/restaurant|Open")!.IsActive);
        Assert.False(game.Roofs("RegionOpenTips/bar|Open")!.IsActive);
        game.Venue.ChangeRegionBuildType("bar", RegionBuildType.Null);
        Assert.True(game.Roofs("RegionOpenTips/bar|Open")!.IsActive);

        game.Map.CheckIn("room_1");
        game.Map.DirtyRoom("room_1");
        Assert.True(game.Roofs("RegionCheckInType/room_1")!.IsActive);
        // The object with the room's own name among the roofs is the dirt mark, separate from the
        // mark for an occupied room. Checking out and finishing the cleaning take away one each.
        Assert.True(game.Roofs("room_1")!.IsActive);
        // The front desk has no cleaning state, so the change is refused.
        Assert.False(game.Venue.ChangeRegionCleanType("front_desk", true));
        game.Map.CheckOut("room_1");
        game.Map.ClearRoomFinish("room_1");
        Assert.False(game.Roofs("RegionCheckInType/room_1")!.IsActive);
        Assert.False(game.Roofs("room_1")!.IsActive);
    }

    [Fact]
    public void An_idle_frame_does_not_allocate()
    {
        using var game = GameFixture.Start();
        // The smallest amount over up to 300 frames counts, because early frames may still
        // allocate while things are set up or compiled. One frame with 0 bytes is enough and ends
        // the loop.
        var minimum = long.MaxValue;
        for (var i = 0; i < 300 && minimum > 0; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            // The world is stepped directly, which keeps the fixture's own work out of the
            // measurement.
            game.World.Frame(1 / 60f);
            minimum = Math.Min(minimum, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        Assert.Equal(0, minimum);
    }
}
