using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The character or an enemy. It walks by its own motion, and its rigid body has gravity only while it falls.</summary>
public abstract class DreamHouseRole : DreamHouseBody, IUpdate
{
    const float MoveSpeed = 3, MoveDelaySeconds = 0.2f, DropDelaySeconds = 0.2f, TurnSeconds = 0.12f;

    /// <summary>Yaw angles that show a little of the face.</summary>
    const float FacingRight = 115, FacingLeft = 245;

    /// <summary>The visible model, which turns while the collider does not.</summary>
    public Transform figure = null!;

    float distanceLeft;

    public bool isDead { get; protected set; }

    public bool moving { get; protected set; }

    public bool jumping { get; protected set; }

    /// <summary>-1 for left, 1 for right.</summary>
    protected int moveDir { get; set; }

    protected override float BlendSeconds => 0.1f;

    /// <summary>Whether the role has stopped for good, so that it neither walks nor changes its pose.</summary>
    protected virtual bool IsOut => isDead;

    public void Update()
    {
        if (Level.Window.isPause) return;
        if (moving) MoveUpdate();
        else if (jumping) JumpUpdate();
    }

    public virtual void Dead()
    {
        isDead = true;
        moving = false;
    }

    /// <summary>Ends whatever the role is doing and puts it at a local position.</summary>
    public void PlaceAt(Vector3 position)
    {
        StopRoutines();
        moving = false;
        Settle();
        Transform.LocalPosition = position;
    }

    /// <summary>Lets a role that is in the air sink along its jump curve, after a moment. The game does not use it.</summary>
    public void DropDelay() => After(DropDelaySeconds, () =>
    {
        SetAnimate("drop");
        jumping = true;
    });

    protected void Move(int direction, float distance)
    {
        moving = false;
        StartRoutine(MoveDelay(direction, distance));
    }

    protected virtual void StopMove()
    {
        moving = false;
        if (!IsOut) SetAnimate("idle");
    }

    protected virtual void JumpUpdate() { }

    protected void Face(int direction) =>
        figure.RotateTo(new Vector3(0, direction > 0 ? FacingRight : FacingLeft, 0), TurnSeconds);

    protected override void Drop()
    {
        if (IsOut || jumping) return;
        dropping = true;
        Get<RigidBody>()!.UseGravity = true;
        SetAnimate("drop");
    }

    protected override void DropOnGround(Collider ground)
    {
        if (!jumping && !dropping) return;
        Settle();
        RestOn(ground);
        Cues.PlayClip("dream_house_land");
        if (!IsOut) SetAnimate("idle");
    }

    void Settle()
    {
        dropping = jumping = false;
        var body = Get<RigidBody>()!;
        body.UseGravity = false;
        body.Velocity = Vector3.Zero;
    }

    IEnumerator MoveDelay(int direction, float distance)
    {
        do yield return MoveDelaySeconds;
        while (jumping || dropping);
        if (IsOut) yield break;
        moveDir = direction;
        distanceLeft = distance;
        moving = true;
        Face(direction);
        SetAnimate("walk");
    }

    void MoveUpdate()
    {
        var step = MathF.Min(MoveSpeed * StepSeconds, distanceLeft);
        Transform.LocalPosition += Vector3.UnitX * moveDir * step;
        distanceLeft -= step;
        if (distanceLeft <= 0) StopMove();
    }
}
