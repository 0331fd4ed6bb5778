/*
 * Exercises the camera controller's timed moves: a test starts one, steps simulated frames and
 * then reads position, size and state back. xUnit makes a new instance, and with it a new fixture,
 * for each test case, and Dispose ends that world. The tests advance time only through the
 * fixture, so an assertion directly after a controller call sees its immediate effect, while one
 * after Run sees what the flight has done by then. Tests that need another map build a second
 * fixture of their own.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class CameraFlightTests : IDisposable
{
    static readonly Vector2 center = new(540, 960);
    static readonly Vector3 poolPlace = new(150, 0, -230);

    readonly CameraFixture level = new();

    CameraController Controller => level.Controller;

    public void Dispose() => level.Dispose();

    [Fact]
    public void The_camera_flies_smoothly_to_a_region_and_returns_within_the_map_bounds()
    {
        level.PutRegion("swim_pool", poolPlace);
        level.PutRegion("ski_resort", new(215, 0, -150));
        var arrived = 0;
        Controller.LookRegion("swim_pool", showUI: false, () => arrived++);
        // The drag takes eight frames, about 0.13 s, in the middle of the flight. It must neither
        // end the flight nor divert it, which the checks of the callback and of the ground
        // position confirm.
        Drag();
        Assert.True(Controller.m_movingToTarget);
        level.Run(1);
        Assert.Equal((1, false), (arrived, Controller.m_movingToTarget));
        Assert.InRange(Vector3.Distance(poolPlace, level.Ground(center)), 0, 0.3f);
        // The region is 6 units wide, so the first term is about 7.73, and its mean with 18 gives
        // a size of about 12.87.
        Assert.Equal((6 * 1.414f / 1.95f / 0.5625f + 18) / 2, level.Camera.Size, 0.01f);
        // The lower limit shows that the camera moved at all, the upper one that no single frame,
        // those of the drag included, made it jump.
        Assert.InRange(level.MaxStep, 0.1f, 3);

        // With a window open, the region appears higher on the screen, even in a corner of the map.
        Controller.LookRegion("ski_resort");
        level.Run(1.1f);
        var seen = level.Camera.ToScreen(new(215, 0, -150));
        Assert.Equal(540, seen.X, 1);
        Assert.InRange(seen.Y, 1100, 1500);
        // MaxStep only ever grows during Run, so without this reset the check below would also
        // cover the flights before the return.
        level.MaxStep = 0;
        Controller.ResetPos();
        level.Run(0.6f);
        Assert.Equal(30, level.Camera.Size);
        Assert.InRange(level.MaxStep, 0.1f, 6);
        var place = level.Position;
        // CheckFrame pulls a camera that is out of bounds back inside, so an unchanged position
        // means that the return had already ended within them.
        Controller.CheckFrame();
        Assert.Equal(place, level.Position);

        // An unknown region must leave the camera where it is and must not run the callback, so
        // the count stays at 1.
        Controller.LookRegion("nowhere", callback: () => arrived++);
        level.Run(1.1f);
        Assert.Equal((1, false, place), (arrived, Controller.m_movingToTarget, level.Position));

        void Drag()
        {
            level.Input.Down(0, center);
            level.Run(CameraFixture.Frame);
            level.Slide(center, center + new Vector2(300, 0), 0.1f);
            level.Input.Up(0, center);
            level.Run(CameraFixture.Frame);
        }
    }

    [Fact]
    public void A_look_at_a_terrace_leaves_the_camera_at_its_height()
    {
        var height = level.Position.Y;
        level.PutRegion("terrace", poolPlace with { Y = 13 });
        Controller.LookRegion("terrace", showUI: false);
        level.Run(1.1f);
        Assert.Equal(height, level.Position.Y, 0.01f);
        // The camera keeps its height, so it has to shift over the ground instead to bring a point
        // 13 units up to the middle of the screen.
        Assert.Equal(center.Y, level.Camera.ToScreen(poolPlace with { Y = 13 }).Y, 5f);
    }

    [Fact]
    public void The_camera_follows_a_target_until_the_player_touches_the_screen()
    {
        var guest = new SceneObject("guest").Transform;
        guest.Position = poolPlace;
        Controller.SetFollow(guest, clickStop: true);
        for (var i = 0; i < 180; i++)
        {
            // At 0.05 units a frame the guest walks 9 units in the 3 seconds of the loop.
            guest.Position += new Vector3(0.05f, 0, 0);
            level.Run(CameraFixture.Frame);
        }
        Assert.True(Controller.IsFollowing());
        Assert.Equal(20, level.Camera.Size);
        // The camera trails a walking target, so the distance has a lower limit as well: zero
        // would mean that it is locked to the guest.
        Assert.InRange(Vector3.Distance(guest.Position, level.Ground(center)), 0.5f, 2);
        Assert.InRange(level.MaxStep, 0.05f, 3);

        level.Input.Down(0, center);
        level.Run(0.1f);
        Assert.False(Controller.IsFollowing());
        // The finger is still down from the step before. Here the loss of the target, not a touch,
        // has to end the following.
        Controller.SetFollow(guest);
        guest.Object.Destroy();
        level.Run(1.5f);
        Assert.False(Controller.IsFollowing());
    }

    [Theory]
    [InlineData("1", 60, true)]
    [InlineData("3", 30, false)]
    public void The_whole_map_is_shown_without_its_people_and_can_be_moved(string map, float size, bool moves)
    {
        using var other = new CameraFixture(map);
        var (start, people) = (other.Position, Layers.Mask("Water"));
        other.Controller.LookFullScene();
        // The second call must not store the overview as the state to return to, or ResetPos would
        // not bring back size 30 and the people layer.
        other.Controller.LookFullScene();
        other.Run(0.6f);
        Assert.Equal((size, 0), (other.Camera.Size, other.Camera.LayerMask & people));
        Assert.Equal(moves, other.Position != start);
        var place = other.Position;
        other.Input.Down(0, center);
        other.Run(CameraFixture.Frame);
        other.Slide(center, center + new Vector2(30, 0), 0.1f);
        other.Run(0.3f);
        Assert.InRange(Vector3.Distance(place, other.Position), 0, 10);
        other.Input.Up(0, center);
        other.Controller.ResetPos();
        other.Run(0.6f);
        Assert.Equal((30, people), (other.Camera.Size, other.Camera.LayerMask & people));
    }

    [Fact]
    public void A_map_without_explicit_bounds_takes_them_from_its_regions()
    {
        using var desert = new CameraFixture("3");
        desert.PutRegion("near", new(-50, 0, 0));
        desert.PutRegion("far", new(250, 0, 20));
        Bus.Fire(Msg.LoadingMapFinish, "Map3");
        // A point far beyond both maxima makes CheckFrame clamp x and z to the upper corner of the
        // bounds.
        desert.Controller.Transform.Position = new(5000, 100, 5000);
        desert.Controller.CheckFrame();
        // The farthest corner is 253 in x and, being at least 180 wide, 100 in z; half the view reaches 53.3 units.
        Assert.Equal(253 - 53.3f - 118, desert.Position.X, 0.1f);
        Assert.Equal(100 - 53.3f - 118, desert.Position.Z, 0.1f);
    }

    [Fact]
    public void The_production_view_is_entered_by_a_flight_and_left_at_once()
    {
        var player = GlobalDataManater.Instance;
        Controller.ChangeCamera(CameraType.Product, "14", "restaurant");
        Assert.True(player.IsOpenProduct);
        // The player's flag is set at once, but the message waits until the flight has ended,
        // between 0.8 and 1 second after the call.
        Assert.Empty(level.Messages);
        level.Run(0.8f);
        Assert.False(Controller.IsProductionAreaCamera());
        level.Run(0.2f);
        Assert.Equal([Msg.ProductEnter], level.Messages);
        Assert.Equal((true, Controller.ProductCamera), (Controller.IsProductionAreaCamera(), Controller.CurCamera()));
        Assert.Equal(new Vector3(-2.3f, 100, -237), Controller.ProductCamera!.Transform.Position);

        Controller.ChangeCamera(CameraType.Main);
        Assert.Equal([Msg.ProductEnter, Msg.ProductQuit], level.Messages);
        Assert.Equal((false, level.Camera, false),
            (Controller.IsProductionAreaCamera(), Controller.CurCamera(), player.IsOpenProduct));

        // An interrupted flight does not open the production view or leave it pending.
        Controller.ChangeCamera(CameraType.Product, "14", "restaurant");
        level.Run(0.2f);
        Controller.ResetPos();
        // Two seconds are longer than a whole flight, so an opening that was still pending would
        // show up here.
        level.Run(2);
        Assert.Equal((false, false), (player.IsOpenProduct, Controller.IsProductionAreaCamera()));
    }
}
