using System.Numerics;
using System.Runtime.InteropServices;

namespace Quarnel.Engine;

/// <param name="SpeedFactor">Below 1 while the agent falls in behind another.</param>
/// <param name="Sideways">The sidestep to the right per unit of forward movement.</param>
readonly record struct Steering(float SpeedFactor, float Sideways)
{
    public static readonly Steering None = new(1, 0);
}

/// <summary>
/// Local avoidance: an agent falls in behind one that goes the same way, and steps around any other. An agent is never stopped,
/// so a crowd cannot lock up.
/// </summary>
sealed class Avoidance
{
    /// <summary>Distances in multiples of the two agents' combined radius.</summary>
    const float LookAhead = 3, FollowingDistance = 1.7f, PassingDistance = 1.25f;

    const float MinSpeedFactor = 0.15f, MaxSideways = 0.9f, FloorHeight = 1.5f, SameSpot = 0.05f;

    /// <summary>Two headings whose dot product is below this count as oncoming traffic.</summary>
    const float Oncoming = -0.5f;

    readonly List<(NavAgent Agent, Vector3 Position, Vector3 Heading)> others = [];

    /// <summary>Takes a snapshot, so that the result does not depend on the order in which agents move.</summary>
    public void BeginFrame(List<NavAgent> agents)
    {
        others.Clear();
        foreach (var agent in agents)
            if (agent.Radius > 0)
                others.Add((agent, agent.Transform.Position, agent.Heading));
    }

    public Steering Steer(NavAgent agent, NavMesh ground)
    {
        var forward = agent.Heading;
        if (forward == default) return Steering.None;
        var right = new Vector3(forward.Z, 0, -forward.X);
        var position = agent.Transform.Position;
        var reach = 2 * agent.Radius * LookAhead;
        var remaining = Vector3.Distance(position, agent.Destination);
        var (speedFactor, sideways, isEarlier) = (1f, 0f, true);
        foreach (var (other, otherPosition, heading) in CollectionsMarshal.AsSpan(others))
        {
            var offset = otherPosition - position;
            if (offset.X * offset.X + offset.Z * offset.Z > reach * reach || MathF.Abs(offset.Y) > FloorHeight) continue;
            isEarlier &= other != agent;
            if (other == agent || other.AvoidanceGroup != agent.AvoidanceGroup) continue;
            var clearance = agent.Radius + other.Radius;
            var (ahead, side) = (Vector3.Dot(offset, forward), Vector3.Dot(offset, right));
            if (MathF.Abs(side) >= clearance * PassingDistance) continue;
            if (heading != default && Vector3.Dot(heading, forward) > Oncoming)
            {
                // Measured along both headings, so that exactly one of the two yields; of two abreast, the later one.
                if (Vector3.Dot(offset, forward + heading) > (isEarlier ? -SameSpot : SameSpot))
                    speedFactor = MathF.Min(speedFactor, FollowingSpeed(offset.Length() / clearance));
            }
            else if (ahead > -clearance / 2 && ahead < remaining)
            {
                var away = side > SameSpot ? -1 : 1;
                var gap = right * (away * clearance);
                var isWalledIn = heading == default && !HasRoom(otherPosition + gap) && HasRoom(otherPosition - gap);
                sideways += isWalledIn ? -away : away * (2 - 2 * MathF.Abs(side) / (clearance * PassingDistance));
            }
        }
        return new(speedFactor, Math.Clamp(sideways, -MaxSideways, MaxSideways));

        bool HasRoom(Vector3 place) => ground.TryStandAt(place, agent.AreaMask, out _);
    }

    /// <summary>Full speed at the following distance, and slowest when the two touch.</summary>
    static float FollowingSpeed(float distance) => Math.Clamp((distance - 1) / (FollowingDistance - 1), MinSpeedFactor, 1);
}
