using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>Finds the screen point at which a finger reaches something. Every method fails if there is no such point.</summary>
static class ScreenPoints
{
    static Canvases Canvases => World.Current.Service<Canvases>();

    /// <summary>Canvas units from the upper left corner, as they are read off a screenshot.</summary>
    public static Vector2 At(float x, float y) =>
        OnScreen(Canvases.ToScreen(new Vector2(x, Canvases.Size.Y - y) - Canvases.Size / 2), $"{x} {y}");

    /// <summary>The center of a control or of an object in the venue. A row of a list is scrolled into view first.</summary>
    public static Vector2 Of(SceneObject target)
    {
        if (!ObjectFinder.IsShown(target)) throw new PlayException($"{target} is not shown");
        if (target.Transform is RectTransform control) return OfControl(control);
        var bounds = target.GetBelow<Collider>()?.Bounds ?? target.GetBelow<Renderer>()?.Bounds;
        return InVenue(bounds?.Center ?? target.Transform.Position, $"{target}");
    }

    public static Vector2 InVenue(Vector3 position, string name)
    {
        var camera = World.Current.Service<DrawList>().Cameras.FirstOrDefault(camera => camera.Target == null)
            ?? throw new PlayException($"no camera shows {name}");
        var projected = camera.ToScreen(position);
        var point = OnScreen(new(projected.X, projected.Y), name);
        return Canvases.At(Canvases.FromScreen(point)) is { } cover ? throw Covered(name, cover.Object) : point;
    }

    static Vector2 OfControl(RectTransform control)
    {
        ScrollIntoView(control);
        var point = OnScreen(Canvases.ToScreen(control.Center), control.Path);
        var hit = Canvases.At(control.Center)?.Object ?? throw new PlayException($"{control.Path} takes no taps");
        return hit.Transform.IsBelow(control) || ReceiverOf(hit) == ReceiverOf(control.Object) && IsPartOf(control, hit)
            ? point
            : throw Covered(control.Path, hit);
    }

    /// <summary>A label or icon is tapped through the control that it is a part of.</summary>
    static bool IsPartOf(Transform part, SceneObject hit) => part.IsBelow((ReceiverOf(hit) ?? hit).Transform);

    /// <summary>The object that handles a click on this one.</summary>
    static SceneObject? ReceiverOf(SceneObject hit) => (hit.GetAbove<IPointerClick>() as Component)?.Object;

    static void ScrollIntoView(RectTransform control)
    {
        if (control.Object.GetAbove<ScrollView>() is not { } list) return;
        if (control.IsBelow(list.Content) && !list.Viewport.Contains(control.Center)) list.ScrollTo(control, Align.Center);
    }

    static Vector2 OnScreen(Vector2 point, string name) =>
        point == Vector2.Clamp(point, Vector2.Zero, World.Current.Host.ScreenSize)
            ? point
            : throw new PlayException($"{name} is outside the screen");

    static PlayException Covered(string name, SceneObject cover) => new($"{name} is covered by {cover}");
}
