using System.Diagnostics;
using Quarnel.Engine;
using Raylib_cs;
using SkiaSharp;

namespace Quarnel.Desktop.Venue;

/// <summary>Renders model sprites when they are first drawn, a few per frame, and keeps the images.</summary>
sealed unsafe class Snapshots(SharedPasses passes) : IDisposable
{
    /// <summary>Icons get more resolution, because they are also shown larger than their native size.</summary>
    const float Supersampling = 2, IconSupersampling = 3.5f;

    static readonly TimeSpan budgetPerFrame = TimeSpan.FromMilliseconds(12);

    readonly Dictionary<Template, SKImage?> images = [];
    readonly Queue<ModelSprite> pending = [];

    public bool HasPending => pending.Count > 0;

    /// <summary>The sprite as a drawing in canvas units, which the caller owns. Null until it has been rendered.</summary>
    public SKPicture? Find(ModelSprite sprite)
    {
        if (images.TryAdd(sprite.Scene, null)) pending.Enqueue(sprite);
        return images[sprite.Scene] is { } image ? SnapshotFinish.ToDrawing(image, sprite) : null;
    }

    /// <param name="preset">The venue's, whose shaders are already compiled.</param>
    /// <param name="pixelsPerUnit">Screen pixels per canvas unit.</param>
    /// <param name="isFinal">Renders all pending sprites, however long it takes.</param>
    public void RenderPending(Quality preset, float pixelsPerUnit, bool isFinal)
    {
        var start = Stopwatch.GetTimestamp();
        while ((isFinal || Stopwatch.GetElapsedTime(start) < budgetPerFrame) && pending.TryDequeue(out var sprite))
            images[sprite.Scene] = sprite.Shoot(snapshot => Render(snapshot, preset, pixelsPerUnit));
    }

    public void Dispose()
    {
        foreach (var image in images.Values) image?.Dispose();
    }

    SKImage Render(Snapshot snapshot, Quality preset, float pixelsPerUnit)
    {
        var isIcon = snapshot.Size.X <= Snapshot.IconSize.X;
        var scale = pixelsPerUnit * (isIcon ? IconSupersampling : Supersampling);
        var (width, height) = ((int)(snapshot.Size.X * scale), (int)(snapshot.Size.Y * scale));
        using var renderer = new StageRenderer(snapshot.Stage, passes);
        var texture = renderer.Render(preset with { StaticSamples = 1 }, width, height);
        var pixels = Rlgl.ReadTexturePixels(texture, width, height, RenderTarget.Color);
        using var rendered = SKImage.FromPixelCopy(new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul), (nint)pixels);
        Raylib.MemFree(pixels);
        var image = SnapshotFinish.Apply(rendered, snapshot);
        if (isIcon) return image;
        using (image) return SnapshotFinish.Reduce(image, Supersampling);
    }
}
