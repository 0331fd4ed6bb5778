using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// All canvases of a game: their size, their order, what lies under a point, and the ways between screen, venue and canvas.
/// </summary>
public sealed class Canvases : IFrameWork
{
    readonly List<Canvas> canvases = [];
    readonly CanvasDrawing drawing = new();
    Vector2 screen;

    public Phase Phase => Phase.Input;

    /// <summary>Width and height of the canvas. Its width goes by the shape of the screen, its height follows.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The width of a canvas on a screen of this shape: 1080 on phones, more on pads and broader screens.</summary>
    public static float WidthFor(Vector2 screen) => (screen.Y / screen.X) switch
    {
        < 1.2f => 1700,
        < 1.5f => 1440,
        _ => 1080,
    };

    /// <summary>The part of a window that the game fills: the whole of it, or its middle where it is broader than a pad.</summary>
    public static CanvasArea PictureIn(Vector2 window)
    {
        var size = new Vector2(Math.Min(window.X, MathF.Floor(window.Y / 1.2f)), window.Y);
        var corner = new Vector2(MathF.Floor((window.X - size.X) / 2), 0);
        return new(corner, corner + size);
    }

    /// <summary>A point of the screen, in pixels from its lower left corner, as a canvas point.</summary>
    public Vector2 FromScreen(Vector2 point) => (point / screen - new Vector2(0.5f)) * Size;

    public Vector2 ToScreen(Vector2 canvasPoint) => (canvasPoint / Size + new Vector2(0.5f)) * screen;

    /// <summary>The canvas point over which a camera shows a point of the venue.</summary>
    public Vector2 FromVenue(Vector3 point, Camera camera)
    {
        var at = camera.ToScreen(point);
        return FromScreen(new(at.X, at.Y));
    }

    /// <summary>The ray of a camera through a canvas point, into the venue.</summary>
    public Ray ToVenue(Vector2 canvasPoint, Camera camera) => camera.ToRay(ToScreen(canvasPoint));

    /// <summary>The uppermost thing that takes touches at a canvas point, or null when the venue is seen there.</summary>
    public Graphic? At(Vector2 canvasPoint)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouches && CanvasSearch.Find(canvases[i], canvasPoint) is { } found)
                return found;
        return null;
    }

    /// <summary>Everything that takes touches at a canvas point, the uppermost first.</summary>
    public void AllAt(Vector2 canvasPoint, List<Graphic> found)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouches)
                CanvasSearch.Find(canvases[i], canvasPoint, found);
    }

    /// <summary>Draws all canvases, from the lowest up.</summary>
    public void Draw(ICanvasPainter painter)
    {
        FitScreen(World.Current);
        foreach (var canvas in canvases)
        {
            drawing.DrawWaiting(canvas.Order - 1);
            drawing.Draw(canvas, painter, Size);
        }
        drawing.DrawWaiting(int.MaxValue);
    }

    public void RunFrame(World world) => FitScreen(world);

    internal void Add(Canvas canvas)
    {
        canvases.Add(canvas);
        Sort();
        FitScreen(canvas.World);
        Fit(canvas);
    }

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);

    /// <summary>Puts the canvases into drawing order; few, and mostly in order already.</summary>
    internal void Sort()
    {
        for (var i = 1; i < canvases.Count; i++)
            for (var at = i; at > 0 && canvases[at - 1].Order > canvases[at].Order; at--)
                (canvases[at - 1], canvases[at]) = (canvases[at], canvases[at - 1]);
    }

    void FitScreen(World world)
    {
        if (screen == world.Host.ScreenSize) return;
        screen = world.Host.ScreenSize;
        var width = WidthFor(screen);
        Size = new(width, width * screen.Y / screen.X);
        foreach (var canvas in canvases) Fit(canvas);
    }

    void Fit(Canvas canvas)
    {
        if (canvas.IsOutermost) canvas.Rect.Size = Size;
    }
}
