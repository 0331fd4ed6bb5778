/*
 * Supplies the OpenGL textures that billboards are drawn with. Find passes on the handle of a
 * render texture, looks up or draws a sprite, and falls back to a soft spot for everything else.
 * Sprites and the spot go through the same Draw, which paints on a Skia bitmap and uploads it with
 * mipmaps. The textures made here live until Dispose.
 */
using Quarnel.Engine;
using Raylib_cs;
using SkiaSharp;

namespace Quarnel.Desktop.Venue;

/// <summary>Caches sprites as textures for billboards, each rasterized once at close-up size.</summary>
sealed unsafe class BillboardTextures(Func<Sprite, SKPicture?> findDrawing) : IDisposable
{
    const int LongerSide = 160;

    readonly Dictionary<Sprite, uint> drawn = [];
    /// <summary>
    /// Zero means not drawn yet, as OpenGL gives no texture that name.
    /// </summary>
    uint spot;

    /// <summary>A soft round spot, for billboards without a sprite.</summary>
    public uint Spot => spot != 0 ? spot : spot = Draw(64, 64, DrawSpot);

    /// <summary>Returns a texture with premultiplied alpha, or null if the sprite has not been rendered yet.</summary>
    public uint? Find(Picture? picture)
    {
        // This texture belongs to its render target, so it is neither cached nor unloaded here.
        if (picture is RenderTexture { Handle: uint texture }) return texture;
        if (picture is not Sprite sprite) return Spot;
        if (drawn.TryGetValue(sprite, out var known)) return known;
        using var drawing = findDrawing(sprite);
        // The null is not cached, so the next call asks again.
        if (drawing == null) return null;
        // Fits the longer side to the limit and keeps the proportions: a sprite of 80 x 40 gets
        // scale 2 and a texture of 160 x 80.
        var scale = LongerSide / MathF.Max(sprite.Size.X, sprite.Size.Y);
        return drawn[sprite] = Draw((int)(sprite.Size.X * scale), (int)(sprite.Size.Y * scale), canvas =>
        {
            canvas.Scale(scale);
            canvas.DrawPicture(drawing);
        });
    }

    public void Dispose()
    {
        foreach (var texture in drawn.Values) Rlgl.UnloadTexture(texture);
        if (spot != 0) Rlgl.UnloadTexture(spot);
    }

    static uint Draw(int width, int height, Action<SKCanvas> draw)
    {
        // A very thin sprite can round down to zero pixels: 400 x 2 is scaled to 160 x 0.8. The
        // minimum of 1 keeps the bitmap valid.
        using var pixels = new SKBitmap(Math.Max(1, width), Math.Max(1, height), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(pixels);
        draw(canvas);
        // The canvas has to finish before the pixels are read. The upload copies them, so the
        // bitmap can go at the end of the method.
        canvas.Flush();
        var texture = Rlgl.LoadTexture((void*)pixels.GetPixels(), pixels.Width, pixels.Height, RenderTarget.Color, 1);
        int levels;
        Rlgl.GenTextureMipmaps(texture, pixels.Width, pixels.Height, RenderTarget.Color, &levels);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
        // Clamping keeps the filter from mixing in pixels of the opposite edge.
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_S, Rlgl.TEXTURE_WRAP_CLAMP);
        Rlgl.TextureParameters(texture, Rlgl.TEXTURE_WRAP_T, Rlgl.TEXTURE_WRAP_CLAMP);
        return texture;
    }

    static void DrawSpot(SKCanvas canvas)
    {
        // The alpha falls from 255 at the center to 90 at 12.8 pixels and 0 at 32, so the corners
        // of the square stay clear.
        using var paint = new SKPaint
        {
            Shader = SKShader.CreateRadialGradient(new(32, 32), 32,
                [SKColors.White, SKColors.White.WithAlpha(90), SKColors.White.WithAlpha(0)],
                [0, 0.4f, 1], SKShaderTileMode.Clamp),
        };
        canvas.DrawRect(0, 0, 64, 64, paint);
    }
}
