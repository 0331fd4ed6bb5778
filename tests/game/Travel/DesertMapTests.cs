/*
 * Checks the region boxes and the production area of map 3 without travelling there. Each test
 * starts a normal game in the first map and then calls PretendToBeInTheDesert, which removes the
 * characters and overwrites the map id on the client. That call must come before the region is
 * created or the production window is opened, because both are expected to follow the replaced id.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

/// <summary>Golden Dunes cannot be entered, so its rules are tested in the first map's scene with the map id replaced.</summary>
public sealed class DesertMapTests
{
    /// <summary>
    /// Offset between the map coordinates of a region and the local position of its box; the
    /// expected position subtracts it.
    /// </summary>
    static readonly Vector3 shift = new(75.7f, 0, 123.4f);

    [Theory]
    [InlineData("bar", 0.5f, 5)]
    [InlineData("nroom_8", 3.7f, 5)]
    [InlineData("viproom_1", 3.7f, 5)]
    [InlineData("game_area", 4.28f, 5)]
    [InlineData("racecourse", 0.5f, 8)]
    public void Region_boxes_have_the_heights_of_the_desert_and_the_racecourse_is_twice_as_wide(
        string area, float height, float width)
    {
        using var game = GameFixture.Start();
        PretendToBeInTheDesert(game);

        // The two corners span 4 by 2 around the centre (12, 21). The expected box is one unit
        // larger on both axes, 5 by 3, while the racecourse gets twice the span in width, 8 by 3.
        game.Venue.CreatRegion(new() { RegionName = area, AreaMeshData = [new() { x = 10, z = 20 }, new() { x = 14, z = 22 }] });

        var box = game.Venue.EquipParent.Children.Last(child => child.Name == area);
        Assert.Equal(new Vector3(12, height, 21) - shift, box.LocalPosition);
        Assert.Equal(new Vector3(width, 1, 3), box.Object.Get<BoxCollider>()!.Size);
    }

    [Fact]
    public void The_bar_is_the_production_area_with_recipes_and_levels_of_its_own()
    {
        // Map(3) selects the map that receives the bar, and the closing Map(1) makes the game
        // start in the first map again.
        using var game = GameFixture.Start(player => player.TasksThrough(109).Map(3).Area("bar", 1).Rich().Map(1));
        // The server has to be in venue 3 as well, or the purchases below would be booked against
        // another map than the client shows.
        game.OnServer(player => player.GoTo(player.GetVenue(3)));
        PretendToBeInTheDesert(game);

        CameraController.Instance.OpenProduct();
        game.Run(1);
        Assert.Equal((3015, "bar"), (game.Kitchen.curAreaId, game.Kitchen.curAreaName));

        var next = game.Kitchen.Recipes.Next!;
        game.Tap("FabricateBtn");
        game.Tap($"Recipe/{next.product}");
        game.Tap("zuanBtn", wait: 1.5f);
        game.Tap("GetUI/Close", wait: 1.5f);
        Assert.Equal([game.Kitchen.Recipes.All[0].formulaId, next.formulaId], game.Player.ProductionID);

        game.Tap("DiningRoomUpgradeBtn");
        game.Tap("shengji");
        Assert.Equal("LV 1", game.Text("LevelText"));
        Assert.Equal(1, game.OnServer(player => player.Venue.GetArea(3015).DiningRoomLevel));
    }

    static void PretendToBeInTheDesert(GameFixture game)
    {
        // The hotel's people would follow rows of a map that they are not on.
        foreach (var part in game.All<Component>().Where(part => part is AIFactory or NPCManager or NPCAction or AIAction))
            part.Object.Destroy();
        // Reflection writes the property directly, so no travel and no scene change takes place.
        typeof(GlobalDataManater).GetProperty(nameof(GlobalDataManater.m_mapId))!.SetValue(game.Player, "3");
    }
}
