using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Backs a vehicle into a space: it drives to the entry in front of the space, pulls forward along the lane, reverses through a
/// quarter circle and, for a deep bay, the rest of the way in a straight line.
/// </summary>
sealed class Parking(Transform space, Walker vehicle, float radius, float depth)
{
    const float ParkingRadiu = 4, ParkingSpeed = 2, ParkTime = 2, TruckRadius = 1.5f, TruckDepth = 3.5f, TurnSeconds = 0.4f;

    readonly Vector3 position = space.Position, outward = space.Forward;

    /// <summary>The direction in which the vehicle pulls forward; null until it has reached the entry.</summary>
    Vector3? lane;

    Vector3 start;
    Quaternion startRotation;
    float elapsed;

    public (Vector3 Position, Quaternion Rotation) Entry => (position + outward * (radius + depth), space.Rotation);

    /// <summary>Null for a point that vehicles simply drive to.</summary>
    public static Parking? For(PointRecord point, Walker vehicle) => (NPCPointType)point.pointType switch
    {
        NPCPointType.NormalCarPoint => new(point.Transform, vehicle, ParkingRadiu, 0),
        NPCPointType.StorehouseCarPoint => new(point.Transform, vehicle, TruckRadius, TruckDepth),
        _ => null,
    };

    /// <summary>Returns true once the vehicle stands in the space.</summary>
    public bool Advance(float deltaSeconds)
    {
        var transform = vehicle.Transform;
        if (lane == null)
        {
            if (!vehicle.HasArrived) return false;
            lane = Vector3.Dot(transform.Forward, space.Right) > 0 ? space.Right : -space.Right;
            start = transform.Position;
            startRotation = transform.Rotation;
        }
        elapsed += deltaSeconds;
        var (pullSeconds, straightSeconds) = (radius / ParkingSpeed, depth / ParkingSpeed);
        if (elapsed < pullSeconds)
        {
            var rotation = Quaternion.Slerp(startRotation, Angles.Facing(lane.Value), MathF.Min(elapsed / TurnSeconds, 1));
            vehicle.Put(Vector3.Lerp(start, Entry.Position + lane.Value * radius, elapsed / pullSeconds), rotation);
            return false;
        }
        var (sin, cos) = MathF.SinCos(MathF.Min((elapsed - pullSeconds) / ParkTime, 1) * MathF.PI / 2);
        var reversed = Math.Clamp((elapsed - pullSeconds - ParkTime) * ParkingSpeed, 0, depth);
        var offset = outward * (depth - reversed + radius * cos) + lane.Value * radius * (1 - sin);
        vehicle.Put(position + offset, Angles.Facing(lane.Value * cos + outward * sin));
        return elapsed >= pullSeconds + ParkTime + straightSeconds;
    }
}
