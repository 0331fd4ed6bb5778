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

    /// <summary>A text is drawn in layers: its outline a little lower, its outline, and the letters themselves.</summary>
    /// <param name="Line">Makes the letters that much fatter. Line and drop are parts of their size.</param>
    /// <param name="IsFace">The letters themselves, which may have colours of their own.</param>
    readonly record struct TextLayer(float Line, float Drop, Color Upper, Color Lower, bool IsFace = false);

    public void Draw(TextRun text, in Spot spot, Color tint)
    {
        var look = text.Look;
        if (look.OutlineWidth > 0)
        {
            var color = look.Outline * tint;
            if (look.OutlineDrop > 0) Draw(text, spot, new TextLayer(look.OutlineWidth, look.OutlineDrop, color, color));
            Draw(text, spot, new TextLayer(look.OutlineWidth, 0, color, color));
        }
        Draw(text, spot, new TextLayer(0, 0, look.Upper * tint, look.Lower * tint, IsFace: true));
    }

    void Draw(TextRun text, in Spot spot, in TextLayer layer)
    {
        var (upper, lower) = (layer.Upper, layer.Lower);
        var scale = MathF.Sqrt(MathF.Abs(spot.ToPixels.GetDeterminant()));
        foreach (ref readonly var glyph in CollectionsMarshal.AsSpan(text.Glyphs)[..Math.Clamp(text.Shown, 0, text.Glyphs.Count)])
        {
            var pen = glyph.Position - new Vector2(0, layer.Drop * glyph.Size);
            var at = Vector2.Transform(pen, spot.ToPixels);
            var reach = new Vector2(glyph.Size * scale * 1.5f);
            if (!spot.Clip.Box.Touches(at - reach, at + reach)) continue;
            var shift = spot.IsUpright ? (int)MathF.Floor((at.X - MathF.Floor(at.X)) * Quarters) : 0;
            var size = glyph.Size * spot.Detail;
            var fat = Math.Max(0, glyph.Weight - Boldest) * LinePerWeight;
            var drawn = Get(new(glyph.Rune, glyph.Weight, Whole(size), Whole((layer.Line + fat) * size), shift));
            if (drawn.Patch is not { } patch) continue;
            var own = layer.IsFace ? glyph.Color : Color.White.WithAlpha(glyph.Color.A);
            var (high, low) = (upper, lower);
            if (upper != lower) (high, low) = (Shade(drawn.Offset.Y / size), Shade((drawn.Offset.Y + patch.Height) / size));
            var quad = batch.Add(atlas.Use(patch), spot.Clip);
            Place(quad, drawn, pen, at, spot);
            Colour(quad, patch, (high * own).Packed, (low * own).Packed, spot.Manner);
        }

        Color Shade(float down) => Color.Mix(upper, lower, Math.Clamp(1 + down / CapHeight, 0, 1));

        static int Whole(float pixels) => (int)MathF.Round(pixels * Quarters);
    }

    static void Place(Span<Corner> quad, in Drawn drawn, Vector2 pen, Vector2 at, in Spot spot)
    {
        var (left, top) = (drawn.Offset.X, -drawn.Offset.Y);
        var (right, bottom) = (left + drawn.Patch!.Width, top - drawn.Patch.Height);
        var toPixels = spot.IsUpright
            ? Matrix3x2.CreateTranslation(MathF.Floor(at.X), MathF.Round(at.Y))
            : Matrix3x2.CreateScale(1 / spot.Detail) * Matrix3x2.CreateTranslation(pen) * spot.ToPixels;
        quad[0].Point = Vector2.Transform(new(left, top), toPixels);
        quad[1].Point = Vector2.Transform(new(right, top), toPixels);
        quad[2].Point = Vector2.Transform(new(right, bottom), toPixels);
        quad[3].Point = Vector2.Transform(new(left, bottom), toPixels);
    }

    static void Colour(Span<Corner> quad, Patch patch, uint high, uint low, float manner)
    {
        (quad[0].At, quad[0].Color, quad[0].Manner) = (patch.At(0, 0), high, manner);
        (quad[1].At, quad[1].Color, quad[1].Manner) = (patch.At(patch.Width, 0), high, manner);
        (quad[2].At, quad[2].Color, quad[2].Manner) = (patch.At(patch.Width, patch.Height), low, manner);
        (quad[3].At, quad[3].Color, quad[3].Manner) = (patch.At(0, patch.Height), low, manner);
    }

    Drawn Get(in GlyphKey key) =>
        glyphs.TryGetValue(key, out var drawn) && drawn.Patch is not { IsThere: false } ? drawn : glyphs[key] = Make(key);

    Drawn Make(GlyphKey key)
    {
        var outline = typefaces.Outline(key.Rune, key.Weight);
        if (outline.IsEmpty) return default;
        var (size, line, shift) = (key.Size / (float)Quarters, key.Line / (float)Quarters, key.Shift / (float)Quarters);
        var bounds = outline.Bounds;
        var (left, top) = (MathF.Floor(bounds.Left * size + shift - line / 2), MathF.Floor(bounds.Top * size - line / 2));
        var right = MathF.Ceiling(bounds.Right * size + shift + line / 2);
        var bottom = MathF.Ceiling(bounds.Bottom * size + line / 2);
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
        return new Drawn(patch, new(left, top));
    }
}
