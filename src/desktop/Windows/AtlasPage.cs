using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>One texture, cut up by straight cuts: each place taken leaves two smaller free rectangles.</summary>
sealed class AtlasPage
{
    readonly List<(int X, int Y, int Width, int Height)> free = [];
    uint texture;

    public AtlasPage(int width, int height)
    {
        (Width, Height) = (width, height);
        Clear();
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Made when it is first asked for.</summary>
    public unsafe uint Texture => texture != 0 ? texture : texture = SmoothTexture.Make(Width, Height, null);

    public long LastUsed { get; set; }

    /// <summary>Rises when the page is cleared: what was on it before is gone.</summary>
    public int Generation { get; private set; }

    public (int X, int Y)? Find(int width, int height)
    {
        var (best, bestWaste) = (-1, int.MaxValue);
        for (var i = 0; i < free.Count; i++)
        {
            var waste = Math.Min(free[i].Width - width, free[i].Height - height);
            if (waste >= 0 && waste < bestWaste) (best, bestWaste) = (i, waste);
        }
        if (best < 0) return null;
        var (x, y, wide, high) = free[best];
        free.RemoveAt(best);
        var cutsAcross = wide - width < high - height;
        AddFree(x + width, y, wide - width, cutsAcross ? height : high);
        AddFree(x, y + height, cutsAcross ? wide : width, high - height);
        return (x, y);
    }

    public void Clear()
    {
        Generation++;
        free.Clear();
        free.Add((0, 0, Width, Height));
    }

    public void Free()
    {
        Generation++;
        if (texture != 0) Rlgl.UnloadTexture(texture);
    }

    void AddFree(int x, int y, int width, int height)
    {
        if (width > 2 * Patch.Gap && height > 2 * Patch.Gap) free.Add((x, y, width, height));
    }
}

/// <summary>A drawing's place in an atlas, in pixels from the page's upper left corner.</summary>
sealed class Patch(AtlasPage page, int x, int y, int width, int height)
{
    /// <summary>Clear pixels round each patch, so that neighbours never show.</summary>
    public const int Gap = 1;

    readonly int generation = page.Generation;

    public AtlasPage Page => page;

    public int X => x;

    public int Y => y;

    public int Width => width;

    public int Height => height;

    public int FullWidth => width + 2 * Gap;

    public int FullHeight => height + 2 * Gap;

    /// <summary>False when its page has been used for other things since.</summary>
    public bool IsThere => page.Generation == generation;

    /// <summary>Where its pixels wait for their upload.</summary>
    public int Offset { get; set; }

    /// <summary>Where a point of the drawing is in the texture, in parts of the texture.</summary>
    public Vector2 At(float pixelX, float pixelY) => new((x + pixelX) / page.Width, (y + pixelY) / page.Height);
}
