using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>A drawing at one size.</summary>
/// <param name="Detail">Pixels for a canvas unit, for what is not simply scaled.</param>
/// <param name="Softness">As a shadow that is blurred by that many pixels.</param>
readonly record struct DrawingSize(int Width, int Height, float Detail = 0, int Softness = 0);

/// <summary>Something that can be drawn at any size.</summary>
interface IDrawing
{
    /// <summary>What it takes to draw it at that size: the pixels, and the step itself.</summary>
    (int Width, int Height, Action<SKCanvas> Draw) Plan(DrawingSize size);
}

/// <summary>What has been drawn of one picture or skin, by size.</summary>
sealed class Drawings(Atlas atlas, IDrawing source)
{
    /// <summary>Frames after which a thing that keeps changing its size is drawn exactly again.</summary>
    const int Patience = 4;

    readonly List<(DrawingSize Size, Patch Patch)> made = [];
    long lastMade = -Patience, lastWanted;
    DrawingSize wanted;

    public Atlas Atlas => atlas;

    /// <summary>
    /// The drawing at that size. While the size changes from frame to frame, the nearest one that there is has to do, so that
    /// growing things neither cost time nor fill the atlas.
    /// </summary>
    public (DrawingSize Size, Patch Patch) Get(DrawingSize size)
    {
        var nearest = -1;
        for (var i = made.Count - 1; i >= 0; i--)
        {
            if (!made[i].Patch.IsThere)
            {
                made.RemoveAt(i);
                nearest--;
                continue;
            }
            if (made[i].Size == size) return made[i];
            if (IsAlike(made[i].Size) && (nearest < 0 || Far(made[i].Size) < Far(made[nearest].Size))) nearest = i;
        }
        var isResting = wanted == size && lastWanted == atlas.Frame - 1;
        var wasJustMade = lastMade < atlas.Frame && atlas.Frame - lastMade < Patience;
        (wanted, lastWanted) = (size, atlas.Frame);
        if (nearest >= 0 && wasJustMade && !isResting) return made[nearest];
        lastMade = atlas.Frame;
        var (width, height, draw) = source.Plan(size);
        made.Add((size, atlas.Take(width, height, draw)));
        return made[^1];

        bool IsAlike(DrawingSize other) => other.Softness == size.Softness && other.Detail == size.Detail;

        int Far(DrawingSize other) => Math.Abs(other.Width - size.Width) + Math.Abs(other.Height - size.Height);
    }
}
