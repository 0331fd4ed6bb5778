/*
 * Plays a started game on several maps and, for each other area that is neither a shield item nor
 * production, goes back to the lowest one and opens the target from there.
 */
namespace Quarnel.Game.Tests;

public sealed class CameraReachTests
{
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(101)]
    public void From_the_lowest_area_the_player_can_drag_to_every_other_and_open_it(int map)
    {
        using var game = GameFixture.Start(player => player.OpenHotel().Map(map).AllAreas());
        var navigator = new Navigator(game, new Hands(game));
        var areas = AreaEmployeeAttribute.Owned.Where(area => area is { IsAreaShieldItem: false, IsProduction: false })
            .OrderBy(area => ModelManager.Instance.GetRegionCentreByName(area.areaName).Y).ToList();

        foreach (var area in areas.Skip(1))
        {
            // Starting from the lowest area each time keeps one trip from shortening the next.
            navigator.OpenArea(areas[0]);
            Assert.Equal(area.areaName, navigator.OpenArea(area).areaName);
        }
    }
}
