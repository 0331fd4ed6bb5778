/*
 * Checks the arithmetic behind the venue's picture without drawing one: recovering world positions
 * from depth, splitting pixel boxes, reusing a static layer while the camera moves and choosing a
 * quality preset. The tests work out the expected results independently, from projected points, a
 * count per pixel or a simulated clock.
 */
using System.Numerics;
using Quarnel.Desktop.Venue;
using Quarnel.Engine;

namespace Quarnel.Desktop.Tests;

public sealed class VenueTests : IDisposable
{
    readonly World world = new(new SilentHost { ScreenSize = new(540, 960) }, seed: 1);

    public void Dispose() => world.Dispose();

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_shader_formulas_reconstruct_world_positions(bool isFlat)
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.IsOrthographic = isFlat;
        camera.Size = 12;
        camera.Near = 1;
        camera.Far = 400;
        camera.Transform.Position = new(-60, 50, -60);
        camera.Transform.LookAt(new(3, 0, 5));
        var whole = ViewFrame.Of(camera, new(540, 960));
        // The part lies off the center of the whole view, so the constants must hold for lopsided
        // views too.
        foreach (var view in new[] { whole, whole.Part(new(0.3f, -0.5f), new(0.25f, 0.4f)) })
        {
            foreach (var point in new[] { new Vector3(3, 0, 5), new(1, 2, 7), new(8, -1, 2) })
            {
                var clip = Vector4.Transform(point, view.ToClip);
                // Dividing by W gives -1 to 1; depth is then moved to the range 0 to 1, so -1
                // becomes 0 and 0 becomes 0.5.
                var (x, y, depth) = (clip.X / clip.W, clip.Y / clip.W, clip.Z / clip.W / 2 + 0.5f);
                // The same formulas as in view.glsl.
                var distance = (view.Depth.X + view.Depth.Y * depth) / (view.Depth.Z + view.Depth.W * depth);
                // Spread gives the sideways offset that is the same at every distance, Fan the
                // part that grows with distance, so one formula serves flat and perspective
                // cameras.
                var side = new Vector2(x, y) * (view.Spread + distance * view.Fan);
                var found = view.Origin + view.Right * side.X + view.Up * side.Y + view.Forward * distance;
                Assert.True(Vector3.Distance(point, found) < 0.01f, $"{point} is found at {found}");
            }
        }
        var screen = camera.ToScreen(new(1, 2, 7));
        var place = Vector4.Transform(new Vector3(1, 2, 7), whole.ToClip);
        Assert.Equal(screen.X, (place.X / place.W + 1) * 270, 0.01f);
        Assert.Equal(screen.Y, (place.Y / place.W + 1) * 480, 0.01f);
    }

    [Fact]
    public void Subtracting_a_box_covers_each_remaining_pixel_once()
    {
        var random = new Random(5);
        for (var i = 0; i < 200; i++)
        {
            var (one, other) = (Any(), Any());
            var strips = one.Subtract(other).ToList();
            // Positions run from -4 to 7 and sizes from 0 to 6, so no box leaves this grid. A
            // count of 2 would reveal overlapping strips.
            for (var x = -5; x < 15; x++)
                for (var y = -5; y < 15; y++)
                    Assert.Equal(Holds(one, x, y) && !Holds(other, x, y) ? 1 : 0, strips.Count(strip => Holds(strip, x, y)));
        }

        PixelBox Any() => new(random.Next(-4, 8), random.Next(-4, 8), random.Next(7), random.Next(7));

        // Right and top edges are excluded, so adjoining strips share no pixel and a box of zero
        // size holds none.
        static bool Holds(PixelBox box, int x, int y) => x >= box.X && x < box.Right && y >= box.Y && y < box.Top;
    }

    [Fact]
    public void The_static_layer_survives_panning_and_is_redrawn_after_rotating_or_zooming()
    {
        var camera = new SceneObject("camera").Add<Camera>();
        camera.Size = 20;
        camera.Transform.LocalAngles = new(31, 45, 0);
        var grid = new StaticGrid(new(540, 960), slack: 1.25f);
        // Follow returns true when the layer has to be drawn anew, as on the first call.
        Assert.True(Follow());
        Assert.False(Follow());
        var home = PixelOf(new(3, 0, 5));
        for (var i = 0; i < 20; i++)
        {
            camera.Transform.Position += new Vector3(0.137f, 0, 0.071f);
            Assert.False(Follow());
            var pixel = PixelOf(new(3, 0, 5));
            // The shown part moves over the layer with the camera, so a fixed world point must
            // keep its place in the layer.
            Assert.True(Vector2.Distance(home, pixel) < 0.02f, $"moved from {home} to {pixel}");
        }

        // A small zoom magnifies the existing pixels until the camera rests.
        camera.Size = 18;
        Assert.False(Follow());
        Assert.Contains(true, Enumerable.Range(0, 8).Select(_ => Follow()));
        camera.Size = 40;
        Assert.True(Follow());
        Assert.True(grid.Shown.Size is { X: <= 540, Y: <= 960 });
        camera.Transform.LocalAngles = new(31, 46, 0);
        Assert.True(Follow());

        bool Follow() => grid.Follow(ViewFrame.Of(camera, new(540, 960)), layers: ~0);

        Vector2 PixelOf(Vector3 point)
        {
            var clip = Vector4.Transform(point, grid.View.ToClip);
            // X and Y are used without dividing by W, which is right only while W is 1, as in a
            // parallel projection.
            return grid.Shown.From + (new Vector2(clip.X, clip.Y) + Vector2.One) / 2 * grid.Shown.Size;
        }
    }

    [Fact]
    public void Quality_rises_while_frames_are_fast_and_avoids_a_preset_that_was_too_slow()
    {
        var settings = new SettingsStore();
        var picker = new QualityPicker(settings);
        Assert.Equal("plain", picker.Current.Name);
        // Simulates a machine that is fast enough for every preset except the highest.
        var seconds = new Dictionary<string, float>();
        for (var now = 0f; now < 300;)
        {
            var frame = picker.Current.Name == "full" ? 0.05f : 0.0167f;
            seconds[picker.Current.Name] = seconds.GetValueOrDefault(picker.Current.Name) + frame;
            picker.RecordFrame(frame);
            now += frame;
        }
        // Less than 50 of the 300 s remain for climbing to "good" and for trying "full", so the
        // picker cannot keep returning to the slow preset.
        Assert.True(seconds["good"] > 250, $"good for {seconds["good"]} s");
        Assert.Equal("good", new QualityPicker(settings).Current.Name);

        // Forty frames of 0.15 s are 6 s, enough to fall back to "plain"; after Lock the same load
        // must change nothing.
        for (var i = 0; i < 40; i++) picker.RecordFrame(0.15f);
        Assert.Equal("plain", picker.Current.Name);
        picker.Lock("full");
        for (var i = 0; i < 40; i++) picker.RecordFrame(0.15f);
        Assert.Equal("full", picker.Current.Name);
    }
}
