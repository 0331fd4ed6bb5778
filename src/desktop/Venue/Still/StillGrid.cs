using System.Numerics;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The pixels of the still picture in the world. Without perspective they stay where they are while the camera slides. While it
/// zooms, a slow machine shows the last ones a little larger instead of drawing new ones in every frame.
/// </summary>
/// <param name="size">Pixels of the whole picture.</param>
/// <param name="slack">How many times larger than drawn the picture may be shown; 1 is always exact.</param>
struct StillGrid(Vector2 size, float slack)
{
    /// <summary>Frames without a zoom after which the picture is drawn exactly.</summary>
    const int Patience = 5;

    (Vector3, Vector3, Vector2, Vector3, int) look;
    Vector2 middle, half, pixel, exact;
    Vector3 eye;
    int steadyFrames;

    public ViewFrame View { get; private set; }

    /// <summary>Frames in which the camera has neither moved nor zoomed.</summary>
    public int RestingFrames { get; private set; }

    /// <summary>Where the view begins and how much it takes, in pixels of the still picture.</summary>
    public readonly (Vector2 From, Vector2 Size) Shown => ((middle - half) / pixel, half * 2 / pixel);

    /// <summary>Takes up where the camera looks; answers whether the picture has to be drawn from the beginning.</summary>
    public bool Follow(in ViewFrame view, int layers)
    {
        var isFlat = view.Fan == default;
        var newLook = (view.Right, view.Up, view.Fan, isFlat ? default : view.Eye, layers);
        var isNew = newLook != look;
        look = newLook;
        View = view;
        half = isFlat ? view.Spread : Vector2.One;
        middle = isFlat ? new(Vector3.Dot(view.Eye, view.Right), Vector3.Dot(view.Eye, view.Up)) : Vector2.Zero;
        RestingFrames = view.Eye == eye && half * 2 / size == exact ? RestingFrames + 1 : 0;
        eye = view.Eye;
        isNew |= Zoom(half * 2 / size, isNew);
        if (pixel != exact) return isNew;

        var corner = middle / pixel - size / 2;
        var whole = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        View = view.Part((whole - corner) * pixel / half, Vector2.One);
        middle = (whole + size / 2) * pixel;
        return isNew;
    }

    /// <summary>The whole pixels that hold a part of the view.</summary>
    public readonly PixelBox PixelsOf(Vector2 min, Vector2 max)
    {
        const float Tiny = 0.01f;
        var (low, high) = ((middle + min * half) / pixel + new Vector2(Tiny), (middle + max * half) / pixel - new Vector2(Tiny));
        return PixelBox.Between(
            (int)MathF.Floor(low.X), (int)MathF.Floor(low.Y), (int)MathF.Ceiling(high.X), (int)MathF.Ceiling(high.Y));
    }

    /// <summary>The view of some of the pixels alone.</summary>
    public readonly ViewFrame ViewOf(PixelBox pixels) =>
        View.Part((pixels.Middle * pixel - middle) / half, pixels.Size * pixel / 2 / half);

    bool Zoom(Vector2 wanted, bool isNew)
    {
        steadyFrames = wanted == exact ? steadyFrames + 1 : 0;
        var isZoomingOut = wanted.Y > exact.Y;
        exact = wanted;
        var larger = pixel.Y / wanted.Y;
        if (!isNew && (pixel == wanted || steadyFrames < Patience && larger >= 1 && larger <= slack)) return false;
        pixel = isNew || !isZoomingOut ? wanted : wanted * slack;
        return true;
    }
}
