using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Routes touch, mouse and wheel input to the objects on the canvases.</summary>
public sealed class Pointers : IFrameService
{
    readonly Input input = World.Current.Service<Input>();
    readonly Canvases canvases = World.Current.Service<Canvases>();
    readonly List<PointerDispatcher> fingers = [];
    readonly ClickSeries clicks = new();

    public Phase Phase => Phase.Input;

    /// <summary>The control that was pressed last; null after a press on anything else.</summary>
    public SceneObject? Selected { get; internal set; }

    /// <summary>Whether a text field has the keyboard.</summary>
    public bool IsTyping => Selected.OrNull()?.Get<TextField>() is { IsActive: true };

    /// <summary>
    /// Stands for what a click beside all windows does. The game changes it together with that, so that the rest of a series of
    /// quick clicks is ignored there.
    /// </summary>
    public object? VenueState { get; set; }

    /// <summary>Whether the mouse or the last touch is over a touchable graphic.</summary>
    public bool IsOverWindow() => IsOverWindow(input.Pointer);

    /// <summary>Whether this finger is down and over a touchable graphic.</summary>
    public bool IsOverWindow(int finger) => input.TouchOf(finger) is { } touch && IsOverWindow(touch.Position);

    /// <summary>All touchable graphics under a screen point, topmost first.</summary>
    public void AllAt(Vector2 screenPoint, List<Graphic> found)
    {
        found.Clear();
        canvases.AllAt(canvases.FromScreen(screenPoint), found);
    }

    public void RunFrame(World world)
    {
        clicks.Advance(world.Time.RealDelta);
        for (var i = 0; i < input.Touches.Count; i++)
        {
            var touch = input.Touches[i];
            if (touch.Phase != TouchPhase.Began || IsAccepted(touch)) Follow(touch);
            else input.Ignore(input.Touches[i--]);
        }
        for (var i = input.Ignored.Count - 1; i >= 0; i--)
        {
            var touch = input.Ignored[i];
            if (touch.Phase == TouchPhase.Ended) clicks.Release(IsDrag(touch));
            else if (IsDrag(touch) || clicks.IsHold) Follow(input.Restore(touch));
        }
        if (input.Wheel == 0 || canvases.At(canvases.FromScreen(input.Pointer)) is not { } under) return;
        Handlers.Invoke(Handlers.Above<IWheel>(under.Object), input.Wheel,
            static (IWheel handler, float notches) => handler.OnWheel(notches));
    }

    /// <summary>Whether the touch has moved too far for a click of a series.</summary>
    bool IsDrag(Touch touch) =>
        Vector2.Distance(canvases.FromScreen(touch.Start), canvases.FromScreen(touch.Position)) > ClickSeries.MaxDistance;

    bool IsAccepted(Touch touch)
    {
        var at = canvases.FromScreen(touch.Start);
        return clicks.Accept(canvases.At(at)?.Object, VenueState, at);
    }

    bool IsOverWindow(Vector2 screenPoint) => canvases.At(canvases.FromScreen(screenPoint)) != null;

    void Follow(Touch touch)
    {
        var finger = fingers.Find(known => known.Pointer.Finger == touch.Finger);
        if (finger == null)
        {
            finger = new PointerDispatcher(new Pointer(touch.Finger));
            fingers.Add(finger);
        }
        var pointer = finger.Pointer;
        var at = canvases.FromScreen(touch.Position);
        if (touch.Phase == TouchPhase.Began) pointer.Start = pointer.Position = canvases.FromScreen(touch.Start);
        pointer.Delta = at - pointer.Position;
        pointer.Position = at;
        pointer.Under = canvases.At(at)?.Object;
        finger.Enter(pointer.Under);
        if (touch.Phase == TouchPhase.Began)
        {
            Selected = Handlers.Above<Control>(pointer.Under);
            finger.Press();
        }
        if (pointer.Delta != Vector2.Zero) finger.Move();
        if (touch.Phase != TouchPhase.Ended) return;
        clicks.Release(pointer.Dragged != null || IsDrag(touch));
        finger.Release();
        finger.Enter(null);
    }
}
