using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Manages all canvases: size, order, hit testing, and conversion between screen, venue and canvas coordinates.
/// </summary>
public sealed class Canvases : IFrameService
{
    /// <summary>The height of the phone screen that the windows are designed for, in canvas units.</summary>
    public const float DesignHeight = 1920;

    /// <summary>Height by width of a tablet. A wider viewport would be lower than <see cref="DesignHeight"/>.</summary>
    const float WidestShape = 4f / 3;

    readonly List<Canvas> canvases = [];
    readonly CanvasDrawing drawing = new();
    Vector2 screen;

    public Phase Phase => Phase.Input;

    /// <summary>The canvas size. The width depends on the screen's aspect ratio, and the height follows from it.</summary>
    public Vector2 Size { get; private set; }

    /// <summary>The canvas width for a screen: 1080 for phone shapes, more for tablet shapes and wider.</summary>
    public static float WidthFor(Vector2 screen) => (screen.Y / screen.X) switch
    {
        < 1.2f => 1700,
        < 1.5f => 1440,
        _ => 1080,
    };

    /// <summary>The viewport within a window: all of it, or a centered area if the window is wider than a tablet.</summary>
    public static CanvasArea ViewportIn(Vector2 window)
    {
        var size = new Vector2(Math.Min(window.X, MathF.Floor(window.Y / WidestShape)), window.Y);
        var corner = new Vector2(MathF.Floor((window.X - size.X) / 2), 0);
        return new(corner, corner + size);
    }

    /// <summary>Converts a screen point (pixels from the lower left corner) to a canvas point.</summary>
    public Vector2 FromScreen(Vector2 point) => (point / screen - new Vector2(0.5f)) * Size;

    public Vector2 ToScreen(Vector2 canvasPoint) => (canvasPoint / Size + new Vector2(0.5f)) * screen;

    /// <summary>Projects a venue point to the canvas.</summary>
    public Vector2 FromVenue(Vector3 point, Camera camera)
    {
        var at = camera.ToScreen(point);
        return FromScreen(new(at.X, at.Y));
    }

    /// <summary>The camera ray through a canvas point.</summary>
    public Ray ToVenue(Vector2 canvasPoint, Camera camera) => camera.ToRay(ToScreen(canvasPoint));

    /// <summary>The topmost touchable graphic at a canvas point, or null.</summary>
    public Graphic? At(Vector2 canvasPoint)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouches && CanvasHitTest.Find(canvases[i], canvasPoint) is { } found)
                return found;
        return null;
    }

    /// <summary>All touchable graphics at a canvas point, topmost first.</summary>
    public void AllAt(Vector2 canvasPoint, List<Graphic> found)
    {
        for (var i = canvases.Count - 1; i >= 0; i--)
            if (canvases[i].TakesTouches)
                CanvasHitTest.Find(canvases[i], canvasPoint, found);
    }

    /// <summary>Draws all canvases back to front.</summary>
    public void Draw(ICanvasPainter painter)
    {
        FitScreen(World.Current);
        foreach (var canvas in canvases)
        {
            drawing.DrawDeferred(canvas.Order - 1);
            drawing.Draw(canvas, painter, Size);
        }
        drawing.DrawDeferred(int.MaxValue);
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

    /// <summary>Sorts by order. Insertion sort, because it is stable and the list is short and nearly sorted.</summary>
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
        if (canvas.IsRoot) canvas.Rect.Size = Size;
    }
}
