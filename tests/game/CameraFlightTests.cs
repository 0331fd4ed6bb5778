/*
 * Tests the camera's flights, following, overview, bounds and change to the production view on the
 * small level of the fixture. A test places named objects with Put, calls the controller and lets
 * time pass with Run, and the controller finds those objects again by region name or facility id.
 * Position, size, messages and the longest step in a frame tell how a flight went. The facility
 * test also supplies data tables, since the fixture starts with empty ones.
 */
using System.Numerics;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel.Game.Tests;

public sealed class CameraFlightTests : IDisposable
{
    static readonly Vector2 middle = new(540, 960);
    static readonly Vector3 poolPlace = new(150, 0, -230);

    readonly CameraFixture level = new();

    CameraController Eye => level.Eye;

    public void Dispose() => level.Dispose();

    [Fact]
    public void A_region_is_flown_to_smoothly_and_left_again_for_a_place_inside_the_map()
    {
        level.Put("swim_pool", poolPlace, "Region");
        level.Put("ski_resort", new(215, 0, -150), "Region");
        var arrived = 0;
        Eye.LookRegion("swim_pool", showUI: false, () => arrived++);
        // The finger drags 300 pixels sideways while the camera is flying. The flight has
        // priority, so the region must still end up in the middle of the screen.
        Drag();
        Assert.True(Eye.m_movingToTarget);
        level.Run(1);
        Assert.Equal((1, false), (arrived, Eye.m_movingToTarget));
        Assert.InRange(Vector3.Distance(poolPlace, level.Ground(middle)), 0, 0.3f);
        // The leading 6 is the default size of a box from Put; the result is about 12.87, halfway
        // between 7.73 and 18.
        Assert.Equal((6 * 1.414f / 1.95f / 0.5625f + 18) / 2, level.Camera.Size, 0.01f);
        Assert.InRange(level.LongestStep, 0.1f, 3);

        // Beside a window it stands higher in the picture, in the corner of the map too.
        Eye.LookRegion("ski_resort");
        level.Run(1.1f);
        var seen = level.Camera.ToScreen(new(215, 0, -150));
        Assert.Equal(540, seen.X, 1);
        // Values above 960 lie in the upper half of the screen, as y grows upwards here.
        Assert.InRange(seen.Y, 1100, 1500);
        // Cleared so that the limits below judge the way back alone and not the two flights to the
        // regions.
        level.LongestStep = 0;
        Eye.ResetPos();
        level.Run(0.6f);
        Assert.Equal(30, level.Camera.Size);
        Assert.InRange(level.LongestStep, 0.1f, 6);
        var place = level.Place;
        Eye.CheckFrame();
        Assert.Equal(place, level.Place);

        Eye.LookRegion("nowhere", callback: () => arrived++);
        level.Run(1.1f);
        // The count is still 1, so the callback of the failed look was not run, and the camera has
        // not left its place.
        Assert.Equal((1, false, place), (arrived, Eye.m_movingToTarget, level.Place));

        void Drag()
        {
            level.Input.Down(0, middle);
            level.Run(CameraFixture.Frame);
            level.Slide(middle, middle + new Vector2(300, 0), 0.1f);
            level.Input.Up(0, middle);
            level.Run(CameraFixture.Frame);
        }
    }

    [Fact]
    public void A_facility_is_looked_at_where_it_stands_and_parking_spaces_one_by_one()
    {
        // These tables replace the fixture's empty data and must be in place before the first
        // look. Facility 1001 leads to item 5 and 1200 to item 6, and the same ids serve as object
        // names in Put.
        ExcelDataHelper.Instance.Data = Tables(
            ("SceneArea", ["id\tarea_id", "10\tbar", "12\tparking_area"]),
            ("SceneAreaFacility", ["id\titemId", "1001\t5", "1200\t6", "1201\t7"]),
            ("SceneAreaItem", ["id\tlist_id\tlv_max", "5\t10100\t4", "6\t10201\t4", "7\t10300\t4"]));
        var bar = level.Put("1001", poolPlace, "Model");
        Eye.LookModel(1001, enter: true);
        level.Run(0.6f);
        Assert.False(Eye.m_movingToTarget);
        Assert.Equal(540, level.Camera.ToScreen(bar.Transform.Position).X, 1);
        Assert.Equal(10, level.Camera.Size, 0.1f);

        var spaces = level.Put("1200", new(100, 0, -330), "Model");
        var first = Space(new(104, 0, -330));
        // The camera goes to the space, not to the car park itself: the fixture reports the child
        // added last as the next point, here the one at x = 104.
        Eye.LookModel(1200, enter: false);
        level.Run(0.6f);
        Assert.Equal((first, 12), (level.Place - Eye.offset, level.Camera.Size));
        // A second space becomes the next point, as it would after a purchase. With upgradSuccess
        // set, the camera must still stay on the first one.
        Space(new(108, 0, -330));
        Eye.LookModel(1200, enter: false, upgradSuccess: true);
        level.Run(0.6f);
        Assert.Equal(first, level.Place - Eye.offset);
        Assert.False(Eye.m_movingToTarget);

        // The way back from the car park leads on to the house.
        var before = level.Place;
        Eye.ResetPos();
        level.Run(0.6f);
        // ResetPos does not stop at the car park but shifts the camera by 20 along x and z.
        Assert.Equal(before + new Vector3(20, 0, 20), level.Place);

        // Adds a space as the last child of the car park and returns its position for the later
        // comparisons.
        Vector3 Space(Vector3 place)
        {
            new SceneObject("space", spaces.Transform).Transform.Position = place;
            return place;
        }
    }

    [Fact]
    public void What_moves_is_followed_until_the_player_takes_over()
    {
        var guest = new SceneObject("guest").Transform;
        guest.Position = poolPlace;
        Eye.SetFollow(guest, clickStop: true);
        for (var i = 0; i < 180; i++)
        {
            // The guest moves before each frame, 9 units in all, so the camera is always catching
            // up and ends between 0.5 and 2 units behind.
            guest.Position += new Vector3(0.05f, 0, 0);
            level.Run(CameraFixture.Frame);
        }
        Assert.True(Eye.IsFollowing());
        Assert.Equal(20, level.Camera.Size);
        Assert.InRange(Vector3.Distance(guest.Position, level.Ground(middle)), 0.5f, 2);
        Assert.InRange(level.LongestStep, 0.05f, 3);

        level.Input.Down(0, middle);
        level.Run(0.1f);
        Assert.False(Eye.IsFollowing());
        Eye.SetFollow(guest);
        // Following was started again after the touch had ended it, so that now only the vanished
        // target can end it.
        guest.Object.Destroy();
        level.Run(1.5f);
        Assert.False(Eye.IsFollowing());
    }

    [Theory]
    [InlineData("1", 60, true)]
    [InlineData("3", 30, false)]
    public void The_whole_map_is_shown_without_its_people_and_can_be_moved(string map, float size, bool moves)
    {
        using var other = new CameraFixture(map);
        var (start, people) = (other.Place, Layers.Mask("Water"));
        other.Eye.LookFullScene();
        // Asking twice must not overwrite the remembered view, which ResetPos has to restore with
        // size 30 and the people visible.
        other.Eye.LookFullScene();
        other.Run(0.6f);
        Assert.Equal((size, 0), (other.Camera.Size, other.Camera.LayerMask & people));
        // The overview changes size and position on map 1, whereas on map 3 the size is 30 and the
        // camera stays where it started.
        Assert.Equal(moves, other.Place != start);
        var place = other.Place;
        other.Input.Down(0, middle);
        other.Run(CameraFixture.Frame);
        other.Slide(middle, middle + new Vector2(30, 0), 0.1f);
        other.Run(0.3f);
        Assert.InRange(Vector3.Distance(place, other.Place), 0, 10);
        other.Input.Up(0, middle);
        other.Eye.ResetPos();
        other.Run(0.6f);
        Assert.Equal((30, people), (other.Camera.Size, other.Camera.LayerMask & people));
    }

    [Fact]
    public void A_map_without_a_frame_of_its_own_is_as_large_as_its_regions()
    {
        using var valley = new CameraFixture("4");
        valley.Put("near", new(-50, 0, 0), "Region", "Region");
        valley.Put("far", new(250, 0, 20), "Region", "Region");
        // Both regions must exist before this message, as the bounds are taken from them when the
        // map has loaded.
        Bus.Fire("Msg_LoadingMapFinish", "Map4");
        // Lies far outside on both axes, so that CheckFrame has to bring the camera back to the
        // upper limits.
        valley.Eye.Transform.Position = new(5000, 100, 5000);
        valley.Eye.CheckFrame();
        // The farthest corner is 253 in x and, being at least 180 wide, 100 in z; half the view reaches 53.3 units.
        Assert.Equal(253 - 53.3f - 118, valley.Place.X, 0.1f);
        // The boxes span only z = -3 to 23. Widened to 180 around their middle at 10, they reach
        // 100, and the view and the camera's distance leave -71.3.
        Assert.Equal(100 - 53.3f - 118, valley.Place.Z, 0.1f);
    }

    [Fact]
    public void The_production_view_is_entered_by_a_flight_and_left_at_once()
    {
        var player = GlobalDataManater.Instance;
        Eye.ChangeCamera(CameraType.Product, "14", "restaurant");
        Assert.True(player.IsOpenProduct);
        // The flag changes at the call, the message and the current camera only on arrival, which
        // falls between the checks at 0.8 and 1 second.
        Assert.Empty(level.Told);
        level.Run(0.8f);
        Assert.False(Eye.IsProductionAreaCamera());
        level.Run(0.2f);
        Assert.Equal(["Msg_ProductEnter"], level.Told);
        Assert.Equal((true, Eye.ProductCamera), (Eye.IsProductionAreaCamera(), Eye.CurCamera()));
        Assert.Equal(new Vector3(-2.3f, 100, -237), Eye.ProductCamera!.Transform.Position);

        Eye.ChangeCamera(CameraType.Main);
        // No frame runs after the call, so leaving has to take effect within it.
        Assert.Equal(["Msg_ProductEnter", "Msg_ProductQuit"], level.Told);
        Assert.Equal((false, level.Camera, false), (Eye.IsProductionAreaCamera(), Eye.CurCamera(), player.IsOpenProduct));

        // A flight that is broken off opens nothing, and nothing waits for it.
        Eye.ChangeCamera(CameraType.Product, "14", "restaurant");
        level.Run(0.2f);
        // Breaks the flight off after 0.2 s. The flag set at its start must be taken back, and
        // nothing may open in the 2 seconds that follow.
        Eye.ResetPos();
        level.Run(2);
        Assert.Equal((false, false), (player.IsOpenProduct, Eye.IsProductionAreaCamera()));
    }

    /// <summary>
    /// Builds the game's data from text: in each table the first line names the columns, the others
    /// are rows, and tabs separate the values.
    /// </summary>
    static ExcelData Tables(params (string Name, string[] Lines)[] tables)
    {
        var data = new ExcelData();
        foreach (var (name, lines) in tables) data.Add(ExcelData.ReadText(name, lines));
        return data;
    }
}
