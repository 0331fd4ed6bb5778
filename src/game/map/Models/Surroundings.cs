using System.Numerics;
using System.Runtime.CompilerServices;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Checks whether a facility's trimmings have room between the walls, the decor and the other facilities of the map. The result
/// depends only on the layout and on the largest models, not on what is built yet. A trimming therefore keeps its place when a
/// neighbour is built or upgraded, and after a restart.
/// </summary>
sealed class Surroundings(ModelManager venue)
{
    /// <summary>Half the width of a trimming.</summary>
    const float Radius = 0.3f;

    /// <summary>The part of a trimming's height that must be free. Carpets and thresholds lie below it.</summary>
    const float Bottom = 0.08f, Top = 0.65f;

    /// <summary>How far from its facility a trimming may stand.</summary>
    const float MaxDistance = 0.5f;

    /// <summary>Parts that begin above this height, such as the sails of a wind wheel, leave room below them.</summary>
    const float HeadHeight = 2.3f;

    /// <summary>Meshes that are wider than this along both x and z are land, not rooms.</summary>
    const float MaxRoomSize = 25;

    readonly Dictionary<int, Box> sizes = [];

    /// <summary>Filled on first use, because the layout is still being read when the first facilities are created.</summary>
    (Vector3 LayoutPosition, Box Bounds)[]? facilities;
    (MeshRenderer Part, Box Bounds)[]? art;

    /// <summary>Returns a check for positions in the coordinates of a facility's model.</summary>
    public Func<Vector3, bool> RoomAround(Model facility)
    {
        var place = PlaceOf(facility.StartPosition, facility.StartRotation);
        var own = SizeOf(facility.ModelKeyID).Transformed(place);
        var zone = new Box(own.Min - new Vector3(2 * MaxDistance), own.Max + new Vector3(2 * MaxDistance));
        var neighbours = NeighboursOf(facility).Where(zone.Intersects).ToArray();
        var obstacles = ArtWithin(zone);
        return position =>
        {
            var spot = Vector3.Transform(position, place);
            var distance = Distance(spot, own);

            // Beside the model, the trimmings of two neighbours must not meet in the gap between them.
            var clearance = distance > 0 ? distance + 2 * Radius : Radius;
            var room = new Box(spot + new Vector3(-Radius, Bottom, -Radius), spot + new Vector3(Radius, Top, Radius));
            return distance <= MaxDistance && neighbours.All(other => Distance(spot, other) >= clearance)
                && !obstacles.Exists(room.Intersects);
        };
    }

    IEnumerable<Box> NeighboursOf(Model facility)
    {
        facilities ??=
        [
            .. from items in DataManager.Instance.MapDetails.MapItemDetails.Values
               from item in items
               let place = PlaceOf(item.StartPosition[0], item.StartRotation)
               select (item.StartPosition[0], SizeOf(item.ModelKeyID).Transformed(place)),
        ];
        return facilities.Where(other => other.LayoutPosition != facility.StartPosition).Select(other => other.Bounds);
    }

    static Matrix4x4 PlaceOf(Vector3 layoutPosition, Quaternion rotation) =>
        Matrix4x4.CreateFromQuaternion(rotation) * Matrix4x4.CreateTranslation(layoutPosition - ModelManager.GetMapShiftPos());

    /// <summary>The larger of the distances along x and z to a box; negative inside.</summary>
    static float Distance(Vector3 position, Box box)
    {
        var distance = Vector3.Abs(position - box.Center) - box.Size / 2;
        return MathF.Max(distance.X, distance.Z);
    }

    /// <summary>The bounds of a facility's best model.</summary>
    Box SizeOf(int facilityKey)
    {
        if (!sizes.TryGetValue(facilityKey, out var size)) sizes[facilityKey] = size = Measure(facilityKey);
        return size;
    }

    Box Measure(int facilityKey)
    {
        var best = Tables.Rows("SceneAreaItemLvModel", "list_id", facilityKey).MaxBy(level => level.Int("lv"));
        var index = MapTables.Model(best.Int("model_id")).Int("index");
        if (venue.Models.ElementAtOrDefault(index) is not { } template) return default;

        // An object that is inactive at the end of the batch never wakes its components.
        var size = default(Box);
        World.Current.Build(() =>
        {
            var sample = template.Create();
            var parts = BoundsOf(sample.GetAllBelow<MeshRenderer>()).Select(part => part.Bounds)
                .Where(bounds => bounds.Min.Y < HeadHeight).ToArray();
            if (parts.Length > 0) size = parts.Aggregate((all, bounds) => all.Union(bounds));
            sample.SetActive(false);
            return sample;
        }).Destroy();
        return size;
    }

    /// <summary>The bounds of each triangle of the map's walls and decor that reaches into a zone.</summary>
    List<Box> ArtWithin(Box zone)
    {
        art ??= [.. BoundsOf(venue.BuiltArt()).Where(part => MathF.Min(part.Bounds.Size.X, part.Bounds.Size.Z) <= MaxRoomSize)];
        var found = new List<Box>();
        foreach (var (part, bounds) in art)
            if (bounds.Intersects(zone))
                AddTriangles(part.Mesh!.LowDetail ?? part.Mesh, part.Transform.LocalToWorld, zone, found);
        return found;
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static void AddTriangles(Mesh mesh, Matrix4x4 place, Box zone, List<Box> found)
    {
        Matrix4x4.Invert(place, out var toMesh);
        var zoneInMesh = zone.Transformed(toMesh);
        var (corners, indexes) = (mesh.Vertices, mesh.Indexes);
        for (var i = 0; i < indexes.Length; i += 3)
        {
            ref readonly var a = ref corners[indexes[i]].Position;
            ref readonly var b = ref corners[indexes[i + 1]].Position;
            ref readonly var c = ref corners[indexes[i + 2]].Position;
            var bounds = new Box(Vector3.MinNative(Vector3.MinNative(a, b), c), Vector3.MaxNative(Vector3.MaxNative(a, b), c));
            if (bounds.Intersects(zoneInMesh)) found.Add(bounds.Transformed(place));
        }
    }

    static IEnumerable<(MeshRenderer Part, Box Bounds)> BoundsOf(IEnumerable<MeshRenderer> parts) =>
        from part in parts
        where part.Mesh != null
        select (part, part.Mesh!.Bounds.Transformed(part.Transform.LocalToWorld));
}
