using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Queries on the walkable ground of the current map.</summary>
static class Ground
{
    const float Tolerance = 0.1f;

    /// <summary>The directions in which a queue tries to continue, in degrees from straight on.</summary>
    static readonly float[] queueBends = [0, 30, -30, 60, -60, 90, -90, 120, -120];

    static NavMesh? Mesh => World.Current.Service<Navigation>().Mesh;

    /// <summary>The nearest ground, or the position itself if there is none nearby.</summary>
    public static Vector3 Nearest(Vector3 position, int mask) =>
        Mesh is { } mesh && mesh.TrySnap(position, out var ground, mask) ? ground : position;

    /// <summary>Where a straight walk ends: at the target or at the first obstacle.</summary>
    public static Vector3 Trace(Vector3 from, Vector3 to, int mask) => Mesh?.Trace(from, to, mask) ?? to;

    /// <summary>Whether a straight walk reaches its target; <paramref name="end"/> has the height of the ground there.</summary>
    public static bool IsClear(Vector3 from, Vector3 to, int mask, out Vector3 end)
    {
        end = Trace(from, to, mask);
        return (to - end with { Y = to.Y }).Length() < Tolerance;
    }

    /// <summary>
    /// A slot of the queue that runs back from a point. The queue bends where it would leave the ground.
    /// </summary>
    public static (Vector3 Position, Quaternion Rotation) QueueSlot(Transform head, int index, float spacing, int mask)
    {
        var position = Nearest(head.Position, mask);
        var back = -head.Forward;
        for (var slot = 0; slot < index; slot++)
            foreach (var bend in queueBends)
            {
                var direction = Vector3.Transform(back, Angles.ToRotation(0, bend, 0));
                if (!IsClear(position, position + direction * spacing, mask, out var next)) continue;
                position = next;
                back = direction;
                break;
            }
        return (position, Angles.Facing(-back));
    }
}
