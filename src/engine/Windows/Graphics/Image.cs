using System.Numerics;

namespace Quarnel.Engine;

public enum ImageKind
{
    /// <summary>Drawn whole. A skin fits any size; so does a picture with a border, in nine parts.</summary>
    Simple,

    /// <summary>Laid side by side at native size.</summary>
    Tiled,

    /// <summary>Seen up to <see cref="Image.FillAmount"/>.</summary>
    Filled,
}

public enum FillMethod
{
    /// <summary>From the left.</summary>
    Right,
    Left,
    Up,
    Down,

    /// <summary>Round the middle, from the top and clockwise.</summary>
    Round,
}

/// <summary>Shows a picture, a skin, what a camera drew, or plain colour.</summary>
public sealed class Image : Graphic
{
    Picture? sprite;

    /// <summary>What is shown; without one the rectangle is filled with the colour.</summary>
    public Picture? Sprite
    {
        get => sprite;
        set
        {
            if (sprite == value) return;
            var resized = sprite?.Size != value?.Size;
            sprite = value;
            if (resized) MarkContent();
        }
    }

    /// <summary>The face of a panel or button from the style sheet.</summary>
    public Skin? Skin
    {
        get => sprite as Skin;
        set => Sprite = value;
    }

    public ImageKind Kind { get; set; }

    /// <summary>The picture is as big as the rectangle allows without being distorted.</summary>
    public bool KeepAspect { get; set; }

    /// <summary>The part that is seen, from 0 to 1, when the kind is <see cref="ImageKind.Filled"/>.</summary>
    public float FillAmount
    {
        get;
        set => field = Math.Clamp(value, 0, 1);
    } = 1;

    public FillMethod Fill { get; set; }

    /// <summary>Gives the rectangle the size that the picture was drawn for.</summary>
    public void SetNativeSize()
    {
        if (sprite != null) Rect.Size = sprite.Size;
    }

    protected internal override float MeasureWidth()
    {
        if (sprite == null) return 0;
        return KeepAspect && Rect.WantsHeight && sprite.Size.Y > 0 ? Rect.SetHeight * sprite.Size.X / sprite.Size.Y : sprite.Size.X;
    }

    protected internal override float MeasureHeight(float width)
    {
        if (sprite == null) return 0;
        return KeepAspect && sprite.Size.X > 0 ? width * sprite.Size.Y / sprite.Size.X : sprite.Size.Y;
    }

    protected internal override void Draw(in CanvasPen pen)
    {
        if (sprite is Skin skin && (Kind != ImageKind.Filled || Fill != FillMethod.Round))
        {
            DrawSkin(pen, skin);
            return;
        }
        Span<CanvasVertex> corners = stackalloc CanvasVertex[ImageShapes.Most];
        var shapes = new ImageShapes(corners, pen.Fade(Color).Packed);
        var size = pen.Size;
        if (KeepAspect && sprite is { Size: { X: > 0, Y: > 0 } native })
            size = native * Math.Min(size.X / native.X, size.Y / native.Y);
        switch (Kind)
        {
            case ImageKind.Filled when Fill == FillMethod.Round: shapes.Round(size, FillAmount); break;
            case ImageKind.Filled: shapes.Part(size, FillAmount, Fill); break;
            case ImageKind.Tiled when sprite != null: DrawTiles(pen, shapes, size, sprite); return;
            case ImageKind.Simple when sprite?.Border is { } border && border != default: shapes.NineParts(size, border, sprite.Size); break;
            default: shapes.Whole(size); break;
        }
        if (shapes.Count > 0) pen.Painter.Draw(sprite, corners[..shapes.Count], pen.Place, Material);
    }

    /// <summary>A skin that is filled in part is drawn anew for that part, and never shorter than it is thick.</summary>
    void DrawSkin(in CanvasPen pen, Skin skin)
    {
        var (size, place) = (pen.Size, pen.Place);
        if (Kind == ImageKind.Filled)
        {
            if (FillAmount <= 0) return;
            var (way, thick) = Fill switch
            {
                FillMethod.Right => (Vector2.UnitX, size.Y),
                FillMethod.Left => (-Vector2.UnitX, size.Y),
                FillMethod.Up => (Vector2.UnitY, size.X),
                _ => (-Vector2.UnitY, size.X),
            };
            var along = Vector2.Abs(way);
            var length = Vector2.Dot(size, along);
            var lacking = length - Math.Min(length, Math.Max(thick, length * FillAmount));
            size -= along * lacking;
            place.Translation -= Vector2.TransformNormal(way * lacking / 2, place);
        }
        pen.Painter.Draw(Rect.Button?.FaceOf(skin) ?? skin, size, place, pen.Fade(Color), Material);
    }

    void DrawTiles(in CanvasPen pen, ImageShapes shapes, Vector2 size, Picture picture)
    {
        var tile = picture.Size;
        if (tile.X < 1 || tile.Y < 1) return;
        for (var y = 0f; y < size.Y; y += tile.Y)
        {
            for (var x = 0f; x < size.X; x += tile.X)
            {
                var part = Vector2.Min(tile, size - new Vector2(x, y));
                shapes.Add(new Vector2(x, y) - size / 2, part, Vector2.Zero, part / tile);
                if (shapes.HasRoom) continue;
                pen.Painter.Draw(picture, shapes.Corners, pen.Place, Material);
                shapes.Clear();
            }
        }
        if (shapes.Count > 0) pen.Painter.Draw(picture, shapes.Corners, pen.Place, Material);
    }
}
