/*
 * Collects transformed copies of meshes in lists and uploads them as few GPU buffers. A fill is
 * Begin, any number of Add calls, then End; Draw issues the resulting buffers. The lists are
 * static, so one batch must reach End before another begins, and fills must not run in parallel.
 * Flush closes a buffer when the next mesh would exceed its vertex limit, reusing buffers of the
 * previous fill in order.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>Merges many meshes in world space so that they are drawn in a few calls.</summary>
sealed class MeshBatch : IDisposable
{
    // Batches are filled one at a time, so they share these scratch lists.
    static readonly List<MeshVertex> mergedVertices = [];
    static readonly List<ushort> triangles = [];

    readonly List<MeshBuffer> buffers = [];
    /// <summary>
    /// Buffers below this index belong to the current fill; the others are left over from the
    /// previous one.
    /// </summary>
    int filled;

    public int TriangleCount { get; private set; }

    public void Begin()
    {
        mergedVertices.Clear();
        triangles.Clear();
        filled = 0;
        TriangleCount = 0;
    }

    /// <summary>Adds some triangles of a renderer's mesh, transformed and tinted.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public void Add(MeshRenderer item, Mesh mesh, int[] indexes)
    {
        if (indexes.Length == 0) return;
        var toWorld = item.Transform.LocalToWorld;
        // Mirroring reverses the winding of triangles, so the last two corners are swapped to
        // restore it: 0, 1, 2 becomes 0, 2, 1.
        var isMirrored = toWorld.GetDeterminant() < 0;
        // Must precede adding indexes, because it may flush and clear the triangle list. With 100
        // vertices already merged, index 2 of this mesh becomes 102.
        var first = AddVertices(mesh.Vertices, toWorld, item.SharedMaterials);
        for (var i = 0; i < indexes.Length; i += 3)
        {
            triangles.Add((ushort)(first + indexes[i]));
            triangles.Add((ushort)(first + indexes[isMirrored ? i + 2 : i + 1]));
            triangles.Add((ushort)(first + indexes[isMirrored ? i + 1 : i + 2]));
        }
    }

    /// <summary>Uploads the added triangles to the GPU.</summary>
    public void End()
    {
        if (triangles.Count > 0) Flush();
        // If the previous fill needed three buffers and this one needs one, the last two are
        // freed; an empty fill frees them all.
        for (var i = filled; i < buffers.Count; i++) buffers[i].Dispose();
        buffers.RemoveRange(filled, buffers.Count - filled);
    }

    public void Draw()
    {
        foreach (var buffer in buffers) buffer.Draw();
    }

    public void Dispose()
    {
        foreach (var buffer in buffers) buffer.Dispose();
        buffers.Clear();
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    int AddVertices(MeshVertex[] vertices, in Matrix4x4 toWorld, ReadOnlySpan<Material> materials)
    {
        if (vertices.Length > MeshBuffer.MaxVertices) throw new ArgumentException("The mesh has too many vertices to be drawn");
        if (mergedVertices.Count + vertices.Length > MeshBuffer.MaxVertices) Flush();
        Matrix4x4.Invert(toWorld, out var inverse);
        // The inverse transpose keeps normals perpendicular to their surface under uneven scaling.
        // Their length may change.
        var normalToWorld = Matrix4x4.Transpose(inverse);
        var first = mergedVertices.Count;
        mergedVertices.AddRange(vertices);
        foreach (ref var vertex in CollectionsMarshal.AsSpan(mergedVertices)[first..])
        {
            vertex.Position = Vector3.Transform(vertex.Position, toWorld);
            vertex.Normal = Vector3.TransformNormal(vertex.Normal, normalToWorld);
            // A vertex whose slot has no material keeps its own color.
            if (vertex.Slot < materials.Length && materials[vertex.Slot].Color is var tint && tint != Color.White)
                vertex.Color = (Color.FromPacked(vertex.Color) * tint).Packed;
        }
        return first;
    }

    void Flush()
    {
        var vertices = CollectionsMarshal.AsSpan(mergedVertices);
        var indexes = CollectionsMarshal.AsSpan(triangles);
        if (filled == buffers.Count)
        {
            buffers.Add(new MeshBuffer(vertices, indexes));
        }
        else if (!buffers[filled].TryReplace(vertices, indexes))
        {
            // A buffer that cannot take the new data is replaced in its slot, so the order of the
            // remaining ones still matches the count.
            buffers[filled].Dispose();
            buffers[filled] = new MeshBuffer(vertices, indexes);
        }
        filled++;
        TriangleCount += indexes.Length / 3;
        mergedVertices.Clear();
        triangles.Clear();
    }
}
