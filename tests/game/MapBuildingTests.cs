/*
 * Starts the game on map 1 with nothing built beyond the starting areas, then checks which regions
 * are furnished, which stay locked and where the desk stands.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class MapBuildingTests
{
    [Fact]
    public void A_new_player_finds_the_first_areas_furnished_and_the_others_closed()
    {
        using var game = new MapGame();
        Assert.Equal(["CakeCounter", "DiningTable", "GrillCounter", "HotCounter"], game.Models("restaurant").Select(model => model.Kind).Distinct().Order());
        Assert.Empty(game.Models("room_1"));
        // Null stands for both cases here: no collider object, or one that is inactive.
        Assert.Null(game.Venue.GetRegionColliderByName("room_1") is { IsActive: true } box ? box.Get<BoxCollider>() : null);
        Assert.Contains(game.Map.LockRegionInfo, region => region.RegionName == "room_1");
        var desk = game.Models("front_desk").First(model => model.Kind == "ReceptionDesk");
        Assert.Equal(desk.StartPosition - ModelManager.GetMapShiftPos(), desk.Transform.Position);
    }
}
