using System.Runtime.CompilerServices;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// The indexes of a mesh's triangles, grouped by the shader that draws them. A software renderer runs every branch of a shader
/// for every pixel, so water must not share one with the ground.
/// </summary>
sealed record MeshParts(int[] Opaque, int[] Pool, int[] Sea, int[] Glass)
{
    static readonly ConditionalWeakTable<Mesh, MeshParts> cache = [];

    enum Kind
    {
        Opaque,
        Pool,
        Sea,
        Glass,
    }

    public bool HasWater => Pool.Length + Sea.Length > 0;

    public static MeshParts Of(Mesh mesh) => cache.GetValue(mesh, Split);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static MeshParts Split(Mesh mesh)
    {
        var isAllOpaque = true;
        foreach (ref readonly var vertex in mesh.Vertices.AsSpan()) isAllOpaque &= KindOf(vertex) == Kind.Opaque;
        if (isAllOpaque) return new(mesh.Indexes, [], [], []);

        List<int>[] parts = [[], [], [], []];
        for (var i = 0; i < mesh.Indexes.Length; i += 3)
            parts[(int)KindOf(mesh.Vertices[mesh.Indexes[i]])].AddRange(mesh.Indexes.AsSpan(i, 3));
        return new(Part(Kind.Opaque), Part(Kind.Pool), Part(Kind.Sea), Part(Kind.Glass));

        int[] Part(Kind kind) => [.. parts[(int)kind]];
    }

    static Kind KindOf(in MeshVertex vertex) => vertex.Color >> 24 < byte.MaxValue ? Kind.Glass : vertex.Surface switch
    {
        Surface.Pool => Kind.Pool,
        Surface.Sea => Kind.Sea,
        _ => Kind.Opaque,
    };
}
