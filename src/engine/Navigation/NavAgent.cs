using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Moves its object along paths on the world's <see cref="Navigation"/> mesh.</summary>
public sealed class NavAgent : Component
{
    /// <summary>How long a sidestep takes to build up or to fade, so that the agent does not twitch.</summary>
    const float SidestepSeconds = 0.12f;

    /// <summary>How near to a corner a crowded agent may turn, in multiples of its radius.</summary>
    const float CornerReach = 2.5f;

    readonly List<Vector3> corners = [];
    int next;

    /// <summary>A sidestep has taken the agent off the line to its next corner.</summary>
    bool hasStrayed;

    float currentSpeed, sideways;

    public float Speed { get; set; } = 2;

    /// <summary>Degrees per second.</summary>
    public float AngularSpeed { get; set; } = 720;

    public float Acceleration { get; set; } = 300;

    public float StoppingDistance { get; set; }

    /// <summary>Bit mask of the areas that this agent may use.</summary>
    public int AreaMask { get; set; } = ~0;

    /// <summary>Whether its paths keep clear of obstacles and edges where there is room.</summary>
    public bool KeepsClear { get; set; } = true;

    /// <summary>The distance that other agents keep from this one when they pass; 0 turns avoidance off.</summary>
    public float Radius { get; set; }

    /// <summary>Agents avoid only those of the same group.</summary>
    public int AvoidanceGroup { get; set; }

    /// <summary>Pauses movement and keeps the path.</summary>
    public bool IsStopped { get; set; }

    public bool HasPath => next < corners.Count;

    /// <summary>The end of the path, or the requested position if no path was found.</summary>
    public Vector3 Destination { get; private set; }

    /// <summary>The remaining corners.</summary>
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

    /// <summary>The level direction to the next corner; zero while the agent stands.</summary>
    internal Vector3 Heading =>
        HasPath && !IsStopped && (corners[next] - Transform.Position) with { Y = 0 } is var line && line.LengthSquared() > 1e-6f
            ? Vector3.Normalize(line)
            : default;

    NavMesh? Mesh => World.Service<Navigation>().Mesh;

    /// <summary>Computes a path to a position. Returns false and stops if there is none.</summary>
    /// <param name="from">Where the path starts, if not at the agent's position.</param>
    public bool SetDestination(Vector3 position, Vector3? from = null) =>
        SetDestination(position, from ?? Transform.Position, isUnderWay: false);

    public void ResetPath()
    {
        corners.Clear();
        next = 0;
        currentSpeed = 0;
    }

    /// <summary>
    /// Clears the path and teleports the object to the nearest ground. Returns false if there is no ground nearby.
    /// </summary>
    public bool Warp(Vector3 position)
    {
        ResetPath();
        if (Mesh is not { } mesh || !mesh.TrySnap(position, out var ground, AreaMask))
        {
            Transform.Position = position;
            return false;
        }
        Transform.Position = ground;
        return true;
    }

    protected override void OnEnable() => World.Service<Navigation>().Add(this);

    protected override void OnDisable() => World.Service<Navigation>().Remove(this);

    internal void Walk(float seconds, Avoidance avoidance)
    {
        if (!HasPath || IsStopped || seconds <= 0)
        {
            currentSpeed = 0;
            return;
        }
        if (StoppingDistance > 0 && RemainingDistance <= StoppingDistance)
        {
            ResetPath();
            return;
        }
        currentSpeed = MathF.Min(Speed, currentSpeed + Acceleration * seconds);
        var from = Transform.Position;
        var steering = Radius > 0 && Mesh is { } mesh ? avoidance.Steer(this, mesh) : Steering.None;
        var step = currentSpeed * steering.SpeedFactor * seconds;
        if (steering != Steering.None) CutCorner(from);
        sideways = float.Lerp(sideways, steering.Sideways, MathF.Min(1, seconds / SidestepSeconds));
        var at = MathF.Abs(sideways) < 0.03f ? from : Sidestep(from, Vector3.Cross(Vector3.UnitY, Heading) * (sideways * step));
        hasStrayed |= at != from;
        while (HasPath)
        {
            var distance = Vector3.Distance(at, corners[next]);
            if (distance > step)
            {
                at += (corners[next] - at) * (step / distance);
                break;
            }
            step -= distance;
            at = corners[next++];
            hasStrayed = false;
        }
        if (hasStrayed) at = KeepOnGround(from, at);
        Turn(at - from, seconds);
        Transform.Position = at;
    }

    /// <summary>Lets a crowd pass a level corner side by side, instead of touching the same point in turn.</summary>
    void CutCorner(Vector3 position)
    {
        var reach = Radius * CornerReach;
        if (next + 1 >= corners.Count || Vector3.Distance(position, corners[next]) > reach) return;
        var line = corners[next + 1] - position;
        if (MathF.Abs(line.Y) > 0.01f || Mesh is not { } mesh) return;
        var ahead = position + line * MathF.Min(1, 2 * reach / line.Length());
        if (Vector3.Distance(mesh.Trace(position, ahead, AreaMask, KeepsClear), ahead) > 0.05f) return;
        next++;
        hasStrayed = true;
    }

    /// <summary>Moves sideways as far as the ground reaches. In a long frame the step could cross a thin obstacle.</summary>
    Vector3 Sidestep(Vector3 from, Vector3 offset) => Mesh?.Trace(from, from + offset, AreaMask) ?? from;

    /// <summary>
    /// After a sidestep the line to the next corner can cut through an obstacle. The path is then computed again.
    /// </summary>
    Vector3 KeepOnGround(Vector3 from, Vector3 position)
    {
        if (Mesh is not { } mesh || mesh.TryStandAt(position, AreaMask, out _)) return position;
        if (!mesh.TrySnap(position, out var ground, AreaMask)) return position;
        // The nearest ground can be on the other side of a wall.
        ground = mesh.Trace(from, ground, AreaMask);
        SetDestination(Destination, ground, isUnderWay: true);
        return ground;
    }

    bool SetDestination(Vector3 position, Vector3 from, bool isUnderWay)
    {
        next = 0;
        hasStrayed = false;
        var isFound = World.Service<Navigation>().FindPath(from, position, AreaMask, corners, KeepsClear, isUnderWay);
        Destination = isFound ? corners[^1] : position;
        return isFound;
    }

    void Turn(Vector3 step, float seconds)
    {
        step.Y = 0;
        if (step.LengthSquared() < 1e-8f) return;
        var target = Angles.Facing(step);
        var turn = 2 * MathF.Acos(Math.Clamp(MathF.Abs(Quaternion.Dot(Transform.Rotation, target)), 0, 1)) / Angles.ToRadians;
        var maxTurn = AngularSpeed * seconds;
        Transform.Rotation = turn <= maxTurn ? target : Quaternion.Slerp(Transform.Rotation, target, maxTurn / turn);
    }
}
