using Raylib_cs;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Keeps drawings side by side in a few textures, each at the exact size that the screen shows. A place is given at once; the
/// drawing itself waits for <see cref="Upload"/>, which does all that wait together.
/// </summary>
sealed class Atlas : IDisposable
{
    /// <summary>Pages are dear to make and cheap to use again, so some are made before the first window is.</summary>
    const int FirstPages = 3, MostPages = 6;

    /// <summary>A page that nothing was shown from for that many frames can be used for other things when there is no room.</summary>
    const int Idle = 2;

    readonly int pageSize;
    readonly List<AtlasPage> pages = [];
    readonly List<(Patch Patch, Action<SKCanvas> Draw)> waiting = [];
    readonly PatchWork work = new();

    /// <param name="screenHeight">In pixels.</param>
    public Atlas(float screenHeight)
    {
        pageSize = screenHeight > 1100 ? 2048 : 1024;
        for (var i = 0; i < FirstPages; i++) pages.Add(new AtlasPage(pageSize, pageSize));
    }

    /// <summary>A texture of nothing but white, for what is plain colour.</summary>
    public uint White { get; private set; }

    public unsafe void MakeTextures()
    {
        var white = uint.MaxValue;
        White = SmoothTexture.Make(1, 1, &white);
        foreach (var page in pages) _ = page.Texture;
    }

    public long Frame { get; private set; }

    /// <summary>Begins anew when too many pages have filled up: what is still in use is drawn again.</summary>
    public void BeginFrame()
    {
        Frame++;
        if (pages.Count <= MostPages) return;
        foreach (var page in pages[FirstPages..]) page.Free();
        pages.RemoveRange(FirstPages, pages.Count - FirstPages);
        foreach (var page in pages) page.Clear();
    }

    /// <param name="draw">Draws in pixels from the patch's upper left corner, on other threads and perhaps in parts.</param>
    public Patch Take(int width, int height, Action<SKCanvas> draw)
    {
        var patch = Place(width, height);
        waiting.Add((patch, draw));
        return patch;
    }

    public unsafe void Upload()
    {
        if (waiting.Count == 0) return;
        work.Draw(waiting);
        foreach (var (patch, _) in waiting)
            Rlgl.UpdateTexture(patch.Page.Texture, patch.X - Patch.Gap, patch.Y - Patch.Gap, patch.FullWidth, patch.FullHeight,
                PixelFormat.UncompressedR8G8B8A8, work.PixelsOf(patch));
        waiting.Clear();
    }

    public void Dispose()
    {
        foreach (var page in pages) page.Free();
        Rlgl.UnloadTexture(White);
        work.Dispose();
    }

    /// <summary>Marks a patch as shown in this frame.</summary>
    public uint Use(Patch patch)
    {
        patch.Page.LastUsed = Frame;
        return patch.Page.Texture;
    }

    Patch Place(int width, int height)
    {
        var (wide, high) = (width + 2 * Patch.Gap, height + 2 * Patch.Gap);
        foreach (var page in pages)
            if (page.Find(wide, high) is { } at)
                return Put(page, at);
        var next = pages.Find(page => page.LastUsed < Frame - Idle && page.Width >= wide && page.Height >= high);
        next?.Clear();
        if (next == null) pages.Add(next = new AtlasPage(Math.Max(pageSize, wide), Math.Max(pageSize, high)));
        return Put(next, next.Find(wide, high)!.Value);

        Patch Put(AtlasPage page, (int X, int Y) at)
        {
            page.LastUsed = Frame;
            return new Patch(page, at.X + Patch.Gap, at.Y + Patch.Gap, width, height);
        }
    }
}
