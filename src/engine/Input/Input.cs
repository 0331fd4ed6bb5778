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

    /// <summary>Movement since the last frame.</summary>
    public Vector2 Delta { get; internal set; }

    public Vector2 Start { get; } = position;
}

/// <summary>
/// Mouse, touch and keyboard input. The host queues events as they arrive; the game reads the state of the current frame. A press
/// and release that arrive between two frames are spread over two frames, so that no tap is lost.
/// </summary>
public sealed class Input : IFrameService
{
    readonly Queue<Event> events = new();
    readonly List<Event> deferred = [];
    readonly List<Touch> touches = [], ignored = [];
    readonly HashSet<Key> held = [], pressed = [], released = [];
    readonly HashSet<object> changed = [];

    readonly record struct Event(
        int Finger, bool? IsDown, Vector2 Position, Key Key = Key.None, string? Text = null, float Wheel = 0);

    public Phase Phase => Phase.Input;

    /// <summary>
    /// The current touches, oldest first. An ended touch stays in the list for the frame in which it was lifted.
    /// </summary>
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Whether the first finger came down in this frame.</summary>
    public bool HasNewTouch => touches is [{ Phase: TouchPhase.Began }, ..];

    /// <summary>Where the mouse (or the last finger) is, in pixels from the lower left corner.</summary>
    public Vector2 Pointer { get; private set; }

    /// <summary>Wheel notches in this frame; positive is away from the player.</summary>
    public float Wheel { get; private set; }

    /// <summary>The text typed in this frame.</summary>
    public string Typed { get; private set; } = "";

    public bool IsHeld(Key key) => held.Contains(key);

    public bool IsPressed(Key key) => pressed.Contains(key);

    public bool IsReleased(Key key) => released.Contains(key);

    public Touch? TouchOf(int finger) => touches.Find(touch => touch.Finger == finger);

    public void Down(int finger, Vector2 position) => events.Enqueue(new(finger, true, position));

    public void Up(int finger, Vector2 position) => events.Enqueue(new(finger, false, position));

    public void Move(int finger, Vector2 position) => events.Enqueue(new(finger, null, position));

    public void Scroll(float notches) => events.Enqueue(new(-1, null, default, Wheel: notches));

    public void Press(Key key) => events.Enqueue(new(-1, true, default, key));

    public void Release(Key key) => events.Enqueue(new(-1, false, default, key));

    public void Type(string text) => events.Enqueue(new(-1, null, default, Text: text));

    /// <summary>Touches that are hidden from the game.</summary>
    internal IReadOnlyList<Touch> Ignored => ignored;

    internal void Ignore(Touch touch)
    {
        touches.Remove(touch);
        ignored.Add(touch);
    }

    /// <summary>Lets an ignored touch begin again, where it came down.</summary>
    internal Touch Restore(Touch touch)
    {
        ignored.Remove(touch);
        var restored = new Touch(touch.Finger, touch.Start);
        touches.Add(restored);
        return restored;
    }

    public void RunFrame(World world)
    {
        touches.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        ignored.RemoveAll(static touch => touch.Phase == TouchPhase.Ended);
        foreach (var touch in touches)
        {
            touch.Phase = TouchPhase.Stationary;
            touch.Delta = default;
        }
        pressed.Clear();
        released.Clear();
        changed.Clear();
        Wheel = 0;
        Typed = "";
        while (events.TryDequeue(out var next))
        {
            object source = next.Key != Key.None ? next.Key : next.Finger;
            if (changed.Contains(source) && (next.IsDown != null || next.Finger >= 0)) deferred.Add(next);
            else Apply(next, source, new(default, world.Host.ScreenSize));
        }
        foreach (var later in deferred) events.Enqueue(later);
        deferred.Clear();
    }

    /// <param name="screen">
    /// Presses and wheel turns outside it do nothing: a wide window has margins, and the venue would react beyond its edge.
    /// </param>
    void Apply(Event next, object source, CanvasArea screen)
    {
        if (next.Key != Key.None)
        {
            changed.Add(source);
            if (next.IsDown == true && held.Add(next.Key)) pressed.Add(next.Key);
            else if (next.IsDown == false && held.Remove(next.Key)) released.Add(next.Key);
            return;
        }
        if (screen.Contains(Pointer)) Wheel += next.Wheel;
        Typed += next.Text;
        if (next.Finger < 0) return;
        Pointer = next.Position;
        var touch = TouchOf(next.Finger) ?? ignored.Find(touch => touch.Finger == next.Finger);
        if (next.IsDown == true && touch == null)
        {
            if (!screen.Contains(next.Position)) return;
            changed.Add(source);
            touches.Add(new Touch(next.Finger, next.Position));
        }
        else if (touch != null)
        {
            touch.Delta += next.Position - touch.Position;
            touch.Position = next.Position;
            if (next.IsDown == false) changed.Add(source);
            if (next.IsDown == false) touch.Phase = TouchPhase.Ended;
            else if (touch.Phase != TouchPhase.Began) touch.Phase = TouchPhase.Moved;
        }
    }
}

/// <summary>The keys that the game can read.</summary>
public enum Key
{
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    D0, D1, D2, D3, D4, D5, D6, D7, D8, D9,
    Escape, Enter, Space, Backspace, Delete, Tab, Left, Right, Up, Down, Home, End, PageUp, PageDown, Shift, Control, Alt,

    /// <summary>Mouse buttons other than the left one, which is reported as a touch.</summary>
    MouseRight, MouseMiddle,
}
