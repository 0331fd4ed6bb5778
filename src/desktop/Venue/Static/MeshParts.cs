using System.Runtime.CompilerServices;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The indexes of a mesh's triangles, grouped by the shader that draws them. A software renderer runs every branch of a shader
/// for every pixel, so water must not share one with the ground.
/// </summary>
/// <param name="Water">The parts of each kind, in the order of <see cref="WaterPass.Kinds"/>.</param>
sealed record MeshParts(int[] Opaque, int[] Glass, int[][] Water)
{
    static readonly ConditionalWeakTable<Mesh, MeshParts> cache = [];

    /// <summary>Indices of the parts; each kind of water has a part of its own, after these.</summary>
    const int OpaquePart = 0, GlassPart = 1, FirstWaterPart = 2;

    static readonly int[][] noWater = [.. WaterPass.Kinds.Select(_ => Array.Empty<int>())];

    public bool HasWater => Water.Any(part => part.Length > 0);

    public static MeshParts Of(Mesh mesh) => cache.GetValue(mesh, Split);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static MeshParts Split(Mesh mesh)
    {
        var isAllOpaque = true;
        foreach (ref readonly var vertex in mesh.Vertices.AsSpan()) isAllOpaque &= PartOf(vertex) == OpaquePart;
        if (isAllOpaque) return new(mesh.Indexes, [], noWater);

        var parts = new List<int>[FirstWaterPart + WaterPass.Kinds.Length];
        foreach (ref var part in parts.AsSpan()) part = [];
        for (var i = 0; i < mesh.Indexes.Length; i += 3)
            parts[PartOf(mesh.Vertices[mesh.Indexes[i]])].AddRange(mesh.Indexes.AsSpan(i, 3));
        return new([.. parts[OpaquePart]], [.. parts[GlassPart]], [.. parts[FirstWaterPart..].Select(part => part.ToArray())]);
    }

    static int PartOf(in MeshVertex vertex) => vertex.Color >> 24 < byte.MaxValue ? GlassPart : vertex.Surface switch
    {
        Surface.Pool => FirstWaterPart,
        Surface.Sea => FirstWaterPart + 1,
        Surface.Fall => FirstWaterPart + 2,
        _ => OpaquePart,
    };
}
