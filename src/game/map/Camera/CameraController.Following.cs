using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Makes the camera follow a moving object.</summary>
public sealed partial class CameraController
{
    /// <summary>Duration in seconds of the approach, and the view size while following.</summary>
    const float CatchUpTime = 1, FollowSize = 20;

    /// <summary>The approximate lag in seconds.</summary>
    const float Trailing = 0.5f;

    Transform? followed;
    bool isFollowing;
    Vector3 velotity;

    /// <summary>Whether the next press on the venue stops following.</summary>
    public bool ClickToStopFolow { get; private set; }

    public bool IsFollowing() => isFollowing && followed is { Object.IsDestroyed: false };

    /// <summary>Flies to a target and follows it; null stops following.</summary>
    public void SetFollow(Transform? targetTf, bool clickStop = false, float size = FollowSize)
    {
        followed = targetTf;
        isFollowing = targetTf != null;
        ClickToStopFolow = targetTf != null && clickStop;
        if (targetTf == null) return;
        ClearTween();
        velotity = default;
        m_movingToTarget = true;
        var from = Transform.Position;
        tweens.Add(Tweens.Start(this, CatchUpTime, part => Transform.Position = Vector3.Lerp(from, PlaceBehind(targetTf), part)));
        tweens.Add(ZoomTo(size, CatchUpTime));
        sequence = StartRoutine(SetFollowDelay(CatchUpTime));
    }

    /// <summary>Returns control to the player after a delay.</summary>
    IEnumerator SetFollowDelay(float time)
    {
        yield return time;
        m_movingToTarget = false;
    }

    void Trail()
    {
        Transform.Position = Pursuit.Spring(Transform.Position, PlaceBehind(followed!), ref velotity, Trailing, World.Time.Delta);
        UpdateAudioListener();
    }

    Vector3 PlaceBehind(Transform target) => AtUsualHeight(target.Position + centerOffset);
}
