using System.Runtime.InteropServices;
using Quarnel.Engine;

namespace Quarnel.Desktop.Venue;

/// <summary>A mesh that moving things wear, on the graphics card: first what is solid, then what is transparent.</summary>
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

    /// <summary>The frame in which something wore it last.</summary>
    public int WornAt { get; set; }

    /// <summary>The rows of the solid things that wear it in this frame.</summary>
    public List<float> Wearers { get; } = [];

    /// <summary>Where its wearers begin among those of all meshes.</summary>
    public int FirstWearer { get; set; }

    public bool HasGlass => solid < buffer.Count;

    /// <summary>Draws the solid part once for each wearer.</summary>
    /// <param name="rows">The buffer with the rows of all wearers.</param>
    public void Draw(uint rows) => buffer.Draw(0, solid, rows, FirstWearer, Wearers.Count);

    /// <summary>Draws the transparent part, or all of it, for one wearer.</summary>
    public void DrawGlass(uint rows, int wearer, bool all)
    {
        var first = all ? 0 : solid;
        buffer.Draw(first, buffer.Count - first, rows, wearer, 1);
    }

    public void Dispose()
    {
        Mesh.Handle = null;
        buffer.Dispose();
    }
}
