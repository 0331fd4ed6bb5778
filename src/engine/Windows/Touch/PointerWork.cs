/*
 * Carries one finger's touch through its stages and calls the handlers of the objects concerned.
 * It reads the position and the object underneath from the shared pointer, which must be up to
 * date before each call, and writes back what is pressed and dragged. A touch ends as a click or
 * as a drag, never both, because a drag that begins clears the click target.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Tells the objects under one finger what it does to them.</summary>
sealed class PointerWork(Pointer pointer)
{
    /// <summary>A finger that moves this far drags.</summary>
    const float DragBegins = 16;

    readonly List<SceneObject> entered = [];
    SceneObject? clicked, draggable;

    public Pointer Pointer => pointer;

    /// <summary>The finger is over another object than before, or over none.</summary>
    public void Enter(SceneObject? under)
    {
        // Runs backwards because entries are removed on the way. With a button and then its panel
        // in the list, leaving both tells the panel first.
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            var old = entered[i];
            if (under != null && !old.IsDestroyed && under.Transform.IsBelow(old.Transform)) continue;
            entered.RemoveAt(i);
            Tell<IPointerExit>(old, static (handler, finger) => handler.OnPointerExit(finger));
        }
        for (var at = under?.Transform; at != null; at = at.Parent)
        {
            // Objects already in the list are skipped, so moving between two children of a panel
            // does not enter the panel again.
            if (entered.Contains(at.Object) || !Handlers.Has<IPointerEnter>(at.Object) && !Handlers.Has<IPointerExit>(at.Object)) continue;
            entered.Add(at.Object);
            Tell<IPointerEnter>(at.Object, static (handler, finger) => handler.OnPointerEnter(finger));
        }
    }

    public void Press()
    {
        pointer.Dragged = null;
        pointer.Pressed = Handlers.Above<IPointerDown>(pointer.Under);
        // Click and drag targets may be different objects, such as a button and the list around
        // it. Which one wins is decided by the distance moved.
        clicked = Handlers.Above<IPointerClick>(pointer.Under);
        draggable = Handlers.Above<IDrag>(pointer.Under);
        Tell<IPointerDown>(pointer.Pressed, static (handler, finger) => handler.OnPointerDown(finger));
        Tell<IDrag>(draggable, static (handler, finger) => handler.OnTouch(finger));
    }

    public void Move()
    {
        // Exactly 16 units is not yet a drag. In the frame that begins one, the object gets the
        // beginning and the first movement.
        if (pointer.Dragged == null && draggable != null && Vector2.Distance(pointer.Position, pointer.Start) > DragBegins) BeginDrag();
        Tell<IDrag>(pointer.Dragged, static (handler, finger) => handler.OnDrag(finger));
    }

    public void Release()
    {
        var (pressed, dragged, target) = (pointer.Pressed, pointer.Dragged, clicked);
        Tell<IPointerUp>(pressed, static (handler, finger) => handler.OnPointerUp(finger));
        if (dragged != null)
        {
            // The drop is told before the end of the drag, while the pointer still names the
            // dragged object for the receiver to read.
            Tell<IDrop>(Handlers.Above<IDrop>(pointer.Under), static (handler, finger) => handler.OnDrop(finger));
            Tell<IDrag>(dragged, static (handler, finger) => handler.OnEndDrag(finger));
        }
        else if (target != null && target == Handlers.Above<IPointerClick>(pointer.Under))
        {
            // Reached only if the nearest click handler under the finger is the one found at the
            // press, so sliding off a button cancels the click.
            Tell<IPointerClick>(target, static (handler, finger) => handler.OnPointerClick(finger));
        }
        (pointer.Pressed, pointer.Dragged, clicked, draggable) = (null, null, null, null);
    }

    void BeginDrag()
    {
        // An object that declines passes the drag on to the next handler above its parent, for
        // example from an inner list to an outer one.
        while (draggable != null && !Handlers.Of<IDrag>(draggable)!.TakesDrag(pointer))
            draggable = Handlers.Above<IDrag>(draggable.Transform.Parent?.Object);
        if (draggable == null) return;
        pointer.Dragged = draggable;
        // Without this, a finger that drags away and returns to the button would still click it.
        clicked = null;
        if (pointer.Pressed != null && pointer.Pressed != draggable)
        {
            Tell<IPointerUp>(pointer.Pressed, static (handler, finger) => handler.OnPointerUp(finger));
            pointer.Pressed = null;
        }
        Tell<IDrag>(draggable, static (handler, finger) => handler.OnBeginDrag(finger));
    }

    void Tell<T>(SceneObject? to, Action<T, Pointer> call) where T : class => Handlers.Tell(to, pointer, call);
}
