using System.Numerics;

namespace Quarnel.Engine;

/// <param name="SpeedFactor">Below 1 while the agent falls in behind another.</param>
/// <param name="Sideways">The sidestep per unit of forward movement.</param>
readonly record struct Steering(float SpeedFactor, Vector3 Sideways)
{
    public static readonly Steering None = new(1, default);
}

/// <summary>
/// Local avoidance: an agent falls in behind one that goes the same way, and steps around any other. An agent is never stopped,
/// so a crowd cannot lock up.
/// </summary>
sealed class Avoidance
{
    /// <summary>Distances in multiples of the two agents' combined radius.</summary>
    const float LookAhead = 2.6f, FollowingDistance = 1.5f;

    const float FollowingSpeedFactor = 0.55f, MaxSideways = 0.7f, FloorHeight = 1.5f, SameSpot = 0.05f;

    readonly List<(NavAgent Agent, Vector3 Position, Vector3 Velocity)> others = [];

    /// <summary>Takes a snapshot, so that the result does not depend on the order in which agents move.</summary>
    public void BeginFrame(List<NavAgent> agents)
    {
        others.Clear();
        foreach (var agent in agents)
            if (agent.Radius > 0)
                others.Add((agent, agent.Transform.Position, agent.Velocity));
    }

    public Steering Steer(NavAgent agent, Vector3 heading)
    {
        heading.Y = 0;
        if (heading.LengthSquared() < 1e-6f) return Steering.None;
        var forward = Vector3.Normalize(heading);
        var right = new Vector3(forward.Z, 0, -forward.X);
        var position = agent.Transform.Position;
        var remaining = Vector3.Distance(position, agent.Destination);
        var (speedFactor, sideways, isEarlier) = (1f, 0f, true);
        foreach (var (other, otherPosition, velocity) in others)
        {
            isEarlier &= other != agent;
            var offset = otherPosition - position;
            var clearance = agent.Radius + other.Radius;
            var (ahead, side) = (Vector3.Dot(offset, forward), Vector3.Dot(offset, right));
            // Of two agents on the same spot, the later one yields.
            if (ahead < (isEarlier ? -SameSpot : SameSpot) || ahead > MathF.Min(clearance * LookAhead, remaining)) continue;
            if (MathF.Abs(side) >= clearance || MathF.Abs(offset.Y) > FloorHeight) continue;
            if (other.AvoidanceGroup != agent.AvoidanceGroup) continue;
            if (Vector3.Dot(velocity, forward) <= agent.Speed * FollowingSpeedFactor / 2)
                sideways += side > SameSpot ? -1 : 1;
            else if (ahead < clearance * FollowingDistance)
                speedFactor = FollowingSpeedFactor;
        }
        return new(speedFactor, right * Math.Clamp(sideways, -MaxSideways, MaxSideways));
    }
}
