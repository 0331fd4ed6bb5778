using System.Numerics;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Maps the pixels of the static layer to the world. With an orthographic camera they stay fixed while the camera pans. During a
/// zoom, low quality presets magnify the existing pixels instead of redrawing every frame.
/// </summary>
/// <param name="size">View size in pixels.</param>
/// <param name="slack">Maximum magnification; 1 always redraws exactly.</param>
struct StaticGrid(Vector2 size, float slack)
{
    /// <summary>The layer is redrawn exactly after this many frames without zooming.</summary>
    const int SettleFrames = 5;

    (Vector3, Vector3, Vector2, Vector3, int) orientation;
    Vector2 center, half, pixel, exact;
    Vector3 origin;
    int steadyFrames;

    public ViewFrame View { get; private set; }

    /// <summary>Consecutive frames in which the camera has neither moved nor zoomed.</summary>
    public int RestingFrames { get; private set; }

    /// <summary>Whether the layer's pixels are larger than those of the view, as they are during a zoom.</summary>
    public readonly bool IsMagnified => pixel != exact;

    /// <summary>Origin and size of the view, in pixels of the static layer.</summary>
    public readonly (Vector2 From, Vector2 Size) Shown => ((center - half) / pixel, half * 2 / pixel);

    /// <summary>Follows the camera. Returns true if the whole layer must be redrawn.</summary>
    public bool Follow(in ViewFrame view, int layers, bool mayMagnify = true)
    {
        var isOrthographic = view.Fan == default;
        var newOrientation = (view.Right, view.Up, view.Fan, isOrthographic ? default : view.Origin, layers);
        var isNew = newOrientation != orientation;
        orientation = newOrientation;
        View = view;
        half = isOrthographic ? view.Spread : Vector2.One;
        center = isOrthographic ? new(Vector3.Dot(view.Origin, view.Right), Vector3.Dot(view.Origin, view.Up)) : Vector2.Zero;
        RestingFrames = view.Origin == origin && half * 2 / size == exact ? RestingFrames + 1 : 0;
        origin = view.Origin;
        isNew |= Zoom(half * 2 / size, isNew || !mayMagnify && pixel != half * 2 / size);
        if (pixel != exact) return isNew;

        var corner = center / pixel - size / 2;
        var whole = new Vector2(MathF.Round(corner.X), MathF.Round(corner.Y));
        View = view.Part((whole - corner) * pixel / half, Vector2.One);
        center = (whole + size / 2) * pixel;
        return isNew;
    }

    /// <summary>The smallest pixel rectangle that contains a part of the view.</summary>
    public readonly PixelBox PixelsOf(Vector2 min, Vector2 max)
    {
        const float Tiny = 0.01f;
        var (low, high) = ((center + min * half) / pixel + new Vector2(Tiny), (center + max * half) / pixel - new Vector2(Tiny));
        return PixelBox.Between(
            (int)MathF.Floor(low.X), (int)MathF.Floor(low.Y), (int)MathF.Ceiling(high.X), (int)MathF.Ceiling(high.Y));
    }

    /// <summary>The view that shows only the given pixels.</summary>
    public readonly ViewFrame ViewOf(PixelBox pixels) =>
        View.Part((pixels.Center * pixel - center) / half, pixels.Size * pixel / 2 / half);

    bool Zoom(Vector2 wanted, bool isNew)
    {
        steadyFrames = wanted == exact ? steadyFrames + 1 : 0;
        var isZoomingOut = wanted.Y > exact.Y;
        exact = wanted;
        var larger = pixel.Y / wanted.Y;
        if (!isNew && (pixel == wanted || steadyFrames < SettleFrames && larger >= 1 && larger <= slack)) return false;
        pixel = isNew || !isZoomingOut ? wanted : wanted * slack;
        return true;
    }
}
