using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>The size at which a drawing is rasterized.</summary>
/// <param name="PixelsPerUnit">For drawings that are not simply scaled.</param>
/// <param name="Softness">If positive, the drawing's shadow is wanted, blurred by this many pixels.</param>
readonly record struct DrawingSize(int Width, int Height, float PixelsPerUnit = 0, int Softness = 0);

/// <summary>Something that can be rasterized at any size.</summary>
interface IDrawing
{
    /// <summary>Returns the pixel size needed and the action that draws it.</summary>
    (int Width, int Height, Action<SKCanvas> Draw) Plan(DrawingSize size);
}

/// <summary>Caches the rasterizations of one sprite or skin by size.</summary>
sealed class DrawingCache(Atlas atlas, IDrawing source)
{
    /// <summary>A drawing whose size keeps changing is rasterized at most once in this many frames.</summary>
    const int RedrawInterval = 4;

    readonly List<(DrawingSize Size, Patch Patch)> cached = [];
    long lastDrawnFrame = -RedrawInterval, lastWanted;
    DrawingSize wanted;

    public Atlas Atlas => atlas;

    /// <summary>
    /// Returns the drawing at the given size. While the size changes every frame, returns the nearest cached one instead, so that
    /// scaling animations neither cost time nor fill the atlas.
    /// </summary>
    public (DrawingSize Size, Patch Patch) Get(DrawingSize size)
    {
        var nearest = -1;
        for (var i = cached.Count - 1; i >= 0; i--)
        {
            if (!cached[i].Patch.IsValid)
            {
                cached.RemoveAt(i);
                nearest--;
                continue;
            }
            if (cached[i].Size == size) return cached[i];
            if (IsAlike(cached[i].Size) && (nearest < 0 || Difference(cached[i].Size) < Difference(cached[nearest].Size)))
                nearest = i;
        }
        var isResting = wanted == size && lastWanted == atlas.Frame - 1;
        var wasJustDrawn = lastDrawnFrame < atlas.Frame && atlas.Frame - lastDrawnFrame < RedrawInterval;
        wanted = size;
        lastWanted = atlas.Frame;
        if (nearest >= 0 && wasJustDrawn && !isResting && !atlas.IsExact) return cached[nearest];
        lastDrawnFrame = atlas.Frame;
        var (width, height, draw) = source.Plan(size);
        cached.Add((size, atlas.Add(width, height, draw)));
        return cached[^1];

        bool IsAlike(DrawingSize other) => other.Softness == size.Softness && other.PixelsPerUnit == size.PixelsPerUnit;

        int Difference(DrawingSize other) => Math.Abs(other.Width - size.Width) + Math.Abs(other.Height - size.Height);
    }
}
