using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// One finger from the moment it comes down on a canvas until it is lifted. Components hear of it by implementing the interfaces
/// of this file; each event goes to the nearest object that has one for it, from the touched one up through its parents.
/// </summary>
public sealed class Pointer(int finger)
{
    public int Finger { get; } = finger;

    /// <summary>On the canvas.</summary>
    public Vector2 Position { get; internal set; }

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    /// <summary>Where the finger came down.</summary>
    public Vector2 Start { get; internal set; }

    /// <summary>In pixels from the lower left corner of the screen.</summary>
    public Vector2 ScreenPosition { get; internal set; }

    /// <summary>The uppermost object under the finger now, or null over the venue.</summary>
    public SceneObject? Under { get; internal set; }

    /// <summary>The object that heard of the press, or null.</summary>
    public SceneObject? Pressed { get; internal set; }

    /// <summary>The object that is dragged, or null.</summary>
    public SceneObject? Dragged { get; internal set; }
}

public interface IPointerDown
{
    void OnPointerDown(Pointer pointer);
}

/// <summary>The finger that pressed this is lifted, wherever it is then, or begins to drag something else.</summary>
public interface IPointerUp
{
    void OnPointerUp(Pointer pointer);
}

/// <summary>A finger came down on this and was lifted over it, without a drag between.</summary>
public interface IPointerClick
{
    void OnPointerClick(Pointer pointer);
}

/// <summary>A finger that is down comes over this object or something in it.</summary>
public interface IPointerEnter
{
    void OnPointerEnter(Pointer pointer);
}

/// <summary>The finger leaves again, or is lifted.</summary>
public interface IPointerExit
{
    void OnPointerExit(Pointer pointer);
}

public interface IDrag
{
    /// <summary>Whether this takes the drag that begins; else it goes to the next one above.</summary>
    bool TakesDrag(Pointer pointer) => true;

    /// <summary>A finger came down that may begin to drag this.</summary>
    void OnTouch(Pointer pointer) { }

    void OnBeginDrag(Pointer pointer) { }

    void OnDrag(Pointer pointer);

    void OnEndDrag(Pointer pointer) { }
}

/// <summary>Something else was dragged here and let go.</summary>
public interface IDrop
{
    void OnDrop(Pointer pointer);
}

/// <summary>The wheel was turned over this.</summary>
public interface IWheel
{
    void OnWheel(float notches);
}
