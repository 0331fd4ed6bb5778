using SkiaSharp;

namespace Quarnel.Desktop.Windows;

/// <summary>A drawing at one size.</summary>
/// <param name="Softness">Blurred by that many pixels.</param>
readonly record struct DrawingSize(int Width, int Height, float Detail, int Softness = 0);

/// <summary>What has been drawn of one picture or skin, by size.</summary>
sealed class Drawings(Atlas atlas)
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
    public (DrawingSize Size, Patch Patch) Get(DrawingSize size, Func<DrawingSize, (int Width, int Height, Action<SKCanvas> Draw)> plan)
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
            if (made[i].Size.Softness == size.Softness && (nearest < 0 || Far(made[i].Size) < Far(made[nearest].Size))) nearest = i;
        }
        var isChanging = lastMade < atlas.Frame && atlas.Frame - lastMade < Patience && !(wanted == size && lastWanted == atlas.Frame - 1);
        (wanted, lastWanted) = (size, atlas.Frame);
        if (isChanging && nearest >= 0) return made[nearest];
        lastMade = atlas.Frame;
        var (width, height, draw) = plan(size);
        made.Add((size, atlas.Take(width, height, draw)));
        return made[^1];

        int Far(DrawingSize other) => Math.Abs(other.Width - size.Width) + Math.Abs(other.Height - size.Height);
    }
}
