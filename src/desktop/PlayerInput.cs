/*
 * Translates raylib's mouse and keyboard state into calls on the engine's input. GameWindow calls
 * Feed once per drawn frame, before it updates the world. The mouse goes first, then typed text,
 * key releases and queued key presses. The set of held keys keeps presses and releases paired
 * across frames, and MissedClicks adds the clicks that raylib does not report.
 */
using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;
using EngineKey = Quarnel.Engine.Key;

namespace Quarnel.Desktop;

/// <summary>Forwards the native window's mouse and keyboard input to the game. The mouse is finger 0.</summary>
sealed class PlayerInput
{
    static readonly Dictionary<KeyboardKey, EngineKey> keys = new()
    {
        [KeyboardKey.Escape] = EngineKey.Escape, [KeyboardKey.Enter] = EngineKey.Enter, [KeyboardKey.Space] = EngineKey.Space,
        [KeyboardKey.Backspace] = EngineKey.Backspace, [KeyboardKey.Delete] = EngineKey.Delete, [KeyboardKey.Tab] = EngineKey.Tab,
        [KeyboardKey.Left] = EngineKey.Left, [KeyboardKey.Right] = EngineKey.Right, [KeyboardKey.Up] = EngineKey.Up,
        [KeyboardKey.Down] = EngineKey.Down, [KeyboardKey.Home] = EngineKey.Home, [KeyboardKey.End] = EngineKey.End,
        [KeyboardKey.PageUp] = EngineKey.PageUp, [KeyboardKey.PageDown] = EngineKey.PageDown,
        [KeyboardKey.LeftShift] = EngineKey.Shift, [KeyboardKey.RightShift] = EngineKey.Shift,
        [KeyboardKey.LeftControl] = EngineKey.Control, [KeyboardKey.RightControl] = EngineKey.Control,
        [KeyboardKey.LeftAlt] = EngineKey.Alt, [KeyboardKey.RightAlt] = EngineKey.Alt,
    };

    static readonly (MouseButton, EngineKey)[] buttons =
        [(MouseButton.Right, EngineKey.MouseRight), (MouseButton.Middle, EngineKey.MouseMiddle)];

    static PlayerInput()
    {
        // Relies on letters and digits having consecutive codes in both enums.
        for (var i = 0; i < 26; i++) keys[KeyboardKey.A + i] = EngineKey.A + i;
        for (var i = 0; i < 10; i++) keys[KeyboardKey.Zero + i] = EngineKey.D0 + i;
    }

    readonly HashSet<EngineKey> down = [];
    readonly MissedClicks missedClicks;

    public PlayerInput()
    {
        QuickClicks.Start();
        missedClicks = new(QuickClicks.Count);
    }

    /// <param name="corner">The lower left corner of the game's viewport in the window.</param>
    public void Feed(Input input, Vector2 corner)
    {
        FeedMouse(input, corner);
        for (var letter = Raylib.GetCharPressed(); letter != 0; letter = Raylib.GetCharPressed())
            input.Type(char.ConvertFromUtf32(letter));
        // Releases go before the queued presses, so a key that was let go and pressed again ends
        // up held. Both Shift keys share one engine key; the first to be let go releases it, and
        // Remove ignores the second.
        foreach (var (native, key) in keys)
            if (Raylib.IsKeyReleased(native) && down.Remove(key))
                input.Release(key);

        // The queue also contains keys that were released again, or pressed twice, since the last frame.
        for (var pressed = Raylib.GetKeyPressed(); pressed != 0; pressed = Raylib.GetKeyPressed())
        {
            if (!keys.TryGetValue((KeyboardKey)pressed, out var key)) continue;
            // A key that is still held here was pressed again, so its earlier press is closed
            // first.
            if (!down.Add(key)) input.Release(key);
            input.Press(key);
            // A key tapped within one frame is already up. IsKeyReleased compares two frames and
            // would not report it later, leaving the key stuck.
            if (!Raylib.IsKeyDown((KeyboardKey)pressed) && down.Remove(key)) input.Release(key);
        }
    }

    void FeedMouse(Input input, Vector2 corner)
    {
        var mouse = WindowPixels.Current.At(Raylib.GetMousePosition()) - corner;
        if (Raylib.IsMouseButtonPressed(MouseButton.Left))
        {
            input.Down(0, mouse);
            // Raises the expected count, so that Check does not deliver this click a second time
            // once it is counted.
            missedClicks.OnPress();
        }
        else if (Raylib.IsMouseButtonReleased(MouseButton.Left)) input.Up(0, mouse);
        else if (Raylib.GetMouseDelta() != Vector2.Zero) input.Move(0, mouse);
        // Runs every frame because it also updates the expected count. If that is 5 and the
        // counter shows 6 with the button up, a whole click was missed, and both halves are sent
        // at once.
        if (missedClicks.Check(QuickClicks.Count, Raylib.IsCursorOnScreen(), Raylib.IsMouseButtonDown(MouseButton.Left)))
        {
            input.Down(0, mouse);
            input.Up(0, mouse);
        }
        if (Raylib.GetMouseWheelMove() is var wheel and not 0) input.Scroll(wheel);
        foreach (var (native, key) in buttons)
        {
            if (Raylib.IsMouseButtonPressed(native)) input.Press(key);
            if (Raylib.IsMouseButtonReleased(native)) input.Release(key);
        }
    }
}
