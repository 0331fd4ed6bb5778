using System.Numerics;

namespace Quarnel.Engine;

public enum TouchPhase
{
    Began,
    Moved,
    Stationary,
    Ended,
}

/// <summary>One finger on the screen, or the mouse with its left button down (finger 0).</summary>
public sealed class Touch(int finger, Vector2 position)
{
    public int Finger { get; } = finger;

    public TouchPhase Phase { get; internal set; } = TouchPhase.Began;

    /// <summary>In pixels from the lower left corner.</summary>
    public Vector2 Position { get; internal set; } = position;

    /// <summary>The way since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 Start { get; } = position;
}

/// <summary>
/// What the player does with mouse, fingers and keys. The program feeds it with events as they come; the game reads the state
/// of this frame. A press and a release between two frames are seen in two frames, so no tap is lost.
/// </summary>
public sealed class Input : IFrameWork
{
    readonly Queue<Event> events = new();
    readonly List<Event> waiting = [];
    readonly List<Touch> touches = [];
    readonly HashSet<Key> held = [], pressed = [], released = [];
    readonly HashSet<object> changed = [];

    readonly record struct Event(int Finger, bool? IsDown, Vector2 Position, Key Key = Key.None, string? Text = null, float Wheel = 0);

    public Phase Phase => Phase.Input;

    /// <summary>The fingers on the screen, the longest one first. An ended one stays for the frame in which it was lifted.</summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Where the mouse (or the last finger) is, in pixels from the lower left corner.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>Notches that the wheel turned in this frame; away from the player is above 0.</summary>
    public float Wheel { get; private set; }

    /// <summary>What was typed in this frame.</summary>
    public string Typed { get; private set; } = "";

    public bool IsHeld(Key key) => held.Contains(key);

    public bool IsPressed(Key key) => pressed.Contains(key);

    public bool IsReleased(Key key) => released.Contains(key);

    public Touch? TouchOf(int finger) => touches.Find(touch => touch.Finger == finger);

    public void Down(int finger, Vector2 position) => events.Enqueue(new(finger, true, position));

    public void Up(int finger, Vector2 position) => events.Enqueue(new(finger, false, position));

    public void Move(int finger, Vector2 position) => events.Enqueue(new(finger, null, position));

    public void Turn(float notches) => events.Enqueue(new(-1, null, default, Wheel: notches));

    public void Press(Key key) => events.Enqueue(new(-1, true, default, key));

    public void Release(Key key) => events.Enqueue(new(-1, false, default, key));

    public void Type(string text) => events.Enqueue(new(-1, null, default, Text: text));

    public void RunFrame(World world)
    {
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        foreach (var touch in touches) (touch.Phase, touch.Delta) = (TouchPhase.Stationary, default);
        pressed.Clear();
        released.Clear();
        changed.Clear();
        (Wheel, Typed) = (0, "");
        while (events.TryDequeue(out var next))
        {
            object who = next.Key != Key.None ? next.Key : next.Finger;
            if (changed.Contains(who) && (next.IsDown != null || next.Finger >= 0)) waiting.Add(next);
            else Take(next, who);
        }
        foreach (var later in waiting) events.Enqueue(later);
        waiting.Clear();
    }

    void Take(Event next, object who)
    {
        if (next.Key != Key.None)
        {
            changed.Add(who);
            if (next.IsDown == true && held.Add(next.Key)) pressed.Add(next.Key);
            else if (next.IsDown == false && held.Remove(next.Key)) released.Add(next.Key);
            return;
        }
        Wheel += next.Wheel;
        Typed += next.Text;
        if (next.Finger < 0) return;
        Pointer = next.Position;
        var touch = TouchOf(next.Finger);
        if (next.IsDown == true && touch == null)
        {
            changed.Add(who);
            touches.Add(new Touch(next.Finger, next.Position));
        }
        else if (touch != null)
        {
            touch.Delta += next.Position - touch.Position;
            touch.Position = next.Position;
            if (next.IsDown == false) changed.Add(who);
            touch.Phase = next.IsDown == false ? TouchPhase.Ended : touch.Phase == TouchPhase.Began ? TouchPhase.Began : TouchPhase.Moved;
        }
    }
}

/// <summary>The keys that the game knows; letters and digits stand under their own names.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Escape, Enter, Space, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, PageUp, PageDown, Shift, Control, Alt,

    /// <summary>Buttons of the mouse besides the left one, which is a finger.</summary>
    MouseRight, MouseMiddle,
}
