using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A manager on the stage, who stands at this object's position, greets, strolls about, and cheers when hired.</summary>
public sealed class ManagerControl : Component
{
    const float WaitTime = 2, BlendSeconds = 0.2f, CheerPauseSeconds = 0.3f;

    /// <summary>In units per second.</summary>
    const float moveSpeed = 0.7f;

    /// <summary>The far points of a stroll, relative to the manager's place.</summary>
    static readonly Vector3[] endTf = [new(0.45f, 0, -0.5f), new(-0.45f, 0, -0.5f)];

    public StaffFigure figure = null!;

    Routine? behavior;

    Transform Body => figure.Transform;

    public void Show(ManagerOffer manager)
    {
        figure.Show(manager.Appearance);
        if (figure.Animator != null) behavior = StartRoutine(Idle());
    }

    /// <summary>Interrupts whatever the manager is doing with a cheer.</summary>
    public void SetCurAnimatorPlay()
    {
        if (behavior == null) return;
        behavior.Stop();
        behavior = StartRoutine(Cheer());
    }

    IEnumerator Idle()
    {
        while (true)
        {
            Play(Motion.Stand);
            yield return WaitTime;
            if (World.Random.Next(3) > 0)
            {
                var first = World.Random.Next(endTf.Length);
                yield return WalkThrough(endTf[first], endTf[1 - first], Vector3.Zero);
            }
            yield return PlayOnce(Motion.Greet);
        }
    }

    IEnumerator Cheer()
    {
        Body.LocalRotation = Quaternion.Identity;
        yield return PlayOnce(Motion.Cheer);
        yield return RestoreOriginalState();
    }

    /// <summary>Walks back to the manager's place if the cheer interrupted a stroll.</summary>
    IEnumerator RestoreOriginalState()
    {
        yield return CheerPauseSeconds;
        if (Body.LocalPosition != Vector3.Zero) yield return WalkThrough(Vector3.Zero);
        yield return Idle();
    }

    /// <summary>Walks to each point in turn, then faces the player.</summary>
    IEnumerator WalkThrough(params Vector3[] points)
    {
        Play(Motion.Walk);
        foreach (var point in points)
        {
            while (Vector3.Distance(point, Body.LocalPosition) > moveSpeed * World.Time.Delta)
            {
                var offset = point - Body.LocalPosition;
                SetMoveDir(offset);
                Body.LocalPosition += Vector3.Normalize(offset) * moveSpeed * World.Time.Delta;
                yield return null;
            }
            Body.LocalPosition = point;
        }
        Body.LocalRotation = Quaternion.Identity;
    }

    void SetMoveDir(Vector3 moveDir) =>
        Body.LocalRotation = Quaternion.CreateFromYawPitchRoll(MathF.Atan2(moveDir.X, moveDir.Z), 0, 0);

    IEnumerator PlayOnce(string state)
    {
        Play(state);
        yield return Wait.Until(() => figure.Animator!.Current.NormalizedTime >= 1);
    }

    void Play(string state) => figure.Animator!.CrossFade(state, BlendSeconds);
}
