using System.Runtime.InteropServices;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>The GPU copy of a mesh that is drawn instanced. Opaque triangles come first, then transparent ones.</summary>
sealed class MovingMesh : IDisposable
{
    readonly MeshBuffer buffer;
    readonly int solid;

    public MovingMesh(Mesh mesh)
    {
        Mesh = mesh;
        mesh.Handle = this;
        var order = new List<ushort>(mesh.Indexes.Length);
        Add(isOpaque: true);
        solid = order.Count;
        Add(isOpaque: false);
        buffer = new MeshBuffer(mesh.Vertices, CollectionsMarshal.AsSpan(order));

        void Add(bool isOpaque)
        {
            for (var i = 0; i < mesh.Indexes.Length; i += 3)
                if (mesh.Vertices[mesh.Indexes[i]].Color >> 24 == 255 == isOpaque)
                    order.AddRange([(ushort)mesh.Indexes[i], (ushort)mesh.Indexes[i + 1], (ushort)mesh.Indexes[i + 2]]);
        }
    }

    public Mesh Mesh { get; }

    public int LastUsedFrame { get; set; }

    /// <summary>Pose rows of this frame's opaque instances.</summary>
    public List<float> Instances { get; } = [];

    /// <summary>Offset of this mesh's instances in the shared instance buffer.</summary>
    public int FirstInstance { get; set; }

    public bool HasGlass => solid < buffer.Count;

    /// <summary>Draws the opaque part once per instance.</summary>
    /// <param name="rows">The shared instance buffer.</param>
    public void Draw(uint rows) => buffer.Draw(0, solid, rows, FirstInstance, Instances.Count);

    /// <summary>Draws the transparent part, or the whole mesh, for one instance.</summary>
    public void DrawGlass(uint rows, int instance, bool all)
    {
        var first = all ? 0 : solid;
        buffer.Draw(first, buffer.Count - first, rows, instance, 1);
    }

    public void Dispose()
    {
        Mesh.Handle = null;
        buffer.Dispose();
    }
}
