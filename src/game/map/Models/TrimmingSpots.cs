using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Finds places for small objects on a model, from a height map of its meshes. A spot is flat, visible from the front and clear
/// of the people who use the model. Table tops are preferred, then high tops, then the floor beside the model,
/// and last the floor in front of it, where people walk. On the model itself its corners come first, which keeps its center free.
/// </summary>
sealed class TrimmingSpots
{
    const float CellSize = 0.1f, MaxUnevenness = 0.07f, MaxFloorHeight = 0.15f, MaxTableHeight = 1.45f, MaxHeight = 2.3f;
    const float MinSpacing = 0.5f, MinUserDistance = 0.55f;

    /// <summary>The rise of the camera's line of sight per cell.</summary>
    const float SightRise = 0.08f;

    /// <summary>In cells: the usable floor beside and in front of the model, and how far a tall part hides a spot.</summary>
    const int FloorMargin = 4, SightRange = 12;

    readonly Dictionary<(int X, int Z), float> heights = [];
    readonly List<Vector2> users = [];
    readonly Matrix4x4 worldToModel;

    TrimmingSpots(SceneObject model)
    {
        Matrix4x4.Invert(model.Transform.LocalToWorld, out worldToModel);
        AddPart(model.Transform, isAnimated: false);
    }

    /// <summary>The best spots, best first; fewer than <paramref name="count"/> if the model has no room for them.</summary>
    public static IReadOnlyList<Spot> Find(SceneObject model, int count)
    {
        var spots = new List<Spot>();
        foreach (var spot in new TrimmingSpots(model).Candidates())
        {
            if (spots.All(other => Vector3.Distance(other.Position, spot.Position) >= MinSpacing)) spots.Add(spot);
            if (spots.Count == count) break;
        }
        return spots;
    }

    void AddPart(Transform part, bool isAnimated)
    {
        var toModel = part.LocalToWorld * worldToModel;
        isAnimated |= part.Object.Get<Animator>() != null;
        if (ModelManager.IsAttachPoint(part.Name)) users.Add(new(toModel.Translation.X, toModel.Translation.Z));
        if (part.Object.Get<MeshRenderer>()?.Mesh is { } mesh)
        {
            var corners = Array.ConvertAll(mesh.Indexes, index => Vector3.Transform(mesh.Vertices[index].Position, toModel));
            for (var i = 0; i < corners.Length; i += 3) AddTriangle(corners[i], corners[i + 1], corners[i + 2], isAnimated);
        }
        foreach (var child in part.Children)
            if (child.Object.ActiveSelf)
                AddPart(child, isAnimated);
    }

    void AddTriangle(Vector3 a, Vector3 b, Vector3 c, bool isAnimated)
    {
        var steps = (int)(MathF.Max(Vector3.Distance(a, b), Vector3.Distance(a, c)) / (CellSize * 0.7f)) + 1;
        for (var i = 0; i <= steps; i++)
            for (var j = 0; j <= steps - i; j++)
            {
                var point = a + (b - a) * i / steps + (c - a) * j / steps;
                var cell = ((int)MathF.Round(point.X / CellSize), (int)MathF.Round(point.Z / CellSize));
                // A moving part counts as too high to carry anything.
                heights[cell] = MathF.Max(heights.GetValueOrDefault(cell), isAnimated ? MaxHeight + 1 : point.Y);
            }
    }

    IEnumerable<Spot> Candidates()
    {
        if (heights.Count == 0) return [];
        var (left, right) = (heights.Keys.Min(cell => cell.X), heights.Keys.Max(cell => cell.X));
        var (back, front) = (heights.Keys.Min(cell => cell.Z), heights.Keys.Max(cell => cell.Z));
        return
            from x in Enumerable.Range(left - FloorMargin, right - left + 2 * FloorMargin + 1)
            from z in Enumerable.Range(back + 1, front - back + FloorMargin)
            let height = HeightAt(x, z)
            where height <= MaxHeight && IsFlat(x, z) && IsVisible(x, z) && IsClearOfUsers(x, z)
            let spot = new Spot(new(x * CellSize, height, z * CellSize))
            let isOutside = x < left || x > right || z > front
            let distance = Math.Abs(x) + Math.Abs(z)
            orderby spot.IsOnFloor, height > MaxTableHeight, isOutside, z > front, isOutside ? distance : -distance
            select spot;
    }

    float HeightAt(int x, int z) => heights.GetValueOrDefault((x, z));

    bool IsFlat(int x, int z)
    {
        var height = HeightAt(x, z);
        var radius = height <= MaxFloorHeight ? 2 : 1;
        for (var dx = -radius; dx <= radius; dx++)
            for (var dz = -radius; dz <= radius; dz++)
                if (MathF.Abs(HeightAt(x + dx, z + dz) - height) > MaxUnevenness)
                    return false;
        return true;
    }

    bool IsVisible(int x, int z) => Enumerable.Range(1, SightRange)
        .All(distance => HeightAt(x, z + distance) <= HeightAt(x, z) + MaxUnevenness + distance * SightRise);

    bool IsClearOfUsers(int x, int z) =>
        users.All(user => Vector2.Distance(user, new Vector2(x, z) * CellSize) >= MinUserDistance);

    /// <param name="Position">In the model's coordinates.</param>
    public readonly record struct Spot(Vector3 Position)
    {
        public bool IsOnFloor => Position.Y <= MaxFloorHeight;
    }
}
