/*
 * Replays a recorded picture at whatever pixel size the cache asks for, either as it is or as a
 * blurred white silhouette. The cache calls Plan when it has no suitable rasterization and hands
 * the returned action to the atlas.
 */
using System.Numerics;
using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>A sprite, ready to be rasterized at any size.</summary>
sealed class DrawnSprite : IDrawing
{
    readonly SKPicture picture;
    readonly Vector2 size;

    public DrawnSprite(SKPicture picture, Vector2 size, Atlas atlas)
    {
        this.picture = picture;
        this.size = size;
        Drawings = new DrawingCache(atlas, this);
    }

    public DrawingCache Drawings { get; }

    public (int, int, Action<SKCanvas>) Plan(DrawingSize wanted) =>
        wanted.Softness > 0 ? PlanShadow(wanted) : (wanted.Width, wanted.Height, canvas => Draw(canvas, wanted));

    /// <summary>Uses half the resolution, which is four times as fast and invisible in a blur.</summary>
    (int, int, Action<SKCanvas>) PlanShadow(DrawingSize wanted)
    {
        var reach = PicturePainter.ShadowReach * wanted.Softness;
        // A 100 by 40 sprite with softness 4 has a reach of 12 and needs 62 by 32 pixels.
        return ((wanted.Width + 2 * reach) / 2, (wanted.Height + 2 * reach) / 2, DrawShadow);

        void DrawShadow(SKCanvas canvas)
        {
            // Scaling first lets the reach, the blur and the sprite below all be given in
            // full-size pixels.
            canvas.Scale(0.5f);
            canvas.Translate(reach, reach);
            using var blur = SKImageFilter.CreateBlur(wanted.Softness, wanted.Softness);
            // Keeps only the alpha and turns the color white, so that the quad's vertex color
            // decides the shadow's color.
            using var white = SKColorFilter.CreateBlendMode(SKColors.White, SKBlendMode.SrcIn);
            using var paint = new SKPaint { ImageFilter = blur, ColorFilter = white };
            canvas.SaveLayer(paint);
            Draw(canvas, wanted);
            // The blur and the color filter are applied here, when the layer is merged into the
            // canvas.
            canvas.Restore();
        }
    }

    void Draw(SKCanvas canvas, DrawingSize wanted)
    {
        canvas.Scale(wanted.Width / size.X, wanted.Height / size.Y);
        canvas.DrawPicture(picture);
    }
}
