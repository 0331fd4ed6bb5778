using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>Golden Dunes cannot be entered, so its rules are tested in the first map's scene with the map id replaced.</summary>
public sealed class DesertMapTests
{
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
        typeof(GlobalDataManater).GetProperty(nameof(GlobalDataManater.m_mapId))!.SetValue(game.Player, "3");

        game.Venue.CreatRegion(new() { RegionName = area, AreaMeshData = [new() { x = 10, z = 20 }, new() { x = 14, z = 22 }] });

        var box = game.Venue.EquipParent.Children.Last(child => child.Name == area);
        Assert.Equal(new Vector3(12, height, 21) - shift, box.LocalPosition);
        Assert.Equal(new Vector3(width, 1, 3), box.Object.Get<BoxCollider>()!.Size);
    }
}
