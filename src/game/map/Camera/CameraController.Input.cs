using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Touch and mouse input: one finger drags or flings the venue; two fingers or the wheel zoom. All motion is independent of the
/// frame rate.
/// </summary>
public sealed partial class CameraController
{
    /// <summary>A release with at least this much lag flings the camera by a multiple of the lag, at this speed.</summary>
    const float MinFlingLag = 3, FlingFactor = 3, FlingSpeed = 50;

    /// <summary>Distance and duration of the rebound at the edge of the map.</summary>
    const float Spring = 2, SpringTime = 0.2f;

    /// <summary>Size change per unit of squared finger distance, on a screen 1080 pixels wide.</summary>
    const float PinchStep = 0.001f / 60;

    /// <summary>The size factor per wheel notch, and the rate per second at which the size approaches its target.</summary>
    const float Notch = 0.87f, WheelPace = 14;

    readonly Input input = World.Current.Service<Input>();

    /// <summary>Whether a drag is in progress.</summary>
    bool isDragging;

    /// <summary>Whether the camera is still moving towards the drag target.</summary>
    bool isMoving;

    Vector2 touchBegin;
    Vector3 startPos, targetPos;
    (Vector2 First, Vector2 Second)? pinch;
    (float Size, Vector2 At)? wheelZoom;

    /// <summary>How far the camera lags behind the finger; larger is smoother.</summary>
    public float moveSpeed { get; set; } = 0.5f;

    public void Update()
    {
        if (m_movingToTarget)
        {
            pinch = null;
            wheelZoom = null;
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
        if (touch.Phase == TouchPhase.Ended)
        {
            Release();
            return;
        }
        if (touch.Phase == TouchPhase.Began) Press(touch);
        else if (isDragging) Drag(touch);
        if (!SceneHelper.Instance.IsPointerOnUI) MouseMove();
    }

    void Press(Touch touch)
    {
        if (ClickToStopFolow) SetFollow(null);
        ClearTween();
        limits.Reached = Sides.None;
        isDragging = false;
        if (SceneHelper.Instance.IsPointerOnUI || MouseClick() || TutorialManager.IsTutorial || !IsVenueShown) return;
        isDragging = true;
        BeginDrag(touch.Position);
    }

    /// <summary>Starts a drag at this screen position.</summary>
    void BeginDrag(Vector2 point)
    {
        touchBegin = point;
        startPos = targetPos = Transform.Position;
    }

    void Drag(Touch touch)
    {
        isMoving = true;
        targetPos = startPos + ScreenToGroundOffset(touch.Position - touchBegin);
    }

    /// <summary>Moves the camera towards the drag target, also after the release.</summary>
    void FollowFinger()
    {
        const float near = 0.1f;
        var displacement = (targetPos - Transform.Position) with { Y = 0 };
        var distance = displacement.Length();
        if (distance < near) return;
        var next = Transform.Position + displacement * (1 - Pursuit.Remaining(distance, World.Time.Delta / moveSpeed) / distance);
        Transform.Position = Clamp(next, from: Transform.Position);
        UpdateAudioListener();
    }

    /// <summary>The camera offset that moves the venue by the given pixels.</summary>
    Vector3 ScreenToGroundOffset(Vector2 pixels)
    {
        var displacement = pixels * (2 * Main.Size / Main.PixelSize.Y / ViewLimits.Diagonal) * new Vector2(1, ViewLimits.Stretch);
        return new(-displacement.X - displacement.Y, 0, displacement.X - displacement.Y);
    }

    void Release()
    {
        if (!isDragging) return;
        isDragging = false;
        var lag = (targetPos - Transform.Position) with { Y = 0 };
        if (limits.Reached != Sides.None) SpringBack(limits.Reached);
        else if (isMoving && lag.Length() > MinFlingLag) Fling(lag * FlingFactor);
    }

    void SpringBack(Sides side)
    {
        isMoving = false;
        var displacement = side.HasFlag(Sides.Left) ? Vector3.UnitX
            : side.HasFlag(Sides.Right) ? -Vector3.UnitX
            : side.HasFlag(Sides.Back) ? Vector3.UnitZ
            : -Vector3.UnitZ;
        tweens.Add(Transform.Move(Transform.Position + displacement * Spring, SpringTime));
    }

    void Fling(Vector3 displacement)
    {
        isMoving = false;
        var seconds = displacement.Length() / FlingSpeed;
        tweens.Add(Transform.Move(Transform.Position + displacement, seconds).Ease(Eases.OutSine).OnUpdate(_ => CheckFrame()));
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

    /// <summary>Continues with the remaining finger as a new drag.</summary>
    void EndPinch(Touch? left)
    {
        pinch = null;
        if (left != null) BeginDrag(left.Position);
        else isDragging = false;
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
        if (MathF.Abs(left) < 0.01f)
        {
            left = 0;
            wheelZoom = null;
        }
        Zoom(zoom.Size + left, zoom.At);
    }

    /// <summary>Zooms around a screen position.</summary>
    void Zoom(float size, Vector2 at)
    {
        var before = Ground(at);
        UpdateCameraSize(Math.Clamp(size, m_ScaleMin, m_ScaleMax), checkFrame: false);
        Transform.Position += before - Ground(at);
        CheckFrame();
        if (isDragging && input.Touches is [var finger, ..]) BeginDrag(finger.Position);
        else isMoving = false;

        Vector3 Ground(Vector2 point) => Main.ToRay(point).AtHeight(0);
    }
}
