/*
 * Follows complete trips through the pages and checks that the camera, the highlight and the rest
 * of the view are as they were before. The tests tap their way in and out, wait for Settle so that
 * no camera flight is still under way, and then compare the camera size, the marker or the place
 * of the reception on the canvas.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

/// <summary>However a page ends, the player comes back to the usual view of the venue.</summary>
public sealed class ReturnTests
{
    /// <summary>Long enough for every flight of the camera.</summary>
    const float Settle = 3;

    /// <summary>
    /// Each case is a route of taps separated by commas, and its last tap closes the page. Some
    /// routes pass through several pages, so the view must return from the last one and not just
    /// from the first.
    /// </summary>
    [Theory]
    [InlineData("MiniMap, facilitiesManagementNew/Close")]
    [InlineData("MiniMap, AmenityIncome/Promote, PageLayout/Close")]
    [InlineData("StatisticsButton, StatisticalDataPageButton, facilitiesManagementNew/Close")]
    [InlineData("StatisticsButton, double_room/Build, DataItem/Close")]
    [InlineData("StatisticsButton, double_room/Build, BuildButton, OrderInterface/Close")]
    public void A_page_takes_back_its_view_and_its_highlight(string taps)
    {
        using var game = GameFixture.Start(player => player.TasksThrough(130).Stars(3).Cash(90_000_000));
        foreach (var path in taps.Split(", ")) game.Tap(path, wait: 1.2f);
        game.Run(Settle);
        // An empty description means that nothing was left behind. The camera must also be back at
        // its largest size.
        Assert.Equal("", Leftovers.Describe(game));
        Assert.Equal(CameraController.Instance.m_ScaleMax, CameraController.Instance.CurCamera()!.Size);
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(4)]
    public void After_the_statistics_the_venue_is_still_in_view(int map)
    {
        using var game = GameFixture.Start(player => player.Map(map).TasksThrough(130));
        game.Tap("MiniMap", wait: 1.2f);
        game.Tap("facilitiesManagementNew/Close", Settle);
        var place = game.Venue.GetRegionCentreByName("front_desk");
        var reception = game.World.Service<Canvases>().FromVenue(place, CameraController.Instance.CurCamera()!);
        // The reception's height on the canvas has to stay within the visible middle, which would
        // fail if the camera came back to another place.
        Assert.InRange(reception.Y, -400, 600);
    }

    [Fact]
    public void A_page_ends_the_blinking_of_an_area_that_was_pointed_out_just_before()
    {
        using var game = GameFixture.Start();
        Hud.AreaParticularsGoto("bar");
        game.Run(1.2f);
        // The marker is still showing after 1.2 seconds, so its absence below is due to the tap
        // and not to time running out.
        Assert.True(game.Shown("SelectRegion"));
        game.TapArea("front_desk");
        Assert.False(game.Shown("SelectRegion"));
    }

    [Fact]
    public void A_declined_clean_up_takes_the_camera_back_from_the_cleaners()
    {
        using var game = GameFixture.StartWithHotel(player => player.Area("room_1"));
        var size = CameraController.Instance.CurCamera()!.Size;
        game.Map.DirtyRoom("room_1");
        game.Map.DirtyRoom("room_1");
        game.TapIcon(EventKind.Clean);
        game.Run(1);
        // This proves that the camera really went to the cleaners. Without it, the comparison at
        // the end would also pass if the camera had never moved.
        Assert.NotEqual(size, CameraController.Instance.CurCamera()!.Size);
        game.Tap("LeftButton");
        game.Run(Settle);
        Assert.Equal(size, CameraController.Instance.CurCamera()!.Size);
    }
}
