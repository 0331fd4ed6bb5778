using System.Numerics;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>Finds standing room, so that two people never stand on the same spot.</summary>
sealed class Crowd : Singleton<Crowd>
{
    const float PersonalSpace = 0.68f, RingSpacing = 0.75f;
    const int Rings = 3, SpotsOnFirstRing = 6;

    readonly List<Walker> walkers = [];

    public void Add(Walker walker) => walkers.Add(walker);

    public void Remove(Walker walker) => walkers.Remove(walker);

    /// <summary>The wanted position or, if another walker has claimed it, the nearest free one around it.</summary>
    public Vector3 FreeSpot(Walker walker, Vector3 wanted) => FindSpot(walker, wanted, []);

    /// <summary>
    /// Like <see cref="FreeSpot"/>, but on the leader's side of any wall and clear of points that others may reserve.
    /// </summary>
    public Vector3 SpotBeside(Walker member, Walker leader, Vector3 place)
    {
        var mask = member.Agent.AreaMask;
        var reservable = MovePoints.Instance.Of(leader.Point?.regionName ?? "")?
            .FindAll(point => Commonmethod.IsNotOccupy(point.pointType, point.regionName));
        return FindSpot(member, Ground.Trace(Ground.Nearest(leader.Spot, mask), place, mask), reservable ?? []);
    }

    /// <summary>A place in the pool of a swimming point, reached on a course that stays clear of the other swimmers.</summary>
    public Vector3 PlaceInPool(Walker swimmer, PointRecord point)
    {
        var others = walkers.FindAll(other => other != swimmer && Pool.Contains(other.Point)).ConvertAll(other => other.Course);
        return swimmer.IsInPool
            ? Pool.FindTarget(swimmer.Transform.Position, swimmer.Agent.Speed, point, others)
            : Pool.FindEntry(point, others);
    }

    public bool IsAnyoneWalkingNear(Vector3 position, float maxDistance)
    {
        foreach (var walker in walkers)
            if (!walker.HasArrived && Vector3.Distance(walker.Transform.Position, position) < maxDistance)
                return true;
        return false;
    }

    static bool AreClose(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < PersonalSpace * PersonalSpace;

    Vector3 FindSpot(Walker walker, Vector3 wanted, List<PointRecord> keepClear)
    {
        if (IsFree(wanted)) return wanted;
        var mask = walker.Agent.AreaMask;

        // There is no room beside a point on a platform, so further users stand on the ground next to it.
        var center = Ground.Nearest(wanted, mask);
        for (var ring = 1; ring <= Rings; ring++)
            for (var i = 0; i < ring * SpotsOnFirstRing; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / (ring * SpotsOnFirstRing));
                var spot = center + new Vector3(cos, 0, sin) * (ring * RingSpacing);
                if (IsFree(spot) && Ground.IsClear(center, spot, mask, out spot)) return spot;
            }
        return wanted;

        bool IsFree(Vector3 spot) => !walkers.Exists(other => other != walker && AreClose(other.Spot, spot))
            && !keepClear.Exists(point => AreClose(point.Transform.Position, spot));
    }
}
