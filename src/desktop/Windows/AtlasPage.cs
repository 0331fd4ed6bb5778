using System.Numerics;
using Raylib_cs;

namespace Quarnel.Desktop.Windows;

/// <summary>One atlas texture with guillotine packing: each allocation leaves two smaller free rectangles.</summary>
sealed class AtlasPage
{
    readonly List<(int X, int Y, int Width, int Height)> free = [];
    uint texture;

    public AtlasPage(int width, int height)
    {
        Width = width;
        Height = height;
        Clear();
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Created on first use.</summary>
    public unsafe uint Texture => texture != 0 ? texture : texture = SmoothTexture.Create(Width, Height, null);

    public long LastUsed { get; set; }

    /// <summary>Incremented when the page is cleared, which invalidates its patches.</summary>
    public int Generation { get; private set; }

    public (int X, int Y)? Allocate(int width, int height)
    {
        var (best, bestWaste) = (-1, int.MaxValue);
        for (var i = 0; i < free.Count; i++)
        {
            var waste = Math.Min(free[i].Width - width, free[i].Height - height);
            if (waste >= 0 && waste < bestWaste)
            {
                best = i;
                bestWaste = waste;
            }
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

/// <summary>A drawing's rectangle in an atlas page, in pixels from the upper left corner.</summary>
sealed class Patch(AtlasPage page, int x, int y, int width, int height)
{
    /// <summary>Transparent padding around each patch, so that neighbors do not bleed in.</summary>
    public const int Gap = 1;

    readonly int generation = page.Generation;

    public AtlasPage Page => page;

    public int X => x;

    public int Y => y;

    public int Width => width;

    public int Height => height;

    public int FullWidth => width + 2 * Gap;

    public int FullHeight => height + 2 * Gap;

    /// <summary>False once its page has been recycled.</summary>
    public bool IsValid => page.Generation == generation;

    /// <summary>Offset of its pixels in the upload buffer.</summary>
    public int Offset { get; set; }

    /// <summary>Converts a pixel of the drawing to texture coordinates.</summary>
    public Vector2 At(float pixelX, float pixelY) => new((x + pixelX) / page.Width, (y + pixelY) / page.Height);
}
