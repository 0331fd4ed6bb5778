using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// What the player does with fingers, mouse and wheel: one finger draws the venue along and can throw it, two zoom, and so does
/// the wheel. All of it takes the same way at any frame rate.
/// </summary>
public sealed partial class CameraController
{
    /// <summary>A drag that leaves the camera this far behind throws it that many times as far, at that speed.</summary>
    const float ThrowFrom = 3, ThrowReach = 3, ThrowSpeed = 50;

    /// <summary>At the end of the map the camera springs back this far, in that time.</summary>
    const float Spring = 2, SpringTime = 0.2f;

    /// <summary>Change of the size for each change of the squared distance between two fingers, on a screen 1080 wide.</summary>
    const float PinchStep = 0.001f / 60;

    /// <summary>A notch of the wheel makes the view smaller by this factor; the size gets there at that rate a second.</summary>
    const float Notch = 0.87f, WheelPace = 14;

    readonly Input input = World.Current.Service<Input>();

    /// <summary>A finger holds the venue.</summary>
    bool isHeld;

    /// <summary>The camera is on its way to where the finger wants it.</summary>
    bool isMoving;

    Vector2 touchBegin;
    Vector3 startPos, targetPos;
    (Vector2 First, Vector2 Second)? pinch;
    (float Size, Vector2 At)? wheelZoom;

    /// <summary>How far the camera lags behind the finger: the larger, the softer.</summary>
    public float moveSpeed { get; set; } = 0.5f;

    public void Update()
    {
        if (m_movingToTarget)
        {
            (pinch, wheelZoom) = (null, null);
            return;
        }
        var (first, second) = FingersDown();
        if (second != null) Pinch(first!.Position, second.Position);
        else if (pinch != null) EndPinch(first);
        else if (input.Touches is [var touch, ..]) Follow(touch);
        TurnWheel();
    }

    (Touch? First, Touch? Second) FingersDown()
    {
        Touch? first = null;
        foreach (var touch in input.Touches)
        {
            if (touch.Phase == TouchPhase.Ended) continue;
            if (first != null) return (first, touch);
            first = touch;
        }
        return (first, null);
    }

    void Follow(Touch touch)
    {
        if (touch.Phase == TouchPhase.Began) Press(touch);
        else if (touch.Phase == TouchPhase.Ended) Release();
        else Hold(touch);
    }

    void Press(Touch touch)
    {
        if (ClickToStopFolow) SetFollow(null);
        ClearTween();
        limits.Reached = Sides.None;
        isHeld = false;
        if (SceneHelper.Instance.IsPointerOnUI || MouseClick() || TutorialManager.IsTutorial || !IsVenueShown) return;
        isHeld = true;
        Grip(touch.Position);
    }

    /// <summary>From now on the venue stays under this point of the screen.</summary>
    void Grip(Vector2 point)
    {
        touchBegin = point;
        startPos = targetPos = Transform.Position;
    }

    void Hold(Touch touch)
    {
        if (isHeld)
        {
            isMoving = true;
            targetPos = startPos + Way(touch.Position - touchBegin);
        }
        if (!SceneHelper.Instance.IsPointerOnUI) MouseMove();
    }

    /// <summary>Draws the camera after the finger, and to where it was lifted.</summary>
    void FollowFinger()
    {
        const float near = 0.1f;
        var way = (targetPos - Transform.Position) with { Y = 0 };
        var distance = way.Length();
        if (distance < near) return;
        var next = Transform.Position + way * (1 - Pursuit.Left(distance, World.Time.Delta / moveSpeed) / distance);
        Transform.Position = Keep(next, from: Transform.Position);
        UpdateAudioListener();
    }

    /// <summary>The way of the camera that moves the venue by so many pixels.</summary>
    Vector3 Way(Vector2 pixels)
    {
        var way = pixels * (2 * Main.Size / Main.PixelSize.Y / ViewLimits.Diagonal) * new Vector2(1, ViewLimits.Stretch);
        return new(-way.X - way.Y, 0, way.X - way.Y);
    }

    void Release()
    {
        if (!isHeld) return;
        isHeld = false;
        var lag = (targetPos - Transform.Position) with { Y = 0 };
        if (limits.Reached != Sides.None) SpringBack(limits.Reached);
        else if (isMoving && lag.Length() > ThrowFrom) Throw(lag * ThrowReach);
    }

    void SpringBack(Sides side)
    {
        isMoving = false;
        var way = side.HasFlag(Sides.Left) ? Vector3.UnitX
            : side.HasFlag(Sides.Right) ? -Vector3.UnitX
            : side.HasFlag(Sides.Back) ? Vector3.UnitZ
            : -Vector3.UnitZ;
        tweens.Add(Transform.Move(Transform.Position + way * Spring, SpringTime));
    }

    void Throw(Vector3 way)
    {
        isMoving = false;
        tweens.Add(Transform.Move(Transform.Position + way, way.Length() / ThrowSpeed).Ease(Eases.OutSine).OnUpdate(_ => CheckFrame()));
    }

    void Pinch(Vector2 first, Vector2 second)
    {
        isMoving = false;
        if (pinch is { } before && !TutorialManager.IsTutorial && IsVenueShown)
        {
            var closer = Vector2.DistanceSquared(before.First, before.Second) - Vector2.DistanceSquared(first, second);
            var scale = 1080 / Main.PixelSize.X;
            Zoom(Main.Size + closer * scale * scale * PinchStep, (first + second) / 2);
        }
        pinch = (first, second);
    }

    /// <summary>The finger that is left holds the venue where it is now.</summary>
    void EndPinch(Touch? left)
    {
        pinch = null;
        if (left != null) Grip(left.Position);
        else isHeld = false;
    }

    void TurnWheel()
    {
        if (input.Wheel != 0 && !TutorialManager.IsTutorial && IsVenueShown && !SceneHelper.Instance.IsPointerOnUI)
        {
            if (tweens.Count > 0) ClearTween();
            var size = (wheelZoom?.Size ?? Main.Size) * MathF.Pow(Notch, input.Wheel);
            wheelZoom = (Math.Clamp(size, m_ScaleMin, m_ScaleMax), input.Pointer);
        }
        if (wheelZoom is not { } zoom) return;
        var left = (Main.Size - zoom.Size) * MathF.Exp(-WheelPace * World.Time.RealDelta);
        if (MathF.Abs(left) < 0.01f) (left, wheelZoom) = (0, null);
        Zoom(zoom.Size + left, zoom.At);
    }

    /// <summary>Zooms so that what lies under a point of the screen stays there.</summary>
    void Zoom(float size, Vector2 at)
    {
        var before = Ground(at);
        UpdateCameraSize(Math.Clamp(size, m_ScaleMin, m_ScaleMax), checkFrame: false);
        Transform.Position += before - Ground(at);
        CheckFrame();
        if (isHeld && input.Touches is [var finger, ..]) Grip(finger.Position);
        else isMoving = false;

        Vector3 Ground(Vector2 point) => Main.ToRay(point) is var ray ? ray.At(-ray.Origin.Y / ray.Way.Y) : default;
    }
}
