using System.Numerics;
using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>Puts vector pictures and their shadows down.</summary>
sealed class PicturePainter(Atlas atlas, QuadBatch batch)
{
    /// <summary>A shadow reaches that many times its softness beyond the picture.</summary>
    const int ShadowReach = 3;

    public void Draw(Picture? picture, ReadOnlySpan<CanvasVertex> corners, in Spot spot, in Clip clip, float gray)
    {
        if (corners.IsEmpty) return;
        if (picture is Sprite sprite) Draw(Drawn(sprite), corners, spot, clip, gray);
        else if (picture is RenderTexture { Handle: uint view }) Draw(view, corners, spot, clip, gray);
        else if (picture == null) Draw(atlas.White, corners, spot, clip, gray);
    }

    void Draw(uint texture, ReadOnlySpan<CanvasVertex> corners, in Spot spot, in Clip clip, float gray)
    {
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = batch.Add(texture, clip);
            for (var j = 0; j < 4; j++)
                quad[j] = new Corner(Vector2.Transform(corners[i + j].Position, spot.ToPixels), corners[i + j].At, corners[i + j].Color, gray);
        }
    }

    void Draw(DrawnSprite drawn, ReadOnlySpan<CanvasVertex> corners, in Spot spot, in Clip clip, float gray)
    {
        var size = SizeOf(corners);
        var (_, patch) = drawn.Drawings.Get(new(spot.Pixels(size.X), spot.Pixels(size.Y), 0), drawn.Plan);
        var toPixels = spot.Settled(corners[0].Position - corners[0].At * size);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var quad = batch.Add(atlas.Use(patch), clip);
            for (var j = 0; j < 4; j++)
            {
                ref readonly var corner = ref corners[i + j];
                var at = patch.At(corner.At.X * patch.Width, (1 - corner.At.Y) * patch.Height);
                quad[j] = new Corner(Vector2.Transform(corner.Position, toPixels), at, corner.Color, gray);
            }
        }
    }

    public void DrawShadow(Picture picture, ReadOnlySpan<CanvasVertex> corners, in Spot spot, in Clip clip, float softness)
    {
        if (corners.IsEmpty || picture is not Sprite sprite) return;
        var drawn = Drawn(sprite);
        var size = SizeOf(corners);
        var soft = spot.Pixels(softness);
        var (made, patch) = drawn.Drawings.Get(new(spot.Pixels(size.X), spot.Pixels(size.Y), 0, soft), drawn.PlanShadow);
        var reach = new Vector2(ShadowReach * soft) / new Vector2(made.Width, made.Height);
        var middle = (corners[0].At + corners[2].At) / 2;
        var quad = batch.Add(atlas.Use(patch), clip);
        for (var i = 0; i < 4; i++)
        {
            var outward = new Vector2(MathF.Sign(corners[i].At.X - middle.X), MathF.Sign(corners[i].At.Y - middle.Y)) * reach;
            var inPatch = (corners[i].At + outward + reach) / (Vector2.One + 2 * reach);
            var at = patch.At(inPatch.X * patch.Width, (1 - inPatch.Y) * patch.Height);
            quad[i] = new Corner(Vector2.Transform(corners[i].Position + outward * size, spot.ToPixels), at, corners[i].Color, 0);
        }
    }

    DrawnSprite Drawn(Sprite sprite)
    {
        if (sprite.Handle is DrawnSprite drawn && drawn.Drawings.Atlas == atlas) return drawn;
        drawn = new DrawnSprite(sprite, new Drawings(atlas));
        sprite.Handle = drawn;
        return drawn;
    }

    /// <summary>The size of the whole picture in canvas units, judged by its least stretched part.</summary>
    static Vector2 SizeOf(ReadOnlySpan<CanvasVertex> corners)
    {
        var size = new Vector2(float.MaxValue);
        for (var i = 0; i < corners.Length; i += 4)
        {
            var (way, part) = (Vector2.Abs(corners[i + 2].Position - corners[i].Position), Vector2.Abs(corners[i + 2].At - corners[i].At));
            if (part.X > 1e-4f && way.X > 0) size.X = Math.Min(size.X, way.X / part.X);
            if (part.Y > 1e-4f && way.Y > 0) size.Y = Math.Min(size.Y, way.Y / part.Y);
        }
        return Vector2.Min(size, new(4000));
    }

    sealed class DrawnSprite
    {
        readonly SKPicture picture;
        readonly Vector2 size;

        public DrawnSprite(Sprite sprite, Drawings drawings)
        {
            using var data = SKData.CreateCopy(sprite.Drawing);
            picture = SKPicture.Deserialize(data);
            (size, Drawings) = (sprite.Size, drawings);
        }

        public Drawings Drawings { get; }

        public (int, int, Action<SKCanvas>) Plan(DrawingSize wanted) => (wanted.Width, wanted.Height, canvas =>
        {
            canvas.Scale(wanted.Width / size.X, wanted.Height / size.Y);
            canvas.DrawPicture(picture);
        });

        /// <summary>Half as fine as the screen: nobody sees it in a blur, and it is four times as quick.</summary>
        public (int, int, Action<SKCanvas>) PlanShadow(DrawingSize wanted)
        {
            var reach = ShadowReach * wanted.Softness;
            return ((wanted.Width + 2 * reach) / 2, (wanted.Height + 2 * reach) / 2, canvas =>
            {
                canvas.Scale(0.5f);
                canvas.Translate(reach, reach);
                using var blur = SKImageFilter.CreateBlur(wanted.Softness, wanted.Softness);
                using var white = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
                using var paint = new SKPaint { ImageFilter = blur, ColorFilter = white };
                canvas.SaveLayer(paint);
                canvas.Scale(wanted.Width / size.X, wanted.Height / size.Y);
                canvas.DrawPicture(picture);
                canvas.Restore();
            });
        }
    }
}
