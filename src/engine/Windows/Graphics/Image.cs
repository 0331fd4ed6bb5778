/*
 * Draws a picture in one of two ways. Skins go to DrawSkin, which hands the painter a size and a
 * matrix, except for radial fills. Those and plain sprites become textured quads, built by
 * ImageShapes in a stack buffer and sent to the painter with the pen's matrix. The measuring
 * methods report the picture's size to the layout, and HasAspect decides for both measuring and
 * drawing whether proportions are kept.
 */
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Quarnel.Engine;

public enum ImageKind
{
    /// <summary>Drawn whole. Skins and nine-slice sprites stretch to any size.</summary>
    Simple,

    /// <summary>Repeated at native size.</summary>
    Tiled,

    /// <summary>Drawn up to <see cref="Image.FillAmount"/>.</summary>
    Filled,
}

public enum FillMethod
{
    /// <summary>From the left.</summary>
    Right,
    Left,
    Up,
    Down,

    /// <summary>Radial, clockwise from the top.</summary>
    Round,
}

/// <summary>Shows a sprite, a skin or a render texture.</summary>
public sealed class Image : Graphic
{
    Picture? sprite;

    /// <summary>
    /// Without a sprite the image is invisible and ignores touches, unless it belongs to a button or a scroll view.
    /// </summary>
    public Picture? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            // Only a change of size affects layout, so swapping pictures of equal size skips
            // MarkContent.
            var resized = sprite?.Size != value?.Size;
            sprite = value;
            if (resized) MarkContent();
        }
    }

    public Skin? Skin
    {
        // Null for a plain sprite. Setting it replaces Sprite, so null also removes a plain
        // sprite.
        get => sprite as Skin;
        set => Sprite = value;
    }

    public ImageKind Kind { get; set; }

    /// <summary>Fits the sprite into the rectangle without distortion. Skins and nine-slice sprites always fill it.</summary>
    public bool KeepAspect { get; set; } = true;

    /// <summary>The visible fraction, from 0 to 1, for <see cref="ImageKind.Filled"/>.</summary>
    public float FillAmount
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    public FillMethod FillDirection { get; set; }

    /// <summary>Draws a soft drop shadow under a sprite. Has no effect on skins.</summary>
    public bool Shadow { get; set; }

    /// <summary>
    /// The alpha of Color plays no part here, so a fully transparent image with a sprite can still
    /// be touched.
    /// </summary>
    protected internal override bool CanBeTouched =>
        TakesTouches && (sprite != null || Rect.Button != null || Rect.ScrollView != null);

    /// <summary>
    /// Requiring a positive size protects the divisions in the measuring methods and in Draw.
    /// </summary>
    [MemberNotNullWhen(true, nameof(sprite))]
    bool HasAspect => KeepAspect && sprite != null && Skin == null && sprite.Border == default
        && sprite.Size is { X: > 0, Y: > 0 };

    protected internal override float MeasureWidth()
    {
        if (sprite == null) return 0;
        // A 200 by 100 sprite with a set height of 50 measures 100 wide.
        return HasAspect && Rect.WantsHeight ? Rect.SetHeight * sprite.Size.X / sprite.Size.Y : sprite.Size.X;
    }

    protected internal override float MeasureHeight(float width)
    {
        if (sprite == null) return 0;
        return HasAspect ? width * sprite.Size.Y / sprite.Size.X : sprite.Size.Y;
    }

    protected internal override void Draw(in CanvasPen pen)
    {
        if (sprite == null) return;
        if (sprite is Skin skin && (Kind != ImageKind.Filled || FillDirection != FillMethod.Round))
        {
            DrawSkin(pen, skin);
            return;
        }
        // Room for nine quads, enough for a nine-slice; a radial fill needs at most eight.
        Span<CanvasVertex> corners = stackalloc CanvasVertex[ImageShapes.MaxVertices];
        var shapes = new ImageShapes(corners, pen.Fade(Color).Packed);
        var size = pen.Size;
        // Uses the smaller scale so that both sides fit: 200 by 100 in a square of 100 becomes 100
        // by 50, centered.
        if (HasAspect) size = sprite.Size * Math.Min(size.X / sprite.Size.X, size.Y / sprite.Size.Y);
        switch (Kind)
        {
            case ImageKind.Filled when FillDirection == FillMethod.Round: shapes.Round(size, FillAmount); break;
            case ImageKind.Filled: shapes.Part(size, FillAmount, FillDirection); break;
            // Returns because DrawTiles submits its own batches; the shadow below is therefore not
            // drawn for tiles.
            case ImageKind.Tiled: DrawTiles(pen, shapes, size, sprite); return;
            case ImageKind.Simple when sprite.Border != default: shapes.NineSlice(size, sprite.Border, sprite.Size); break;
            default: shapes.Whole(size); break;
        }
        if (shapes.Count == 0) return;
        // Drawn first so that it lies under the sprite, and left out when a material, including
        // gray, applies.
        if (Shadow && MaterialFor(pen) == null) DrawShadow(pen, corners[..shapes.Count], size.Y);
        pen.Painter.Draw(sprite, corners[..shapes.Count], pen.Place, MaterialFor(pen));
    }

    void DrawShadow(in CanvasPen pen, ReadOnlySpan<CanvasVertex> corners, float height)
    {
        const float Drop = 0.04f, Softness = 0.024f;
        var color = pen.Fade(new Color(0.04f, 0.13f, 0.22f, 0.35f * Color.A)).Packed;
        Span<CanvasVertex> lower = stackalloc CanvasVertex[corners.Length];
        // Keeps the texture coordinates and only moves and recolors the quads. At a height of 100
        // the shadow drops by 4.
        for (var i = 0; i < corners.Length; i++)
            lower[i] = corners[i] with { Position = corners[i].Position - new Vector2(0, Drop * height), Color = color };
        pen.Painter.DrawShadow(sprite!, lower, pen.Place, Softness * height);
    }

    /// <summary>A partly filled skin is redrawn at the shorter length, but never shorter than it is thick.</summary>
    void DrawSkin(in CanvasPen pen, Skin skin)
    {
        var (size, matrix) = (pen.Size, pen.Place);
        if (Kind == ImageKind.Filled)
        {
            if (FillAmount <= 0) return;
            var (direction, thick) = FillDirection switch
            {
                FillMethod.Right => (Vector2.UnitX, size.Y),
                FillMethod.Left => (-Vector2.UnitX, size.Y),
                FillMethod.Up => (Vector2.UnitY, size.X),
                _ => (-Vector2.UnitY, size.X),
            };
            var along = Vector2.Abs(direction);
            var length = Vector2.Dot(size, along);
            // A bar of 200 by 40 filled to 0.5 leaves 100 unfilled; at 0.1 the thickness of 40
            // wins over 20, leaving 160. The inner minimum keeps an area shorter than its
            // thickness from growing.
            var unfilled = length - Math.Min(length, Math.Max(thick, length * FillAmount));
            size -= along * unfilled;
            // Moves the center back by half the removed length so that the starting edge stays
            // put, also under rotation or scale.
            matrix.Translation -= Vector2.TransformNormal(direction * unfilled / 2, matrix);
        }
        pen.Painter.Draw(Rect.Button?.SkinForState(skin) ?? skin, size, matrix, pen.Fade(Color), MaterialFor(pen));
    }

    void DrawTiles(in CanvasPen pen, ImageShapes shapes, Vector2 size, Picture picture)
    {
        var tile = picture.Size;
        // The loops advance by the tile size, so a size of zero would never end.
        if (tile.X < 1 || tile.Y < 1) return;
        for (var y = 0f; y < size.Y; y += tile.Y)
        {
            for (var x = 0f; x < size.X; x += tile.X)
            {
                // Cuts the last column and row: tiles of 64 across 100 give 64 and then 36, with
                // texture coordinates ending at 0.5625.
                var part = Vector2.Min(tile, size - new Vector2(x, y));
                shapes.Add(new Vector2(x, y) - size / 2, part, Vector2.Zero, part / tile);
                // A full buffer is drawn and emptied before the next tile, so the number of tiles
                // is not bound by its capacity.
                if (shapes.HasCapacity) continue;
                pen.Painter.Draw(picture, shapes.Corners, pen.Place, MaterialFor(pen));
                shapes.Clear();
            }
        }
        if (shapes.Count > 0) pen.Painter.Draw(picture, shapes.Corners, pen.Place, MaterialFor(pen));
    }
}
