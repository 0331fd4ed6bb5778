/*
 * Turns a text run into textured quads, one for each visible glyph and layer. The public Draw
 * chooses the layers, and the private one culls the glyphs, fetches their bitmaps through Get and
 * has Place and SetColors fill the quads in the batch. Bitmaps live in the shared atlas and are
 * remembered by rounded size, stroke and subpixel shift, so Rasterize runs only for a new key or a
 * patch that is no longer valid. They are painted white, which leaves the colouring to the quads.
 * Layout and screen have y up, glyph outlines and bitmaps y down.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>
/// Draws text from glyphs that are cached per size and style. Glyphs are positioned horizontally to a quarter pixel, which keeps
/// spacing even in small text.
/// </summary>
sealed class TextPainter(Atlas atlas, QuadBatch batch, Typefaces typefaces)
{
    const int Quarters = 4;

    /// <summary>Cap height as a fraction of the font size.</summary>
    const float CapHeight = 0.727f;

    /// <summary>Weights above the font's boldest face are emulated by stroking the glyphs.</summary>
    const int Boldest = 700;
    /// <summary>
    /// Weight 900, for example, adds a stroke of 200 * 0.00027 = 0.054 of the font size.
    /// </summary>
    const float LinePerWeight = 0.00027f;

    readonly Dictionary<GlyphKey, Drawn> glyphs = [];

    /// <summary>All lengths in quarters of a pixel.</summary>
    readonly record struct GlyphKey(int Rune, int Weight, int Size, int Line, int Shift);

    /// <param name="Offset">From the pen's pixel to the patch's upper left corner, y down.</param>
    readonly record struct Drawn(Patch? Patch, Vector2 Offset);

    /// <summary>Text is drawn in up to three layers: the outline's drop, the outline and the glyphs.</summary>
    /// <param name="Line">Stroke width. Like <paramref name="Drop"/>, a fraction of the font size.</param>
    /// <param name="IsFace">True for the glyphs themselves, which may have their own colors.</param>
    readonly record struct TextLayer(float Line, float Drop, Color Upper, Color Lower, bool IsFace = false);

    public void Draw(TextRun text, in Placement placement, Color tint)
    {
        var style = text.Appearance;
        // Each layer passes over the whole run before the next one starts, so the outline of a
        // letter cannot cover the face of its neighbour.
        if (style.OutlineWidth > 0)
        {
            var color = style.Outline * tint;
            if (style.OutlineDrop > 0) Draw(text, placement, new TextLayer(style.OutlineWidth, style.OutlineDrop, color, color));
            Draw(text, placement, new TextLayer(style.OutlineWidth, 0, color, color));
        }
        Draw(text, placement, new TextLayer(0, 0, style.Upper * tint, style.Lower * tint, IsFace: true));
    }

    void Draw(TextRun text, in Placement placement, in TextLayer layer)
    {
        var (upper, lower) = (layer.Upper, layer.Lower);
        var scale = MathF.Sqrt(MathF.Abs(placement.ToPixels.GetDeterminant()));
        // A negative Shown draws nothing, and one beyond the end draws the whole run.
        foreach (ref readonly var glyph in CollectionsMarshal.AsSpan(text.Glyphs)[..Math.Clamp(text.Shown, 0, text.Glyphs.Count)])
        {
            var pen = glyph.Position - new Vector2(0, layer.Drop * glyph.Size);
            var at = Vector2.Transform(pen, placement.ToPixels);
            var reach = new Vector2(glyph.Size * scale * 1.5f);
            // Culling comes before Get, so glyphs well outside the clip are not rasterized. The
            // margin is 1.5 font sizes around the pen.
            if (!placement.Clip.Box.Overlaps(at - reach, at + reach)) continue;
            // A pen at x = 10.6 gives shift 2, so the bitmap itself holds half a pixel and Place
            // puts it at pixel 10. Turned text needs no shift, because Place keeps its exact
            // position.
            var shift = placement.IsAxisAligned ? (int)MathF.Floor((at.X - MathF.Floor(at.X)) * Quarters) : 0;
            var size = glyph.Size * placement.PixelsPerUnit;
            var emboldening = Math.Max(0, glyph.Weight - Boldest) * LinePerWeight;
            var drawn = Get(new(glyph.Rune, glyph.Weight, Whole(size), Whole((layer.Line + emboldening) * size), shift));
            // Blank glyphs, such as a space, have no patch.
            if (drawn.Patch is not { } patch) continue;
            // Outlines ignore the glyph's own colour but take its alpha, so that they fade
            // together with it.
            var own = layer.IsFace ? glyph.Color : Color.White.WithAlpha(glyph.Color.A);
            var (high, low) = (upper, lower);
            if (upper != lower)
            {
                // Patches differ in height, so the colours are computed at each patch's own edges
                // to keep the gradient level along the line.
                high = Shade(drawn.Offset.Y / size);
                low = Shade((drawn.Offset.Y + patch.Height) / size);
            }
            var quad = batch.Add(atlas.Use(patch), placement.Clip);
            Place(quad, drawn, pen, at, placement);
            SetColors(quad, patch, (high * own).Packed, (low * own).Packed, placement.Effect);
        }

        // The factor is 0 at cap height, 0.5 halfway down and 1 at the baseline; descenders stay
        // at 1.
        Color Shade(float down) => Color.Mix(upper, lower, Math.Clamp(1 + down / CapHeight, 0, 1));

        static int Whole(float pixels) => (int)MathF.Round(pixels * Quarters);
    }

    static void Place(Span<QuadVertex> quad, in Drawn drawn, Vector2 pen, Vector2 at, in Placement placement)
    {
        var (left, top) = (drawn.Offset.X, -drawn.Offset.Y);
        var (right, bottom) = (left + drawn.Patch!.Width, top - drawn.Patch.Height);
        // Upright bitmaps land on whole pixels, texel for pixel; x is rounded down because the
        // shift already holds the fraction. Otherwise the bitmap is scaled back to canvas units
        // around the pen and takes the full transform.
        var toPixels = placement.IsAxisAligned
            ? Matrix3x2.CreateTranslation(MathF.Floor(at.X), MathF.Round(at.Y))
            : Matrix3x2.CreateScale(1 / placement.PixelsPerUnit) * Matrix3x2.CreateTranslation(pen) * placement.ToPixels;
        quad[0].Point = Vector2.Transform(new(left, top), toPixels);
        quad[1].Point = Vector2.Transform(new(right, top), toPixels);
        quad[2].Point = Vector2.Transform(new(right, bottom), toPixels);
        quad[3].Point = Vector2.Transform(new(left, bottom), toPixels);
    }

    static void SetColors(Span<QuadVertex> quad, Patch patch, uint high, uint low, float effect)
    {
        // The corners must follow the same order as in Place: upper left, upper right, lower
        // right, lower left.
        quad[0].At = patch.At(0, 0);
        quad[0].Color = high;
        quad[0].Effect = effect;
        quad[1].At = patch.At(patch.Width, 0);
        quad[1].Color = high;
        quad[1].Effect = effect;
        quad[2].At = patch.At(patch.Width, patch.Height);
        quad[2].Color = low;
        quad[2].Effect = effect;
        quad[3].At = patch.At(0, patch.Height);
        quad[3].Color = low;
        quad[3].Effect = effect;
    }

    Drawn Get(in GlyphKey key) =>
        glyphs.TryGetValue(key, out var drawn) && drawn.Patch is not { IsValid: false } ? drawn : glyphs[key] = Rasterize(key);

    Drawn Rasterize(GlyphKey key)
    {
        var outline = typefaces.Outline(key.Rune, key.Weight);
        if (outline.IsEmpty) return default;
        var (size, line, shift) = (key.Size / (float)Quarters, key.Line / (float)Quarters, key.Shift / (float)Quarters);
        var bounds = outline.Bounds;
        // The box grows outward to whole pixels and includes half the stroke. At size 20 with
        // shift 0.5 and no stroke, an outline from 0.05 to 0.6 covers 1.5 to 12.5, which gives
        // columns 1 to 13.
        var (left, top) = (MathF.Floor(bounds.Left * size + shift - line / 2), MathF.Floor(bounds.Top * size - line / 2));
        var right = MathF.Ceiling(bounds.Right * size + shift + line / 2);
        var bottom = MathF.Ceiling(bounds.Bottom * size + line / 2);
        var patch = atlas.Add((int)(right - left), (int)(bottom - top), canvas =>
        {
            using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White };
            if (line > 0)
            {
                paint.Style = SKPaintStyle.StrokeAndFill;
                // Round joins stay within half the stroke width, as the box assumes; mitred
                // corners could stick out of it.
                paint.StrokeJoin = SKStrokeJoin.Round;
                // The canvas scale below multiplies the stroke as well, so it is divided by the
                // size first.
                paint.StrokeWidth = line / size;
            }
            canvas.Translate(shift - left, -top);
            canvas.Scale(size);
            canvas.DrawPath(outline, paint);
        });
        return new Drawn(patch, new(left, top));
    }
}
