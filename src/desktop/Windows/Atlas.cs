using Raylib_cs;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Packs drawings into a few textures, each at its exact on-screen size. Space is allocated immediately; rasterizing is deferred
/// to <see cref="Upload"/>, which handles all pending drawings together.
/// </summary>
sealed class Atlas : IDisposable
{
    /// <summary>Creating a page is slow and reusing one is cheap, so some are created up front.</summary>
    const int InitialPages = 3, MaxPages = 6;

    /// <summary>When the atlas is full, a page that was not used for this many frames may be recycled.</summary>
    const int IdleFrames = 2;

    readonly int pageSize;
    readonly List<AtlasPage> pages = [];
    readonly List<(Patch Patch, Action<SKCanvas> Draw)> pending = [];
    readonly PatchRasterizer rasterizer = new();

    /// <param name="screenHeight">In pixels.</param>
    public Atlas(float screenHeight)
    {
        pageSize = screenHeight > 1100 ? 2048 : 1024;
        for (var i = 0; i < InitialPages; i++) pages.Add(new AtlasPage(pageSize, pageSize));
    }

    /// <summary>A white texture for solid colors.</summary>
    public uint White { get; private set; }

    public unsafe void CreateTextures()
    {
        var white = uint.MaxValue;
        White = SmoothTexture.Create(1, 1, &white);
        foreach (var page in pages) _ = page.Texture;
    }

    public long Frame { get; private set; }

    /// <summary>Whether every drawing is rasterized at its exact size in this frame, as a screenshot needs.</summary>
    public bool IsExact { get; set; }

    /// <summary>Resets the atlas if it has grown too large. Drawings still in use are rasterized again.</summary>
    public void BeginFrame()
    {
        Frame++;
        if (pages.Count <= MaxPages) return;
        foreach (var page in pages[InitialPages..]) page.Free();
        pages.RemoveRange(InitialPages, pages.Count - InitialPages);
        foreach (var page in pages) page.Clear();
    }

    /// <param name="draw">Draws in pixels from the patch's upper left corner. Runs on worker threads, possibly in several
    /// bands.</param>
    public Patch Add(int width, int height, Action<SKCanvas> draw)
    {
        var patch = Place(width, height);
        pending.Add((patch, draw));
        return patch;
    }

    public unsafe void Upload()
    {
        if (pending.Count == 0) return;
        rasterizer.Draw(pending);
        foreach (var (patch, _) in pending)
            Rlgl.UpdateTexture(patch.Page.Texture, patch.X - Patch.Gap, patch.Y - Patch.Gap, patch.FullWidth, patch.FullHeight,
                PixelFormat.UncompressedR8G8B8A8, rasterizer.PixelsOf(patch));
        pending.Clear();
    }

    public void Dispose()
    {
        foreach (var page in pages) page.Free();
        Rlgl.UnloadTexture(White);
        rasterizer.Dispose();
    }

    /// <summary>Marks a patch as used in this frame and returns its texture.</summary>
    public uint Use(Patch patch)
    {
        patch.Page.LastUsed = Frame;
        return patch.Page.Texture;
    }

    Patch Place(int width, int height)
    {
        var (wide, high) = (width + 2 * Patch.Gap, height + 2 * Patch.Gap);
        foreach (var page in pages)
            if (page.Allocate(wide, high) is { } at)
                return Put(page, at);
        var next = pages.Find(page => page.LastUsed < Frame - IdleFrames && page.Width >= wide && page.Height >= high);
        next?.Clear();
        if (next == null)
        {
            next = new AtlasPage(Math.Max(pageSize, wide), Math.Max(pageSize, high));
            pages.Add(next);
        }
        return Put(next, next.Allocate(wide, high)!.Value);

        Patch Put(AtlasPage page, (int X, int Y) at)
        {
            page.LastUsed = Frame;
            return new Patch(page, at.X + Patch.Gap, at.Y + Patch.Gap, width, height);
        }
    }
}
