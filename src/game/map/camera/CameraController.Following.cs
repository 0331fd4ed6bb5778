using System.Collections;
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Keeps the camera on something that moves through the venue.</summary>
public sealed partial class CameraController
{
    /// <summary>Seconds to get there, and the size of the view then.</summary>
    const float CatchUpTime = 1, FollowSize = 20;

    /// <summary>About how many seconds the camera is behind.</summary>
    const float Trailing = 0.5f;

    Transform? followed;
    bool isFollowing;
    Vector3 velotity;

    /// <summary>The next press on the venue ends it.</summary>
    public bool ClickToStopFolow { get; private set; }

    public bool IsFollowing() => isFollowing && followed is { Object.IsDestroyed: false };

    /// <summary>Flies to something and stays with it; with null the camera stays where it is.</summary>
    public void SetFollow(Transform? targetTf, bool clickStop = false)
    {
        (followed, isFollowing, ClickToStopFolow) = (targetTf, targetTf != null, targetTf != null && clickStop);
        if (targetTf == null) return;
        ClearTween();
        velotity = default;
        m_movingToTarget = true;
        var from = Transform.Position;
        tweens.Add(Tweens.Start(this, CatchUpTime, part => Transform.Position = Vector3.Lerp(from, PlaceBehind(targetTf), part)));
        tweens.Add(ZoomTo(FollowSize, CatchUpTime));
        sequence = StartRoutine(SetFollowDelay(CatchUpTime));
    }

    /// <summary>Lets the player move the camera again after some seconds.</summary>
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

    Vector3 PlaceBehind(Transform target) => target.Position + centerOffset;
}
