/*
 * Turns the state of one pointer into handler calls. The caller first updates the pointer's
 * position and the object under it, then calls Enter, then Press, Move or Release, and after a
 * release Enter with null to send the remaining exits. Press picks the candidates for a click and
 * a drag, Move may turn the press into a drag, which rules out the click, and Release sends either
 * the drop and the end of the drag or the click.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Dispatches the events of one pointer to the objects under it.</summary>
sealed class PointerDispatcher(Pointer pointer)
{
    /// <summary>The distance, in canvas units, at which a press becomes a drag.</summary>
    public const float DragThreshold = 16;

    readonly List<SceneObject> entered = [];
    /// <summary>
    /// Candidates chosen at the press. Both are null between touches and once a drag has ruled them
    /// out.
    /// </summary>
    SceneObject? clicked, draggable;

    public Pointer Pointer => pointer;

    /// <summary>Raises the exit and enter events for the object now under the pointer, which may be null.</summary>
    public void Enter(SceneObject? under)
    {
        for (var i = entered.Count - 1; i >= 0; i--)
        {
            var old = entered[i];
            if (under != null && !old.IsDestroyed && under.Transform.IsBelow(old.Transform)) continue;
            entered.RemoveAt(i);
            Raise<IPointerExit>(old, static (handler, finger) => handler.OnPointerExit(finger));
        }
        for (var at = under?.Transform; at != null; at = at.Parent)
        {
            // An object that handles only the exit is listed too, since exits are raised from this
            // list alone.
            if (entered.Contains(at.Object) || !Handlers.Has<IPointerEnter>(at.Object) && !Handlers.Has<IPointerExit>(at.Object))
                continue;
            entered.Add(at.Object);
            Raise<IPointerEnter>(at.Object, static (handler, finger) => handler.OnPointerEnter(finger));
        }
    }

    public void Press()
    {
        pointer.Dragged = null;
        // All three targets are looked up before any handler runs, so a handler that rearranges
        // the objects does not change who gets the rest of the press.
        pointer.Pressed = Handlers.Above<IPointerDown>(pointer.Under);
        clicked = Handlers.Above<IPointerClick>(pointer.Under);
        draggable = Handlers.Above<IDrag>(pointer.Under);
        Raise<IPointerDown>(pointer.Pressed, static (handler, finger) => handler.OnPointerDown(finger));
        Raise<IDrag>(draggable, static (handler, finger) => handler.OnTouch(finger));
    }

    public void Move()
    {
        // Measured from the press, not from the last frame: a move by (12, 12) is about 17 units
        // and starts a drag, one by (10, 12) is about 15.6 and does not.
        if (pointer.Dragged == null && draggable != null && Vector2.Distance(pointer.Position, pointer.Start) > DragThreshold)
            BeginDrag();
        Raise<IDrag>(pointer.Dragged, static (handler, finger) => handler.OnDrag(finger));
    }

    public void Release()
    {
        // The handlers called below may change the pointer's state, so the release works on
        // copies.
        var (pressed, dragged, target) = (pointer.Pressed, pointer.Dragged, clicked);
        Raise<IPointerUp>(pressed, static (handler, finger) => handler.OnPointerUp(finger));
        if (dragged != null)
        {
            Raise<IDrop>(Handlers.Above<IDrop>(pointer.Under), static (handler, finger) => handler.OnDrop(finger));
            Raise<IDrag>(dragged, static (handler, finger) => handler.OnEndDrag(finger));
        }
        else if (target != null && target == Handlers.Above<IPointerClick>(pointer.Under))
        {
            Raise<IPointerClick>(target, static (handler, finger) => handler.OnPointerClick(finger));
        }
        pointer.Pressed = null;
        pointer.Dragged = null;
        clicked = null;
        draggable = null;
    }

    /// <summary>
    /// Offers the drag to the nearest handler, then to those further up. If none takes it, the
    /// candidate stays null, so later moves do not ask again, but a click is still possible.
    /// </summary>
    void BeginDrag()
    {
        // The pressed object may have been closed or hidden since the press.
        while (draggable != null && Handlers.Of<IDrag>(draggable)?.TakesDrag(pointer) != true)
            draggable = Handlers.Above<IDrag>(draggable.Transform.Parent?.Object);
        if (draggable == null) return;
        pointer.Dragged = draggable;
        clicked = null;
        if (pointer.Pressed != null && pointer.Pressed != draggable)
        {
            // The pressed object loses the touch to another one and gets its release now. Clearing
            // it keeps Release from sending a second.
            Raise<IPointerUp>(pointer.Pressed, static (handler, finger) => handler.OnPointerUp(finger));
            pointer.Pressed = null;
        }
        Raise<IDrag>(draggable, static (handler, finger) => handler.OnBeginDrag(finger));
    }

    void Raise<T>(SceneObject? to, Action<T, Pointer> call) where T : class => Handlers.Invoke(to, pointer, call);
}
