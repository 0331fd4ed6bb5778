using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>
/// Finds places for small objects on a model, from a height map of its meshes. A spot is flat, solid, visible from the front and
/// clear of the people who use the model. Table tops are preferred, then high tops, then the floor from back to front, because
/// people walk in front. On the model itself its corners come first, which keeps its center free.
/// </summary>
sealed class TrimmingSpots
{
    const float CellSize = 0.1f, MaxUnevenness = 0.07f, MaxFloorHeight = 0.15f, MaxTableHeight = 1.45f, MaxHeight = 2.3f;
    const float MinSpacing = 0.6f, MinUserDistance = 0.55f;

    /// <summary>The rise of the camera's line of sight per cell.</summary>
    const float SightRise = 0.08f;

    /// <summary>In cells: the usable floor beside and in front of the model, and how far a tall part hides a spot.</summary>
    const int FloorMargin = 4, SightRange = 12;

    /// <summary>
    /// In cells: how far around its center a spot is flat. On furniture, the smaller radius is enough across the length of a seat
    /// or a counter; lampshades and the rims of basins are small in both directions.
    /// </summary>
    const int FlatRadius = 2, NarrowRadius = 1;

    /// <summary>
    /// No object is placed on lamps, embers, plants and water, nor on a surface this close above them, such as a grill.
    /// </summary>
    const float MinGapAboveDelicate = 0.15f;

    static readonly Surface[] delicateSurfaces = [Surface.Glow, Surface.Leaves], waterSurfaces = [Surface.Pool];

    readonly HeightMap heights = new(CellSize), delicate = new(CellSize);
    readonly List<Vector2> users = [];
    readonly Matrix4x4 worldToModel;

    TrimmingSpots(SceneObject model)
    {
        Matrix4x4.Invert(model.Transform.LocalToWorld, out worldToModel);
        AddPart(model.Transform, isAnimated: false);
    }

    /// <summary>All spots of a model, best first.</summary>
    public static IReadOnlyList<Spot> Find(SceneObject model) => [.. new TrimmingSpots(model).Candidates()];

    /// <summary>The best spots that are free and not too close to each other.</summary>
    public static IEnumerable<Spot> Choose(IReadOnlyList<Spot> spots, Func<Vector3, bool> isFree)
    {
        var chosen = new List<Spot>();
        foreach (var spot in spots)
        {
            if (chosen.Exists(other => Vector3.Distance(other.Position, spot.Position) < MinSpacing)) continue;
            if (!isFree(spot.Position)) continue;
            chosen.Add(spot);
            yield return spot;
        }
    }

    void AddPart(Transform part, bool isAnimated)
    {
        var toModel = part.LocalToWorld * worldToModel;
        isAnimated |= part.Object.Get<Animator>() != null;
        if (ModelManager.IsAttachPoint(part.Name)) users.Add(new(toModel.Translation.X, toModel.Translation.Z));

        // A moving part counts as too high to carry anything, and water as too high to be a floor.
        if (part.Object.Get<MeshRenderer>()?.Mesh is { } mesh)
        {
            heights.Add(mesh, toModel, minHeight: isAnimated ? MaxHeight + 1 : 0);
            delicate.Add(mesh, toModel, minHeight: 0, delicateSurfaces);
            delicate.Add(mesh, toModel, minHeight: MaxFloorHeight + CellSize, waterSurfaces);
        }
        foreach (var child in part.Children)
            if (child.Object.ActiveSelf)
                AddPart(child, isAnimated);
    }

    IEnumerable<Spot> Candidates()
    {
        if (heights.IsEmpty) return [];
        var (left, right, back, front) = heights.Bounds;
        // The high parts of a bed or a lounger are a canopy or a roof, not a shelf.
        var maxHeight = users.Exists(IsOnModel) ? MaxTableHeight : MaxHeight;
        return
            from x in Enumerable.Range(left - FloorMargin, right - left + 2 * FloorMargin + 1)
            from z in Enumerable.Range(back + 1, front - back + FloorMargin)
            let height = HeightAt(x, z)
            where height <= maxHeight && IsFlat(x, z) && !IsDelicate(x, z) && IsVisible(x, z) && IsClearOfUsers(x, z)
            let spot = new Spot(new(x * CellSize, height, z * CellSize))
            let isOutside = x < left || x > right || z > front
            let distance = Math.Abs(x) + Math.Abs(z)
            orderby spot.IsOnFloor, height > MaxTableHeight, isOutside, spot.IsOnFloor ? z : 0,
                isOutside ? distance : -distance
            select spot;
    }

    float HeightAt(int x, int z) => heights[x, z];

    bool IsFlat(int x, int z) => HeightAt(x, z) <= MaxFloorHeight
        ? IsFlat(x, z, FlatRadius, FlatRadius)
        : IsFlat(x, z, FlatRadius, NarrowRadius) || IsFlat(x, z, NarrowRadius, FlatRadius);

    bool IsFlat(int x, int z, int radiusX, int radiusZ)
    {
        var height = HeightAt(x, z);
        for (var dx = -radiusX; dx <= radiusX; dx++)
            for (var dz = -radiusZ; dz <= radiusZ; dz++)
                if (MathF.Abs(HeightAt(x + dx, z + dz) - height) > MaxUnevenness)
                    return false;
        return true;
    }

    /// <summary>A dance floor glows too, but it can be stood on.</summary>
    bool IsDelicate(int x, int z)
    {
        for (var dx = -NarrowRadius; dx <= NarrowRadius; dx++)
            for (var dz = -NarrowRadius; dz <= NarrowRadius; dz++)
                if (delicate[x + dx, z + dz] > MaxFloorHeight && HeightAt(x, z) - delicate[x + dx, z + dz] < MinGapAboveDelicate)
                    return true;
        return false;
    }

    bool IsVisible(int x, int z)
    {
        for (var distance = 1; distance <= SightRange; distance++)
            if (HeightAt(x, z + distance) > HeightAt(x, z) + MaxUnevenness + distance * SightRise)
                return false;
        return true;
    }

    bool IsOnModel(Vector2 user) =>
        HeightAt((int)MathF.Round(user.X / CellSize), (int)MathF.Round(user.Y / CellSize)) > MaxFloorHeight;

    bool IsClearOfUsers(int x, int z) =>
        users.All(user => Vector2.Distance(user, new Vector2(x, z) * CellSize) >= MinUserDistance);

    /// <param name="Position">In the model's coordinates.</param>
    public readonly record struct Spot(Vector3 Position)
    {
        public bool IsOnFloor => Position.Y <= MaxFloorHeight;
    }
}
