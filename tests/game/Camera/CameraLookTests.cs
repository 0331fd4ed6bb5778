/*
 * Drives CameraAction through simulated mouse and keyboard input, without the game's level or its
 * camera controller. The constructor builds one camera with a pitch of 40 and a yaw of 90 degrees,
 * and the expected numbers in both tests start from these angles. Input takes effect only when a
 * frame runs, so each change is followed by one.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class CameraLookTests : IDisposable
{
    readonly World world = new(new SilentHost(), seed: 1);
    readonly Camera camera;
    readonly Input input;

    public CameraLookTests()
    {
        input = world.Service<Input>();
        camera = new SceneObject("eye").Add<Camera>();
        camera.Transform.LocalAngles = new(40, 90, 0);
        camera.Object.Add<CameraAction>();
        world.Frame(0);
    }

    public void Dispose() => world.Dispose();

    [Fact]
    public void The_right_button_rotates_one_degree_per_pixel_and_reverses_at_once_at_the_limit()
    {
        // Moving 30 pixels right turns the yaw from 90 to 120, and 10 pixels down raises the pitch
        // from 40 to 50.
        Turn(new(100, 100), new(130, 90));
        Assert.Equal(new Vector3(50, 120, 0), Rounded());
        Turn(new(130, 90), new(130, -200));
        Assert.Equal(89, Rounded().X);
        // The 290 pixels down would have led to a pitch of 340. The surplus beyond 89 must be
        // dropped, so that 10 pixels up give 79 at once.
        input.Move(0, new(130, -190));
        world.Frame(0.02f);
        Assert.Equal(79, Rounded().X);

        void Turn(Vector2 from, Vector2 to)
        {
            // The pointer goes to its start with the button up, in a frame of its own, so that
            // this jump does not count as rotation.
            input.Release(Key.MouseRight);
            input.Move(0, from);
            world.Frame(0.02f);
            input.Press(Key.MouseRight);
            world.Frame(0.02f);
            input.Move(0, to);
            world.Frame(0.02f);
        }

        Vector3 Rounded() => Vector3.Round(camera.Transform.LocalAngles);
    }

    [Fact]
    public void Keys_move_the_view_over_the_ground_while_paused_and_the_wheel_zooms()
    {
        world.Time.Scale = 0;
        input.Press(Key.W);
        world.RunFor(1, 0.1f);
        input.Release(Key.W);
        input.Press(Key.E);
        world.RunFor(0.4f, 0.1f);
        // With a yaw of 90 degrees, forward is along x: one second of W gives 5 units. The pitch
        // of 40 adds no height, so the 2 units of y come from E alone.
        Assert.Equal(5, camera.Transform.Position.X, 0.01f);
        Assert.Equal(2, camera.Transform.Position.Y, 0.01f);
        Assert.Equal(0, camera.Transform.Position.Z, 0.01f);
        input.Scroll(2);
        // A frame of zero length is enough, as the wheel does not depend on elapsed time.
        world.Frame(0);
        Assert.Equal(9, camera.Size);
    }
}
