using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// One touch from press to release. Components receive its events by implementing the interfaces in this file. Each event goes to
/// the nearest object with a handler, searching from the touched object up through its parents.
/// </summary>
public sealed class Pointer(int finger)
{
    public int Finger { get; } = finger;

    /// <summary>In canvas units.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>The position of the press.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>The topmost object under the pointer, or null over the venue.</summary>
    public SceneObject? Under { get; internal set; }

    /// <summary>The object that received the press, or null.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object being dragged, or null.</summary>
    public SceneObject? Dragged { get; internal set; }
}

public interface IPointerDown
{
    void OnPointerDown(Pointer pointer);
}

/// <summary>Called on the pressed object when the pointer is released anywhere or starts dragging another object.</summary>
public interface IPointerUp
{
    void OnPointerUp(Pointer pointer);
}

/// <summary>Called when the pointer is pressed and released on the object without a drag.</summary>
public interface IPointerClick
{
    void OnPointerClick(Pointer pointer);
}

/// <summary>Called when a pressed pointer moves onto the object or a descendant.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(Pointer pointer);
}

/// <summary>Called when the pointer leaves the object or is released.</summary>
public interface IPointerExit
{
    void OnPointerExit(Pointer pointer);
}

public interface IDrag
{
    /// <summary>Whether to accept the starting drag. If not, the next handler above is asked.</summary>
    bool TakesDrag(Pointer pointer) => true;

    /// <summary>Called on a press that may become a drag.</summary>
    void OnTouch(Pointer pointer) { }

    void OnBeginDrag(Pointer pointer) { }

    void OnDrag(Pointer pointer);

    void OnEndDrag(Pointer pointer) { }
}

/// <summary>Called when another object is dragged here and released.</summary>
public interface IDrop
{
    void OnDrop(Pointer pointer);
}

/// <summary>Called when the mouse wheel turns over the object.</summary>
public interface IWheel
{
    void OnWheel(float notches);
}
