/*
 * Feeds touches and mouse input to a camera above a test level and checks how the view pans,
 * glides, stops at the bounds and zooms. Input calls only set the state of a finger or the wheel;
 * Run and Slide then let frames pass in which the camera reacts. Ground gives the point of the
 * venue under a screen position, so comparing it before and after a gesture shows whether the
 * venue stayed under the finger. The level is new for each test case and disposed after it.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Game.Tests;

public sealed class CameraFingerTests : IDisposable
{
    /// <summary>
    /// The middle of a screen of 1080 by 1920 pixels.
    /// </summary>
    static readonly Vector2 center = new(540, 960);

    readonly CameraFixture level = new();

    public void Dispose() => level.Dispose();

    [Theory]
    [InlineData(1 / 15f)]
    [InlineData(1 / 60f)]
    [InlineData(1 / 144f)]
    public void The_venue_stays_under_the_finger_at_any_frame_rate(float frame)
    {
        var (from, to) = (center, center + new Vector2(150, -200));
        // Taken before the touch: this is the point of the venue that the finger has to keep hold
        // of.
        var held = level.Ground(from);
        level.Input.Down(0, from);
        level.Run(frame, frame);
        level.Slide(from, to, 0.4f, frame);
        var halfWay = level.Position;
        // The camera follows with a lag, so it gets two seconds to catch up. Lifting the finger
        // after that must not start a glide.
        level.Run(2, frame);
        Assert.InRange(Vector3.Distance(held, level.Ground(to)), 0, 0.2f);
        level.Input.Up(0, to);
        level.Run(1, frame);
        Assert.InRange(Vector3.Distance(held, level.Ground(to)), 0, 0.2f);

        // The position halfway through matches a run with very short frames.
        using var exact = new CameraFixture();
        exact.Input.Down(0, from);
        exact.Run(0.001f, 0.001f);
        exact.Slide(from, to, 0.4f, 0.001f);
        Assert.InRange(Vector3.Distance(halfWay, exact.Position), 0, 1);
    }

    [Fact]
    public void A_flick_glides_three_times_the_lag_distance()
    {
        var (from, to) = (center, center + new Vector2(0, 150));
        var held = level.Ground(from);
        level.Input.Down(0, from);
        level.Run(CameraFixture.Frame);
        level.Slide(from, to, 0.05f);
        // The slide of 0.05 seconds is too quick for the camera. The lag is what it still has to
        // cover at release, and the glide should carry it three times as far: a lag of 10 units
        // ends 30 units on.
        var (let, lag) = (level.Position, held - level.Ground(to));
        Assert.InRange(lag.Length(), 4, 40);
        level.Input.Up(0, to);
        // Cleared so that it holds the largest step of the glide alone. The range below demands
        // visible movement without a leap.
        level.MaxStep = 0;
        level.Run(3);
        Assert.InRange(Vector3.Distance(level.Position, let + lag * 3), 0, 2.5f);
        Assert.InRange(level.MaxStep, 0.5f, 3);

        // The next touch stops the camera at once.
        level.Input.Down(0, to);
        level.Slide(to, from, 0.1f);
        level.Input.Up(0, from);
        level.Run(0.05f);
        level.Input.Down(0, center);
        level.Run(CameraFixture.Frame);
        var stopped = level.Position;
        level.Run(0.5f);
        Assert.Equal(stopped, level.Position);
    }

    [Fact]
    public void Dragging_stops_at_the_map_bounds_and_springs_back()
    {
        for (var i = 0; i < 6; i++)
        {
            level.Input.Down(0, center);
            level.Run(CameraFixture.Frame);
            level.Slide(center, center + new Vector2(500, 0), 0.2f);
            level.Run(0.3f);
            // The sixth drag keeps its finger down, so the position read next is the bound itself,
            // before the camera springs back.
            if (i < 5) level.Input.Up(0, center + new Vector2(500, 0));
            level.Run(0.3f);
        }
        var end = level.Position;
        // Half the view reaches 53.3 units from the corner at (40, -380) with a view of 30.
        Assert.Equal(40 + 53.3f - 118, end.X, 0.1f);
        level.Input.Up(0, center);
        level.Run(0.3f);
        // Letting go at the bound moves the view 2 units back inside, along X only.
        Assert.Equal(end.X + 2, level.Position.X, 0.001f);
        Assert.Equal(end.Z, level.Position.Z, 0.001f);

        // A tap without movement does not spring back.
        var rest = level.Position;
        level.Input.Down(0, center);
        level.Input.Up(0, center);
        level.Run(0.5f);
        Assert.Equal(rest, level.Position);
    }

    [Fact]
    public void Two_fingers_zoom_within_the_limits_and_never_with_a_jump()
    {
        // Twice the finger distance takes the view from 30 to between 20 and 24, not to half. The
        // wide pinches that follow run into the limits of 10 and 30.
        Pinch(400, 800);
        Assert.InRange(level.Camera.Size, 20, 24);
        Pinch(200, 1080);
        Pinch(200, 1080);
        Assert.Equal(10, level.Camera.Size);
        Pinch(1080, 200);
        Pinch(1080, 200);
        Assert.Equal(30, level.Camera.Size);

        // Moves two fingers evenly about the centre in ten frames, from one distance between them
        // to the other.
        void Pinch(float from, float to)
        {
            var size = level.Camera.Size;
            var (first, second) = (new Vector2(from / 2, 0), new Vector2(to / 2, 0));
            level.Input.Down(0, center - first);
            level.Input.Down(1, center + first);
            level.Run(CameraFixture.Frame);
            // The second finger alone must not change the zoom; only a change of distance may.
            Assert.Equal(size, level.Camera.Size);
            for (var i = 1; i <= 10; i++)
            {
                level.Input.Move(0, center - Vector2.Lerp(first, second, i / 10f));
                level.Input.Move(1, center + Vector2.Lerp(first, second, i / 10f));
                level.Run(CameraFixture.Frame);
                Assert.InRange(MathF.Abs(level.Camera.Size - size), 0, 5);
                size = level.Camera.Size;
            }

            // Lifting one finger does not move the camera.
            var place = level.Position;
            level.Input.Up(1, center + second);
            level.Run(0.2f);
            level.Input.Up(0, center - second);
            level.Run(0.2f);
            Assert.Equal(place, level.Position);
        }
    }

    [Fact]
    public void The_wheel_zooms_smoothly_on_what_the_mouse_points_at()
    {
        // Zoom right after a drag; the drag must not pull the camera back.
        var mouse = new Vector2(640, 1060);
        level.Input.Down(0, center);
        level.Slide(center, mouse, 0.5f);
        level.Input.Up(0, mouse);
        // Lets the drag come to rest, so that the point under the mouse is fixed before the wheel
        // turns.
        level.Run(2);
        var pointed = level.Ground(mouse);
        level.Input.Scroll(3);
        var before = level.Camera.Size;
        for (var i = 0; i < 40; i++)
        {
            level.Run(CameraFixture.Frame);
            Assert.InRange(before - level.Camera.Size, 0, 3);
            before = level.Camera.Size;
            Assert.InRange(Vector3.Distance(pointed, level.Ground(mouse)), 0, 0.01f);
        }
        // A notch multiplies the size by 0.87, so three of them take 30 to about 19.76. Twenty
        // notches back would go far beyond 30 and have to stop there.
        Assert.Equal(30 * MathF.Pow(0.87f, 3), before, 0.01f);
        level.Input.Scroll(-20);
        level.Run(2);
        Assert.Equal(30, level.Camera.Size);
    }

    [Fact]
    public void A_drag_that_starts_on_a_window_or_tappable_object_does_not_pan()
    {
        var start = level.Position;
        level.Put("table", level.Ground(center), "NeedBuy");
        Drag(center);
        Assert.Equal(start, level.Position);
        // The slide does not cancel the tap: the object reports it once, while the camera stays
        // where it is.
        Assert.Equal([Msg.ProductClickAddItem], level.Messages);

        var canvas = new SceneObject("Canvas", transform: new RectTransform());
        canvas.Add<Canvas>();
        var button = new SceneObject("Button", canvas.Transform, new RectTransform());
        ((RectTransform)button.Transform).Size = new(200, 200);
        button.Add<Fill>();
        ((RectTransform)button.Transform).AnchoredPosition = new(0, 400);
        level.Run(CameraFixture.Frame);
        Drag(center + new Vector2(0, 400));
        Assert.Equal(start, level.Position);
        // The same drag on free ground does pan, which proves that the gesture itself works and
        // that the object and the button held it back before.
        Drag(center - new Vector2(0, 400));
        Assert.NotEqual(start, level.Position);

        void Drag(Vector2 from)
        {
            level.Input.Down(0, from);
            level.Run(CameraFixture.Frame);
            level.Slide(from, from + new Vector2(200, 0), 0.2f);
            // The finger is lifted at its starting point, not at the end of the slide.
            level.Input.Up(0, from);
            level.Run(0.5f);
        }
    }
}
