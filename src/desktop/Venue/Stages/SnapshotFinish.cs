using Quarnel.Engine;
using SkiaSharp;

namespace Quarnel.Desktop.Venue;

/// <summary>Makes a rendered image match the hand-drawn sprites: background, outline and the gray variant.</summary>
static class SnapshotFinish
{
    /// <summary>The outline is the silhouette, drawn this many times around a circle.</summary>
    const int OutlineCopies = 16;

    static readonly SKColor outlineColor = new(0x3A, 0x28, 0x26);

    static readonly SKSamplingOptions smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    /// <summary>The same conversion as the canvas shader's gray material.</summary>
    static readonly SKColorFilter gray = SKColorFilter.CreateColorMatrix(
    [
        0.26f, 0.45f, 0.13f, 0, 0.12f,
        0.26f, 0.45f, 0.13f, 0, 0.13f,
        0.26f, 0.45f, 0.13f, 0, 0.15f,
        0, 0, 0, 1, 0,
    ]);

    /// <param name="rendered">Bottom row first, as read from the GPU.</param>
    public static SKImage Apply(SKImage rendered, Snapshot snapshot)
    {
        var scale = rendered.Width / snapshot.Size.X;
        var outline = snapshot.Outline * scale;
        using var contents = Crop(rendered, outline > 0 ? outline + scale : 0, snapshot.Radius * scale);
        using var surface = SKSurface.Create(rendered.Info);
        if (snapshot.Background.Length > 0) DrawBackground(surface.Canvas, snapshot.Background, rendered.Height);
        if (outline > 0) DrawOutline(surface.Canvas, contents, outline);
        surface.Canvas.DrawImage(contents, 0, 0, SKSamplingOptions.Default);
        return surface.Snapshot();
    }

    /// <summary>Averages the extra samples, so that a large picture does not keep them in memory.</summary>
    public static SKImage Reduce(SKImage image, float factor)
    {
        var info = image.Info.WithSize((int)MathF.Round(image.Width / factor), (int)MathF.Round(image.Height / factor));
        using var surface = SKSurface.Create(info);
        surface.Canvas.DrawImage(image, SKRect.Create(info.Width, info.Height), smooth);
        return surface.Snapshot();
    }

    public static SKPicture ToDrawing(SKImage image, ModelSprite sprite)
    {
        var bounds = SKRect.Create(sprite.Size.X, sprite.Size.Y);
        using var recorder = new SKPictureRecorder();
        using var paint = new SKPaint { ColorFilter = sprite.IsGray ? gray : null };
        recorder.BeginRecording(bounds).DrawImage(image, bounds, smooth, paint);
        return recorder.EndRecording();
    }

    /// <summary>Turns the image upright and clears a margin for the outline, with rounded lower corners.</summary>
    static SKImage Crop(SKImage rendered, float margin, float radius)
    {
        using var surface = SKSurface.Create(rendered.Info);
        using var inner = new SKRoundRect();
        inner.SetRectRadii(new(margin, margin, rendered.Width - margin, rendered.Height - margin),
            [default, default, new(radius, radius), new(radius, radius)]);
        surface.Canvas.ClipRoundRect(inner, antialias: true);
        surface.Canvas.Scale(1, -1, 0, rendered.Height / 2f);
        surface.Canvas.DrawImage(rendered, 0, 0, SKSamplingOptions.Default);
        return surface.Snapshot();
    }

    static void DrawBackground(SKCanvas canvas, Color[] colors, int height)
    {
        using var gradient = SKShader.CreateLinearGradient(new(0, 0), new(0, height),
            Array.ConvertAll(colors, color => (SKColor)new SKColorF(color.R, color.G, color.B, color.A)), SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = gradient };
        canvas.DrawPaint(paint);
    }

    static void DrawOutline(SKCanvas canvas, SKImage contents, float width)
    {
        for (var i = 0; i < OutlineCopies; i++)
        {
            var (sine, cosine) = MathF.SinCos(i * MathF.Tau / OutlineCopies);
            canvas.DrawImage(contents, MathF.Round(cosine * width), MathF.Round(sine * width), SKSamplingOptions.Default);
        }
        canvas.DrawColor(outlineColor, SKBlendMode.SrcIn);
    }
}
