using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Walks (or drives) its object over the ground of the world's <see cref="Navigation"/>, round what stands there.
/// </summary>
public sealed class NavAgent : Component
{
    readonly List<Vector3> corners = [];
    int next;
    float speedNow;

    public float Speed { get; set; } = 2;

    /// <summary>Degrees a second.</summary>
    public float AngularSpeed { get; set; } = 720;

    public float Acceleration { get; set; } = 300;

    public float StoppingDistance { get; set; }

    /// <summary>The areas that this one may use, a bit each.</summary>
    public int AreaMask { get; set; } = ~0;

    /// <summary>Holds the walk without forgetting the way.</summary>
    public bool IsStopped { get; set; }

    public bool HasPath => next < corners.Count;

    /// <summary>Where it was sent; on the ground, when a way leads there.</summary>
    public Vector3 Destination { get; private set; }

    /// <summary>The corner that it walks to now; its own place when it stands.</summary>
    public Vector3 SteeringTarget => HasPath ? corners[next] : Transform.Position;

    public Vector3 Velocity { get; private set; }

    /// <summary>The corners still ahead.</summary>
    public IEnumerable<Vector3> Path => corners.Skip(next);

    public float RemainingDistance
    {
        get
        {
            var (at, sum) = (Transform.Position, 0f);
            for (var i = next; i < corners.Count; i++)
            {
                sum += Vector3.Distance(at, corners[i]);
                at = corners[i];
            }
            return sum;
        }
    }

    /// <summary>Asks for a way to a place; false, and it stands still, when none leads there.</summary>
    public bool SetDestination(Vector3 place)
    {
        next = 0;
        var isFound = World.Service<Navigation>().Find(Transform.Position, place, AreaMask, corners);
        Destination = isFound ? corners[^1] : place;
        return isFound;
    }

    public void ResetPath()
    {
        corners.Clear();
        next = 0;
        (speedNow, Velocity) = (0, default);
    }

    /// <summary>
    /// Puts the object on the ground at a place at once and forgets the way. False when there is no ground near.
    /// </summary>
    public bool Warp(Vector3 place)
    {
        ResetPath();
        if (World.Service<Navigation>().Mesh is not { } mesh || !mesh.TrySnap(place, out var ground, AreaMask))
        {
            Transform.Position = place;
            return false;
        }
        Transform.Position = ground;
        return true;
    }

    protected override void OnEnable() => World.Service<Navigation>().Add(this);

    protected override void OnDisable()
    {
        World.Service<Navigation>().Remove(this);
        Velocity = default;
    }

    internal void Walk(float seconds)
    {
        if (!HasPath || IsStopped || seconds <= 0)
        {
            (speedNow, Velocity) = (0, default);
            return;
        }
        if (StoppingDistance > 0 && RemainingDistance <= StoppingDistance)
        {
            ResetPath();
            return;
        }
        speedNow = MathF.Min(Speed, speedNow + Acceleration * seconds);
        var (from, at, way) = (Transform.Position, Transform.Position, speedNow * seconds);
        while (HasPath)
        {
            var distance = Vector3.Distance(at, corners[next]);
            if (distance > way)
            {
                at += (corners[next] - at) * (way / distance);
                break;
            }
            way -= distance;
            at = corners[next++];
        }
        Turn(HasPath ? corners[next] - at : at - from, seconds);
        Transform.Position = at;
        Velocity = (at - from) / seconds;
    }

    void Turn(Vector3 way, float seconds)
    {
        way.Y = 0;
        if (way.LengthSquared() < 1e-6f) return;
        var target = Angles.Facing(way);
        var turn = 2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(Transform.Rotation, target)), 0, 1)) / Angles.ToRadians;
        var most = AngularSpeed * seconds;
        Transform.Rotation = turn <= most ? target : Quaternion.Slerp(Transform.Rotation, target, most / turn);
    }
}
