using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Puts letters down, each drawn once for its size and look. Sideways they stand on quarters of a pixel, so that their
/// distances stay even in small text.
/// </summary>
sealed class TextPainter(Atlas atlas, QuadBatch batch, Typefaces typefaces)
{
    const int Quarters = 4;

    /// <summary>The height of capitals, in parts of the letters' size.</summary>
    const float CapHeight = 0.727f;

    /// <summary>A text heavier than the font's boldest cut is drawn with a line round its letters.</summary>
    const int Boldest = 700;
    const float LinePerWeight = 0.00027f;

    readonly Dictionary<GlyphKey, Drawn> glyphs = [];

    /// <summary>All lengths in quarters of a pixel.</summary>
    readonly record struct GlyphKey(int Rune, int Weight, int Size, int Line, int Shift);

    /// <param name="Offset">From the pen's whole pixel to the patch's upper left corner, y down.</param>
    readonly record struct Drawn(Patch? Patch, Vector2 Offset);

    public void Draw(TextRun text, in Spot spot, in Clip clip, Color tint, float gray)
    {
        var look = text.Look;
        if (look.OutlineWidth > 0)
        {
            var color = look.Outline * tint;
            if (look.OutlineDrop > 0) DrawLayer(text, spot, clip, look.OutlineWidth, look.OutlineDrop, color, color, false, gray);
            DrawLayer(text, spot, clip, look.OutlineWidth, 0, color, color, false, gray);
        }
        DrawLayer(text, spot, clip, 0, 0, look.Upper * tint, look.Lower * tint, true, gray);
    }

    void DrawLayer(TextRun text, in Spot spot, in Clip clip, float line, float drop, Color upper, Color lower, bool hasOwnColors, float gray)
    {
        var isPlain = upper == lower;
        foreach (ref readonly var glyph in CollectionsMarshal.AsSpan(text.Glyphs)[..Math.Clamp(text.Shown, 0, text.Glyphs.Count)])
        {
            var pen = glyph.Position - new Vector2(0, drop * glyph.Size);
            var at = Vector2.Transform(pen, spot.ToPixels);
            var reach = new Vector2(glyph.Size * spot.ToPixels.M11 * 1.5f);
            if (!clip.Box.Touches(at - reach, at + reach)) continue;
            var shift = spot.IsUpright ? (int)MathF.Floor((at.X - MathF.Floor(at.X)) * Quarters) : 0;
            var size = glyph.Size * spot.Detail;
            var fat = Math.Max(0, glyph.Weight - Boldest) * LinePerWeight;
            var drawn = Get(new(glyph.Rune, glyph.Weight, Whole(size), Whole((line + fat) * size), shift));
            if (drawn.Patch is not { } patch) continue;
            var high = isPlain ? upper : Shade(drawn.Offset.Y);
            var low = isPlain ? lower : Shade(drawn.Offset.Y + patch.Height);
            if (hasOwnColors) (high, low) = (high * glyph.Color, low * glyph.Color);
            else if (glyph.Color.A < 1) (high, low) = (high.WithAlpha(high.A * glyph.Color.A), low.WithAlpha(low.A * glyph.Color.A));
            Put(patch, drawn.Offset, pen, at, spot, clip, high.Packed, low.Packed, gray);

            Color Shade(float down) => Color.Mix(upper, lower, Math.Clamp(1 + down / (CapHeight * size), 0, 1));
        }

        static int Whole(float pixels) => (int)MathF.Round(pixels * Quarters);
    }

    void Put(Patch patch, Vector2 offset, Vector2 pen, Vector2 at, in Spot spot, in Clip clip, uint high, uint low, float gray)
    {
        var quad = batch.Add(atlas.Use(patch), clip);
        var (left, top, right, bottom) = (offset.X, -offset.Y, offset.X + patch.Width, -offset.Y - patch.Height);
        Vector2 upperLeft, upperRight, lowerRight, lowerLeft;
        if (spot.IsUpright)
        {
            var origin = new Vector2(MathF.Floor(at.X), MathF.Round(at.Y));
            (upperLeft, upperRight) = (origin + new Vector2(left, top), origin + new Vector2(right, top));
            (lowerRight, lowerLeft) = (origin + new Vector2(right, bottom), origin + new Vector2(left, bottom));
        }
        else
        {
            var toPixels = spot.ToPixels;
            var unit = 1 / spot.Detail;
            (upperLeft, upperRight) = (Turned(left, top), Turned(right, top));
            (lowerRight, lowerLeft) = (Turned(right, bottom), Turned(left, bottom));

            Vector2 Turned(float x, float y) => Vector2.Transform(pen + new Vector2(x, y) * unit, toPixels);
        }
        quad[0] = new Corner(upperLeft, patch.At(0, 0), high, gray);
        quad[1] = new Corner(upperRight, patch.At(patch.Width, 0), high, gray);
        quad[2] = new Corner(lowerRight, patch.At(patch.Width, patch.Height), low, gray);
        quad[3] = new Corner(lowerLeft, patch.At(0, patch.Height), low, gray);
    }

    Drawn Get(GlyphKey key)
    {
        if (glyphs.TryGetValue(key, out var drawn) && drawn.Patch is not { IsThere: false }) return drawn;
        var outline = typefaces.Outline(key.Rune, key.Weight);
        if (outline.IsEmpty) return glyphs[key] = default;
        var (size, line, shift) = (key.Size / (float)Quarters, key.Line / (float)Quarters, key.Shift / (float)Quarters);
        var bounds = outline.Bounds;
        var (left, top) = (MathF.Floor(bounds.Left * size + shift - line / 2), MathF.Floor(bounds.Top * size - line / 2));
        var (right, bottom) = (MathF.Ceiling(bounds.Right * size + shift + line / 2), MathF.Ceiling(bounds.Bottom * size + line / 2));
        var patch = atlas.Take((int)(right - left), (int)(bottom - top), canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            if (line > 0)
            {
                (paint.Style, paint.StrokeJoin) = (SKPaintStyle.StrokeAndFill, SKStrokeJoin.Round);
                paint.StrokeWidth = line / size;
            }
            canvas.Translate(shift - left, -top);
            canvas.Scale(size);
            canvas.DrawPath(outline, paint);
        });
        return glyphs[key] = new Drawn(patch, new(left, top));
    }
}
