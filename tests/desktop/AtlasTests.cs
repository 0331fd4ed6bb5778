/*
 * Drives an atlas through simulated frames, each opened by BeginFrame, and checks the patches it
 * hands out. Two tests go through a DrawingCache and look at patch sizes and the number of
 * drawings made; the third adds patches directly and compares their areas. No pixels are
 * inspected, so the drawing callbacks do nothing.
 */
using Quarnel.Desktop.Windows;
using SkiaSharp;

namespace Quarnel.Desktop.Tests;

public sealed class AtlasTests
{
    readonly Atlas atlas = new(screenHeight: 960);

    [Fact]
    public void A_growing_drawing_is_rasterized_rarely_and_at_its_exact_size_when_it_stops()
    {
        var source = new CountedDrawing();
        var drawings = new DrawingCache(atlas, source);
        // Sixty sizes in sixty frames may cost at most 20 drawings, so some frames must reuse a
        // patch of another size.
        for (var width = 100; width < 160; width++) Show(width);
        Assert.InRange(source.Drawn, 1, 20);
        Show(160);
        Show(160);
        // By the third frame at one size the patch must be exact, and a further frame must draw
        // nothing.
        Assert.Equal(160, Show(160));
        var before = source.Drawn;
        Show(160);
        Assert.Equal(before, source.Drawn);

        int Show(int width)
        {
            atlas.BeginFrame();
            return drawings.Get(new(width, 50)).Size.Width;
        }
    }

    [Fact]
    public void Many_sizes_in_one_frame_are_all_drawn_exactly()
    {
        var drawings = new DrawingCache(atlas, new CountedDrawing());
        atlas.BeginFrame();
        foreach (var width in new[] { 40, 90, 140 }) Assert.Equal(width, drawings.Get(new(width, 50)).Size.Width);
    }

    [Fact]
    public void Patches_never_overlap_and_idle_pages_are_reused()
    {
        var random = new Random(3);
        var patches = new List<Patch>();
        for (var frame = 0; frame < 400; frame++)
        {
            atlas.BeginFrame();
            var (width, height) = (random.Next(5, 300), random.Next(5, 200));
            var made = atlas.Add(width, height, Nothing);
            // Adding may reclaim an idle page and invalidate its patches, so those are dropped
            // before the overlap check.
            patches.RemoveAll(patch => !patch.IsValid);
            Assert.Empty(patches.Where(other => other.Page == made.Page && Area(other).IntersectsWith(Area(made))).Select(Area));
            patches.Add(made);
        }
        Assert.InRange(patches.Select(patch => patch.Page).Distinct().Count(), 1, 6);
    }

    static SKRectI Area(Patch patch) => SKRectI.Create(patch.X, patch.Y, patch.Width, patch.Height);

    static void Nothing(SKCanvas canvas) { }

    sealed class CountedDrawing : IDrawing
    {
        public int Drawn { get; private set; }

        public (int, int, Action<SKCanvas>) Plan(DrawingSize size)
        {
            Drawn++;
            return (size.Width, size.Height, Nothing);
        }
    }
}
