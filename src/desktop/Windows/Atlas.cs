using System.Numerics;
using Raylib_cs;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Keeps drawings side by side in a few textures, each at the exact size that the screen shows. A place is given at once; the
/// drawing itself waits for <see cref="Upload"/>, which does all that wait together on every processor.
/// </summary>
sealed class Atlas : IDisposable
{
    const int PageSize = 2048, Gap = 1;

    readonly List<Page> pages = [];
    readonly List<(Patch Patch, Action<SKCanvas> Draw, SKBitmap? Pixels)> waiting = [];
    int mostPages = 6;
    long clearedAt;

    public Atlas()
    {
        var white = uint.MaxValue;
        unsafe
        {
            White = SmoothTexture.Make(1, 1, &white);
        }
    }

    /// <summary>A texture of nothing but white, for what is plain colour.</summary>
    public uint White { get; }

    public long Frame { get; private set; }

    /// <summary>Begins anew when too many pages have filled up: what is still in use is drawn again.</summary>
    public void BeginFrame()
    {
        Frame++;
        if (pages.Count <= mostPages) return;
        if (Frame - clearedAt < 600) mostPages *= 2;
        clearedAt = Frame;
        Clear();
    }

    /// <param name="draw">Draws in pixels from the patch's upper left corner, on some other thread.</param>
    public Patch Take(int width, int height, Action<SKCanvas> draw)
    {
        var patch = Place(width, height);
        waiting.Add((patch, draw, null));
        return patch;
    }

    public void Upload()
    {
        if (waiting.Count == 0) return;
        Parallel.For(0, waiting.Count, i =>
        {
            var (patch, draw, _) = waiting[i];
            var pixels = new SKBitmap(patch.Width + 2 * Gap, patch.Height + 2 * Gap, SKColorType.Rgba8888, SKAlphaType.Premul);
            using var canvas = new SKCanvas(pixels);
            canvas.Translate(Gap, Gap);
            canvas.ClipRect(new(0, 0, patch.Width, patch.Height));
            draw(canvas);
            waiting[i] = (patch, draw, pixels);
        });
        foreach (var (patch, _, pixels) in waiting)
        {
            unsafe
            {
                Rlgl.UpdateTexture(patch.Texture, patch.X - Gap, patch.Y - Gap, pixels!.Width, pixels.Height,
                    PixelFormat.UncompressedR8G8B8A8, (void*)pixels.GetPixels());
            }
            pixels.Dispose();
        }
        waiting.Clear();
    }

    public void Dispose()
    {
        Clear();
        Rlgl.UnloadTexture(White);
    }

    void Clear()
    {
        foreach (var page in pages) page.Free();
        pages.Clear();
        waiting.Clear();
    }

    Patch Place(int width, int height)
    {
        var (wide, high) = (width + 2 * Gap, height + 2 * Gap);
        for (var i = pages.Count - 1; i >= 0; i--)
            if (pages[i].Find(wide, high) is { } at)
                return new Patch(pages[i], at.X + Gap, at.Y + Gap, width, height);
        var page = new Page(Math.Max(PageSize, wide), Math.Max(PageSize, high));
        pages.Add(page);
        var (x, y) = page.Find(wide, high)!.Value;
        return new Patch(page, x + Gap, y + Gap, width, height);
    }

    /// <summary>One texture, cut up by straight cuts: each place taken leaves two smaller free rectangles.</summary>
    internal sealed class Page
    {
        readonly List<(int X, int Y, int Width, int Height)> free;

        public Page(int width, int height)
        {
            (Width, Height) = (width, height);
            free = [(0, 0, width, height)];
            unsafe
            {
                Texture = SmoothTexture.Make(width, height, null);
            }
        }

        public int Width { get; }

        public int Height { get; }

        public uint Texture { get; private set; }

        public (int X, int Y)? Find(int width, int height)
        {
            var (best, bestWaste) = (-1, int.MaxValue);
            for (var i = 0; i < free.Count; i++)
            {
                var waste = Math.Min(free[i].Width - width, free[i].Height - height);
                if (free[i].Width < width || free[i].Height < height || waste >= bestWaste) continue;
                (best, bestWaste) = (i, waste);
            }
            if (best < 0) return null;
            var (x, y, wide, high) = free[best];
            free.RemoveAt(best);
            var cutsAcross = wide - width < high - height;
            AddFree(x + width, y, wide - width, cutsAcross ? height : high);
            AddFree(x, y + height, cutsAcross ? wide : width, high - height);
            return (x, y);
        }

        public void Free()
        {
            Rlgl.UnloadTexture(Texture);
            Texture = 0;
        }

        void AddFree(int x, int y, int width, int height)
        {
            if (width > 2 * Gap && height > 2 * Gap) free.Add((x, y, width, height));
        }
    }
}

/// <summary>A drawing's place in an atlas, in pixels from the page's upper left corner.</summary>
sealed class Patch(Atlas.Page page, int x, int y, int width, int height)
{
    public int X => x;

    public int Y => y;

    public int Width => width;

    public int Height => height;

    /// <summary>0 when the atlas has begun anew since.</summary>
    public uint Texture => page.Texture;

    public bool IsThere => page.Texture != 0;

    /// <summary>Where a point of the drawing is in the texture, in parts of the texture.</summary>
    public Vector2 At(float pixelX, float pixelY) => new((x + pixelX) / page.Width, (y + pixelY) / page.Height);
}
