/*
 * Lays all patches end to end in one native buffer, cuts them into bands and draws the bands in
 * parallel. Pixels are read through PixelsOf after Draw returns and hold until the next Draw,
 * which overwrites them and may move the buffer. A patch's action can run on several threads at
 * once, so it must not change shared state.
 */
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Rasterizes patches in parallel, splitting tall ones into bands. The buffer is reused, because allocating it costs more than
/// the drawing.
/// </summary>
sealed unsafe class PatchRasterizer : IDisposable
{
    const int PixelsInBand = 1 << 16;

    readonly List<(Patch Patch, Action<SKCanvas> Draw, int Top, int Height)> bands = [];
    uint* pixels;
    int capacity;

    public void Draw(List<(Patch Patch, Action<SKCanvas> Draw)> patches)
    {
        var size = 0;
        foreach (var (patch, draw) in patches)
        {
            patch.Offset = size;
            size += patch.FullWidth * patch.FullHeight;
            // A patch 256 wide and 600 high gives bands of 256, 256 and 88 rows. One wider than a
            // whole band still gets one row at a time.
            var height = Math.Max(1, PixelsInBand / patch.FullWidth);
            for (var top = 0; top < patch.FullHeight; top += height)
                bands.Add((patch, draw, top, Math.Min(height, patch.FullHeight - top)));
        }
        if (size > capacity)
        {
            pixels = (uint*)NativeMemory.Realloc(pixels, (nuint)size * sizeof(uint));
            capacity = size;
        }
        Parallel.For(0, bands.Count, i => DrawBand(bands[i].Patch, bands[i].Draw, bands[i].Top, bands[i].Height));
        bands.Clear();
    }

    public uint* PixelsOf(Patch patch) => pixels + patch.Offset;

    public void Dispose() => NativeMemory.Free(pixels);

    void DrawBand(Patch patch, Action<SKCanvas> draw, int top, int height)
    {
        var first = PixelsOf(patch) + top * patch.FullWidth;
        // The buffer still holds earlier drawings, which would show through transparent parts.
        new Span<uint>(first, patch.FullWidth * height).Clear();
        using var band = new SKBitmap();
        band.InstallPixels(new(patch.FullWidth, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)first);
        using var canvas = new SKCanvas(band);
        // Moves the band's first row to the top of its bitmap, so every band runs the whole
        // drawing but keeps only its own slice.
        canvas.Translate(Patch.Gap, Patch.Gap - top);
        canvas.ClipRect(new(0, 0, patch.Width, patch.Height));
        draw(canvas);
    }
}
