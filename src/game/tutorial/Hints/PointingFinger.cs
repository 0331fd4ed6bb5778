using System.Numerics;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>A hand whose fingertip is at this object's position, with its animations. All of them run on real time.</summary>
public sealed class PointingFinger : Component
{
    /// <summary>How far the sprite leans to the left at angle 0, in degrees.</summary>
    const float HandTilt = 34;

    /// <summary>How far the hand reaches to the right of its fingertip. Nearer to the screen's edge it is mirrored.</summary>
    const float HandReach = 150;

    const float TapDistance = 30, TapSeconds = 0.5f, StrokeSeconds = 1;
    const float DragAngle = 30, ArrowHeight = 90;
    const float EightRadius = 200, EightSeconds = 3;

    static readonly Vector3 swipeStart = new(-100, -30, 0), swipeEnd = new(100, -30, 0);

    public RectTransform hand = null!;
    public Image ring = null!;
    public SceneObject arrow = null!, circle = null!, pressTips = null!;

    readonly List<Tween> m_fingerTweens = [];
    float handAngle;

    /// <summary>1, or -1 while the hand is mirrored.</summary>
    float side = 1;

    /// <summary>Where the hand rests between taps: a little back along the direction in which it points.</summary>
    Vector3 Lifted => Vector3.Transform(new Vector3(0, -TapDistance, 0), Angles.ToRotation(0, 0, handAngle + HandTilt * side));

    public void Place(Vector2 canvasPoint, float angle)
    {
        Transform.Position = new Vector3(canvasPoint, 0);
        handAngle = angle;
        hand.LocalAngles = new Vector3(0, 0, angle);
        side = angle == 0 && canvasPoint.X + HandReach > World.Service<Canvases>().Size.X / 2 ? -1 : 1;
        hand.LocalScale = new Vector3(side, 1, 1);
    }

    /// <summary>Taps again and again, with a ring that spreads from the fingertip.</summary>
    public void ShowFingerClick()
    {
        Restart(Lifted);
        PulseRing();
        Loop(hand.MoveLocal(Vector3.Zero, TapSeconds), backAndForth: true);
    }

    /// <summary>Swipes from left to right.</summary>
    public void ShowFingerMove()
    {
        Restart(swipeStart);
        ShowArrow(pointingTo: Vector3.UnitX);
        Loop(hand.MoveLocal(swipeEnd, StrokeSeconds), backAndForth: false);
    }

    /// <summary>Drags by an offset and back.</summary>
    public void ShowFingerMove(Vector3 target)
    {
        Restart(Vector3.Zero);
        ShowArrow(pointingTo: target);
        hand.LocalAngles = new Vector3(0, 0, DragAngle);
        Loop(hand.MoveLocal(target, StrokeSeconds), backAndForth: true);
    }

    /// <summary>Draws a figure of eight. The game does not use it.</summary>
    public void ShowFingerAnimate()
    {
        Restart(Vector3.Zero);
        circle.SetActive(true);
        Loop(Tweens.Number(this, 0, MathF.Tau, EightSeconds, Move).Ease(Eases.Linear), backAndForth: false);

        void Move(float phase) => hand.LocalPosition = -EightRadius * new Vector3(MathF.Sin(phase), MathF.Sin(2 * phase) / 2, 0);
    }

    /// <summary>Presses once and stays down. The game does not use it.</summary>
    public void ShowFingerPress()
    {
        Restart(Lifted);
        PulseRing();
        pressTips.SetActive(true);
        m_fingerTweens.Add(hand.MoveLocal(Vector3.Zero, TapSeconds).Unscaled());
    }

    /// <summary>Shows an arrow that points down at the target instead of the hand.</summary>
    public void ShowArrowOnly()
    {
        Restart(Vector3.Zero);
        hand.Object.SetActive(false);
        ShowArrow(pointingTo: -Vector3.UnitY);
        Loop(arrow.Transform.MoveLocalY(ArrowHeight + TapDistance * 2, TapSeconds), backAndForth: true);
    }

    public void Stop()
    {
        foreach (var tween in m_fingerTweens) tween.Stop();
        m_fingerTweens.Clear();
    }

    void Restart(Vector3 handPosition)
    {
        Stop();
        foreach (var extra in new[] { ring.Object, arrow, circle, pressTips }) extra.SetActive(false);
        hand.Object.SetActive(true);
        hand.LocalPosition = handPosition;
    }

    /// <param name="pointingTo">The direction. The sprite points up.</param>
    void ShowArrow(Vector3 pointingTo)
    {
        arrow.SetActive(true);
        arrow.Transform.LocalPosition = new Vector3(0, ArrowHeight, 0);
        arrow.Transform.LocalAngles = new Vector3(0, 0, float.RadiansToDegrees(MathF.Atan2(-pointingTo.X, pointingTo.Y)));
    }

    /// <summary>In each second the ring grows from 0.3 s to 0.8 s, and fades during the second half.</summary>
    void PulseRing()
    {
        const float GrowStart = 0.3f, GrowSeconds = 0.5f, MaxScale = 1.5f;
        ring.Object.SetActive(true);
        Draw(0);
        Loop(Tweens.Start(this, 2 * TapSeconds, Draw).Ease(Eases.Linear), backAndForth: false);

        void Draw(float time)
        {
            ring.Transform.LocalScale = new Vector3(MaxScale * Eases.OutQuad(Math.Clamp((time - GrowStart) / GrowSeconds, 0, 1)));
            ring.Color = Color.White.WithAlpha(Math.Min(1, 2 * (1 - time)));
        }
    }

    void Loop(Tween tween, bool backAndForth) => m_fingerTweens.Add(tween.Loops(Tween.Forever, backAndForth).Unscaled());
}
