using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Play;

/// <summary>Something that the player wanted to tap could not be reached, or a tap did not lead where it should.</summary>
sealed class MishapException(string text) : Exception(text);

/// <summary>The gestures of the journey's player, at a human's speed. Between gestures the game runs in long frames.</summary>
sealed class Hands(GameFixture game)
{
    const float PauseSeconds = 1.25f, GlanceSeconds = 0.25f, PatienceSeconds = 4;

    /// <summary>In screen sizes: the longest pan, how near to the center is near enough, and the least gain of a pan.</summary>
    const float PanReach = 0.25f, ViewReach = 0.15f, MinPanGain = 0.01f;

    /// <summary>
    /// Within this time, a tap at the same point does not count for anything new there. It must pass in short frames, because the
    /// length of the frame with that tap does not count.
    /// </summary>
    const float SeriesSeconds = 0.55f;

    /// <summary>A finger that rests this long before it lifts does not fling the camera.</summary>
    const float RestSeconds = 1;

    public static bool CanReach(SceneObject target) => TryLocate(() => ScreenPoints.Of(target), out _) == null;

    public static bool CanReach(Component control) => CanReach(control.Object);

    public void Tap(Component control, float pause = PauseSeconds) => Tap(control.Object, pause);

    public void Tap(SceneObject target, float pause = PauseSeconds) => Tap(Reach(() => ScreenPoints.Of(target)), pause);

    public void Tap(string path) => Tap(Reach(path));

    public void Tap(Vector2 point, float pause = PauseSeconds)
    {
        game.Touch(point, 0);
        game.Run(Math.Min(pause, SeriesSeconds));
        if (pause > SeriesSeconds) game.Skip(pause - SeriesSeconds);
    }

    /// <summary>Drags the map until a place is in view, and taps it.</summary>
    public void TapInVenue(Vector3 place, string name)
    {
        AwaitCamera();
        var screen = game.World.Host.ScreenSize;
        var lastDistance = float.MaxValue;
        while (true)
        {
            var offset = (CameraController.Instance.CurCamera()!.ToScreen(place).AsVector2() - screen / 2) / screen;
            var distance = Math.Max(Math.Abs(offset.X), Math.Abs(offset.Y));

            // At the edge of the map the camera comes no closer.
            if (distance < ViewReach || distance > lastDistance - MinPanGain) break;
            Pan(GripPoint(screen), -offset * Math.Min(1, PanReach / distance) * screen);
            lastDistance = distance;
        }
        Tap(Reach(() => ScreenPoints.InVenue(place, name)));
    }

    public void Drag(Component item, string target)
    {
        game.Swipe(Reach(item), Reach(target), GlanceSeconds);
        game.Skip(PauseSeconds);
    }

    public void Await(Func<bool> condition, string what, float seconds = PatienceSeconds)
    {
        if (!WaitUntil(condition, seconds)) throw new MishapException($"waited in vain for {what}");
    }

    public void AwaitCamera() => Await(IsCameraAtRest, "the camera to stop");

    /// <summary>Waits for a window to open.</summary>
    public T Expect<T>() where T : Window
    {
        Await(() => Windows.Find<T>() != null, typeof(T).Name);
        return Windows.Find<T>()!;
    }

    /// <summary>Where a pan begins. A press on a mini-game's marker would open that game.</summary>
    static Vector2 GripPoint(Vector2 screen)
    {
        var marker = ModelManager.Instance.LastGameTip.OrNull()?.Transform.Position;
        var isMarkerLeft = marker is { } place && CameraController.Instance.CurCamera()!.ToScreen(place).X < screen.X / 2;
        return screen * new Vector2(isMarkerLeft ? 1 - PanReach : PanReach, 0.5f);
    }

    static bool IsCameraAtRest() => World.Current.ServiceOrNull<CameraController>() is not { m_movingToTarget: true };

    /// <summary>Returns why there is no such point, or null if there is one.</summary>
    static string? TryLocate(Func<Vector2> locate, out Vector2 point)
    {
        try
        {
            point = locate();
            return null;
        }
        catch (PlayException obstacle)
        {
            point = default;
            return obstacle.Message;
        }
    }

    void Pan(Vector2 from, Vector2 offset)
    {
        var input = game.World.Service<Input>();
        input.Down(0, from);
        game.Frame();
        input.Move(0, from + offset);
        game.Skip(RestSeconds);
        input.Up(0, from + offset);
        game.Frame();
    }

    Vector2 Reach(Component control) => Reach(() => ScreenPoints.Of(control.Object));

    Vector2 Reach(string path) => Reach(() => ScreenPoints.Of(game.Finder.Last(path)));

    Vector2 Reach(Func<Vector2> locate)
    {
        WaitUntil(() => IsCameraAtRest() && TryLocate(locate, out _) == null, PatienceSeconds);
        return TryLocate(locate, out var point) is { } obstacle ? throw new MishapException(obstacle) : point;
    }

    bool WaitUntil(Func<bool> condition, float seconds)
    {
        for (var left = seconds; !condition(); left -= GlanceSeconds)
        {
            if (left <= 0) return false;
            game.Skip(GlanceSeconds);
        }
        return true;
    }
}
