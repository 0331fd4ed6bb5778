using System.Numerics;
using Quarnel.Engine;
using Tutorial;

namespace Quarnel.Play;

/// <summary>What the player does. All of it goes through <see cref="Engine.Input"/>, like the input of the real window.</summary>
public sealed partial class GameFixture
{
    /// <summary>
    /// Long enough for the server's reply to arrive, for a window to open or close, and for a tap on something new in the same
    /// spot to count.
    /// </summary>
    const float ReactionSeconds = 0.55f;

    const float DoubleTapPause = 0.15f;

    /// <summary>After a longer pause, a second tap on the same control is a tap of its own.</summary>
    const float MaxDoubleTapPause = 0.2f;

    /// <summary>How long a gesture waits for its target to become reachable, and afterwards for the camera to stop.</summary>
    const float GestureTimeoutSeconds = 3;

    Input Input => World.Service<Input>();

    /// <summary>
    /// Taps the only shown object with this path (see <see cref="ObjectFinder"/>), then lets the game react. Fails if the object
    /// stays hidden, covered, off screen or ambiguous.
    /// </summary>
    /// <param name="wait">Seconds to run afterwards; with 0 the call returns in the frame of the click, before any reply.</param>
    public void Tap(string path, float wait = ReactionSeconds) => Tap(Reach(path), wait);

    /// <summary>Taps a bound control, such as <c>window.buyButton</c>.</summary>
    public void Tap(Component control, float wait = ReactionSeconds) => Tap(control.Object, wait);

    public void Tap(SceneObject target, float wait = ReactionSeconds) => Tap(Reach(() => ScreenPoints.Of(target)), wait);

    /// <summary>Taps a position in the venue.</summary>
    public void Tap(Vector3 position, float wait = ReactionSeconds) =>
        Tap(Reach(() => ScreenPoints.InVenue(position, $"{position}")), wait);

    /// <summary>Taps a screen point, in pixels from the lower left corner, whatever is there.</summary>
    public void Tap(Vector2 point, float wait = ReactionSeconds)
    {
        Touch(point, 0);
        React(wait);
    }

    /// <summary>
    /// Taps twice in the same spot. The second tap goes to whatever is there by then. Fails if it sends a request, opens an ad or
    /// closes a window, unless it hits the same control as the first, and either the control is meant to be clicked fast or the
    /// taps were too slow for a double tap and the control needs no pause.
    /// </summary>
    /// <param name="pause">Seconds between the taps.</param>
    public void DoubleTap(string path, float pause = DoubleTapPause)
    {
        DoubleTap(Reach(path), pause);
        React(ReactionSeconds);
    }

    internal void DoubleTap(Vector2 point, float pause = DoubleTapPause)
    {
        var first = ClickedAt(point);
        var button = first?.Get<Button>();
        var takesSecond = first != null && button?.NeedsPause != true
            && (pause > MaxDoubleTapPause || button is { SingleClick: false } || first.Get<NewTutorialManager>() != null);
        Touch(point, 0);
        Run(pause);
        Input.Down(0, point);
        Frame();
        var under = ClickedAt(point);
        var second = World.Service<SecondClick>();
        second.Expect();
        Input.Up(0, point);
        Frame();
        if (!(takesSecond && under == first) && second.Effect is { } effect)
            throw new PlayException($"the second click, on {under?.Transform.Path ?? "the venue"}, {effect}");
    }

    /// <summary>Taps an area of the map, such as "bar". If the area is out of view, the camera is moved there first.</summary>
    public void TapArea(string name)
    {
        var center = ModelManager.Instance.GetRegionCentreByName(name);
        if (center == default) throw new PlayException($"the map has no area {name}");
        WaitForCamera();
        if (TryReach(() => ScreenPoints.InVenue(center, name)) == null)
        {
            var camera = CameraController.Instance;
            camera.SetTargetPos(center, camera.CurCamera()!.Size);
            WaitForCamera();
        }
        Tap(Reach(() => ScreenPoints.InVenue(center, name)));
    }

    public void Hold(string path, float seconds)
    {
        Touch(Reach(path), seconds);
        React(ReactionSeconds);
    }

    /// <summary>Drags one object onto another.</summary>
    public void Drag(string path, string targetPath, float seconds = 0.3f) => Drag(Reach(path), Reach(targetPath), seconds);

    /// <summary>Drags an object by a number of pixels; y points up.</summary>
    public void Drag(string path, Vector2 offset, float seconds = 0.3f)
    {
        var from = Reach(path);
        Drag(from, from + offset, seconds);
    }

    /// <summary>Drags between two screen points, in pixels from the lower left corner.</summary>
    public void Drag(Vector2 from, Vector2 to, float seconds = 0.3f)
    {
        Swipe(from, to, seconds);
        React(ReactionSeconds);
    }

    /// <summary>Types into the text field that was tapped last.</summary>
    public void Type(string text)
    {
        Input.Type(text);
        Frame();
    }

    public void Press(Key key)
    {
        Input.Press(key);
        Frame();
        Input.Release(key);
        Frame();
    }

    internal void Touch(Vector2 point, float seconds)
    {
        Input.Down(0, point);
        Run(seconds);
        Input.Up(0, point);
        Frame();
    }

    internal void Swipe(Vector2 from, Vector2 to, float seconds)
    {
        Input.Down(0, from);
        Frame();
        var steps = Math.Max(2, (int)(seconds / FrameSeconds));
        for (var step = 1; step <= steps; step++)
        {
            Input.Move(0, Vector2.Lerp(from, to, (float)step / steps));
            Frame();
        }
        Input.Up(0, to);
        Frame();
    }

    /// <summary>The object that a click would go to; null for the venue.</summary>
    SceneObject? ClickedAt(Vector2 point)
    {
        var canvases = World.Service<Canvases>();
        return (canvases.At(canvases.FromScreen(point))?.Object.GetAbove<IPointerClick>() as Component)?.Object;
    }

    void React(float seconds)
    {
        if (seconds <= 0) return;
        Run(seconds);
        WaitForCamera();
    }

    /// <summary>The game ignores taps while the camera is in flight.</summary>
    void WaitForCamera() =>
        RunUntil(() => World.ServiceOrNull<CameraController>() is not { m_movingToTarget: true }, GestureTimeoutSeconds);

    internal Vector2 Reach(string path) => Reach(() => ScreenPoints.Of(Finder.Single(path)));

    Vector2 Reach(Func<Vector2> locate)
    {
        RunUntil(() => TryReach(locate) != null, GestureTimeoutSeconds);
        return locate();
    }

    static Vector2? TryReach(Func<Vector2> locate)
    {
        try
        {
            return locate();
        }
        catch (PlayException)
        {
            return null;
        }
    }
}
