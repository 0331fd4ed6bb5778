/*
 * Keeps the lamps of the current and the previous update, so that users can light points and learn
 * where lamp light changed. Update must run before the other members give this frame's values: it
 * gathers the room boxes, gives each lamp the room around it, then compares the two lists to fill
 * the changed regions. At sums the lamps over a point and reads the same list.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>A lamp as the shaders need it, with the room that confines its light.</summary>
readonly record struct LampSpot(Vector3 At, Vector3 Color, float Radius, Box Room, float Sparkle)
{
    /// <summary>The region that the lamp can light.</summary>
    public Box Reach => new(Vector3.Max(At - new Vector3(Radius), Room.Min), Vector3.Min(At + new Vector3(Radius), Room.Max));
}

/// <summary>Per-frame snapshot of the venue's lamps.</summary>
sealed class LampLight
{
    static readonly Box everywhere = new(new(-1e6f), new(1e6f));

    readonly List<Box> changes = [];
    readonly List<Box> rooms = [];
    List<LampSpot> spots = [];
    List<LampSpot> last = [];

    public IReadOnlyList<LampSpot> Spots => spots;

    /// <summary>Regions in which lamp light changed since the last frame.</summary>
    public IReadOnlyList<Box> Changes => changes;

    public void Update(DrawList list)
    {
        (spots, last) = (last, spots);
        // After the swap this list holds lamps from two updates ago, while last keeps the previous
        // ones for the comparison below.
        spots.Clear();
        changes.Clear();
        rooms.Clear();
        foreach (var room in list.LampRooms) rooms.Add(room.Bounds);
        foreach (var lamp in list.Lamps)
        {
            var at = lamp.Transform.Position;
            var color = new Vector3(Linear(lamp.Color.R), Linear(lamp.Color.G), Linear(lamp.Color.B)) * lamp.Strength;
            spots.Add(new(at, color, lamp.Radius, RoomAround(at), lamp.Sparkle));
        }
        // Lamps are paired by index, so removing B from A, B, C reports C and B for index 1 and C
        // for index 2. A changed lamp adds its old and its new reach.
        for (var i = 0; i < Math.Max(spots.Count, last.Count); i++)
        {
            if (i < spots.Count && i < last.Count && spots[i] == last[i]) continue;
            if (i < spots.Count) changes.Add(spots[i].Reach);
            if (i < last.Count) changes.Add(last[i].Reach);
        }
    }

    /// <summary>The total lamp light at a point, and its dominant direction.</summary>
    public (Vector3 Color, Vector3 Direction) At(Vector3 position)
    {
        // The tiny upward start keeps Normalize from dividing zero by zero where no lamp reaches;
        // the direction is then straight up.
        var (color, direction) = (Vector3.Zero, new Vector3(0, 1e-4f, 0));
        foreach (var spot in spots)
        {
            var toLamp = spot.At - position;
            var distanceSquared = toLamp.LengthSquared();
            var part = distanceSquared / (spot.Radius * spot.Radius);
            if (part >= 1 || !spot.Room.Contains(position)) continue;
            // Fades to zero at the radius: with radius 4 and distance 2, part is 0.25 and the
            // factor 0.5625 / 2.7, about 0.21.
            var light = spot.Color * ((1 - part) * (1 - part) / (1.5f + distanceSquared * 0.3f));
            color += light;
            direction += toLamp / MathF.Sqrt(distanceSquared + 0.01f) * (light.X + light.Y + light.Z);
        }
        return (color, Vector3.Normalize(direction));
    }

    /// <summary>
    /// Picks the smallest room that contains the position, so a nested room wins over its
    /// surroundings. Outside all rooms only the radius limits the lamp.
    /// </summary>
    Box RoomAround(Vector3 position)
    {
        var (best, smallest) = (everywhere, float.MaxValue);
        foreach (var box in rooms)
        {
            var size = box.Size.X * box.Size.Y * box.Size.Z;
            if (size < smallest && box.Contains(position))
            {
                best = box;
                smallest = size;
            }
        }
        return best;
    }

    static float Linear(float part) => MathF.Pow(part, 2.2f);
}
