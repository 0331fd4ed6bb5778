/*
 * Merges the chosen triangles of many meshes into as few vertex buffers as their corner limit
 * allows. A round is Begin, any number of Add calls, then End; Draw repeats the result until the
 * next round. Add gathers world-space corners and indexes in lists shared by all piles, so rounds
 * of two piles must not overlap. Flush moves the lists into the next buffer, reusing those of the
 * last round.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>Triangles of many meshes, put together in the world and drawn in a few calls.</summary>
sealed class MeshPile : IDisposable
{
    // One pile is filled after the other, so all of them can use the same room.
    static readonly List<MeshVertex> corners = [];
    static readonly List<ushort> triangles = [];

    readonly List<MeshBuffer> buffers = [];
    /// <summary>
    /// Counts the buffers written in this round; those from this index on still hold the last
    /// round's triangles until End drops them.
    /// </summary>
    int filled;

    /// <summary>Says whether a triangle of that kind belongs to a pile.</summary>
    public delegate bool Chooser(Surface surface, bool isOpaque, bool castsShadow);

    public int TriangleCount { get; private set; }

    public void Begin()
    {
        corners.Clear();
        triangles.Clear();
        (filled, TriangleCount) = (0, 0);
    }

    /// <summary>Adds those triangles of a thing that belong here, as its object places and colours them.</summary>
    public void Add(MeshRenderer thing, Mesh mesh, Chooser belongs)
    {
        // Stays -1 until a triangle belongs, so a mesh with none adds no corners. As only
        // AddCorners can flush, and it runs before the first index is added, a mesh never
        // straddles two buffers.
        var first = -1;
        var (place, casts) = (thing.Transform.LocalToWorld, thing.CastsShadow);
        var isMirrored = place.GetDeterminant() < 0;
        var (vertices, indexes) = (mesh.Vertices, mesh.Indexes);
        for (var i = 0; i < indexes.Length; i += 3)
        {
            ref readonly var corner = ref vertices[indexes[i]];
            // The first corner speaks for the whole triangle, and its colour is read before any
            // material tint.
            if (!belongs(corner.Surface, corner.Color >> 24 == 255, casts)) continue;
            if (first < 0) first = AddCorners(vertices, place, thing.SharedMaterials);
            triangles.Add((ushort)(first + indexes[i]));
            // Mirroring reverses the winding, so corners 0, 1, 2 are stored as 0, 2, 1 to keep the
            // front face in front.
            triangles.Add((ushort)(first + indexes[isMirrored ? i + 2 : i + 1]));
            triangles.Add((ushort)(first + indexes[isMirrored ? i + 1 : i + 2]));
        }
    }

    /// <summary>Brings what was added to the graphics card.</summary>
    public void End()
    {
        if (triangles.Count > 0) Flush();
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

    int AddCorners(MeshVertex[] vertices, in Matrix4x4 place, ReadOnlySpan<Material> materials)
    {
        if (vertices.Length > MeshBuffer.MostCorners) throw new ArgumentException("The mesh has too many corners to be drawn");
        if (corners.Count + vertices.Length > MeshBuffer.MostCorners) Flush();
        Matrix4x4.Invert(place, out var inverse);
        // The inverse transpose keeps normals upright under uneven scaling: with X doubled, the
        // edge (1, -1, 0) becomes (2, -1, 0) and its normal (1, 1, 0) becomes (0.5, 1, 0), still
        // at right angles.
        var turn = Matrix4x4.Transpose(inverse);
        var first = corners.Count;
        corners.AddRange(vertices);
        // The span is taken after AddRange, which may move the list to a new array, and starts at
        // first because earlier corners are already placed and tinted.
        foreach (ref var corner in CollectionsMarshal.AsSpan(corners)[first..])
        {
            corner.Position = Vector3.Transform(corner.Position, place);
            corner.Normal = Vector3.TransformNormal(corner.Normal, turn);
            if (corner.Slot < materials.Length && materials[corner.Slot].Color is var tint && tint != Color.White)
                corner.Color = (Color.FromPacked(corner.Color) * tint).Packed;
        }
        return first;
    }

    void Flush()
    {
        var vertices = CollectionsMarshal.AsSpan(corners);
        var indexes = CollectionsMarshal.AsSpan(triangles);
        if (filled == buffers.Count)
        {
            buffers.Add(new MeshBuffer(vertices, indexes));
        }
        else if (!buffers[filled].TryReplace(vertices, indexes))
        {
            buffers[filled].Dispose();
            buffers[filled] = new MeshBuffer(vertices, indexes);
        }
        filled++;
        TriangleCount += indexes.Length / 3;
        corners.Clear();
        triangles.Clear();
    }
}
