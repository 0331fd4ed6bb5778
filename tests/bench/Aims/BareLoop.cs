/*
 * Copies what the world's DrawList holds into a few large meshes and draws them with one default
 * material. The constructor runs each mesh through Add, which collects world-space corners in
 * shared lists, and Upload turns those lists into a mesh and empties them. Since positions are
 * fixed at construction, later movement does not show; only the camera is read anew in each Draw.
 */
using System.Numerics;
using Quarnel.Engine;
using Raylib_cs;
using Camera = Quarnel.Engine.Camera;
using Mesh = Quarnel.Engine.Mesh;

namespace Quarnel.Bench;

/// <summary>
/// The baseline: draws every triangle of the venue in as few meshes as the library allows, with its default shader.
/// </summary>
sealed unsafe class BareLoop : IDisposable
{
    /// <summary>
    /// Indexes are 16 bits wide, so a mesh cannot address more corners than this.
    /// </summary>
    const int MaxVertices = 65535;

    readonly List<Raylib_cs.Mesh> meshes = [];
    readonly List<Vector3> points = [];
    readonly List<uint> colors = [];
    readonly List<ushort> indexes = [];
    readonly Raylib_cs.Material material = Raylib.LoadMaterialDefault();
    readonly Camera camera;

    public BareLoop(World world)
    {
        var list = world.Service<DrawList>();
        camera = list.Cameras[0];
        foreach (var item in list.Meshes)
            if (item.Mesh is { } mesh)
                Add(mesh.LowDetail ?? mesh, [item.Transform.LocalToWorld]);
        foreach (var figure in list.Figures)
        {
            // With row vectors the left matrix applies first: the bone's, then the figure's place
            // in the world.
            Matrix4x4[] bones = [.. figure.Bones.Select(bone => bone * figure.Transform.LocalToWorld)];
            foreach (var mesh in figure.Meshes) Add(mesh.LowDetail ?? mesh, bones);
        }
        // Add uploads only when the lists would overflow, so the remainder is still waiting here.
        Upload();
    }

    public int TriangleCount { get; private set; }

    public void Draw()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.SkyBlue);
        Rlgl.EnableDepthTest();
        Rlgl.DisableBackfaceCulling();
        // System.Numerics and the library lay matrices out the opposite way, hence the
        // transposing.
        Rlgl.SetMatrixModelView(Matrix4x4.Transpose(camera.View));
        Rlgl.SetMatrixProjection(Matrix4x4.Transpose(camera.Projection));
        foreach (var mesh in meshes) Raylib.DrawMesh(mesh, material, Matrix4x4.Identity);
        Rlgl.DisableDepthTest();
        Raylib.EndDrawing();
    }

    public void Dispose()
    {
        foreach (var mesh in meshes) Raylib.UnloadMesh(mesh);
    }

    void Add(Mesh mesh, Matrix4x4[] bones)
    {
        // Flushes before adding, so no source mesh is split: with 60000 corners waiting, one of
        // 6000 starts a new batch.
        if (points.Count + mesh.Vertices.Length > MaxVertices) Upload();
        var first = points.Count;
        foreach (ref readonly var corner in mesh.Vertices.AsSpan())
        {
            // Meshes without a figure come with a single matrix, and the clamp gives it to their
            // corners whatever bone they name.
            points.Add(Vector3.Transform(corner.Position, bones[Math.Min(corner.Bone, bones.Length - 1)]));
            colors.Add(corner.Color);
        }
        // Indexes count from the start of their own mesh: after 1000 earlier corners, index 2
        // becomes 1002.
        foreach (var index in mesh.Indexes) indexes.Add((ushort)(first + index));
    }

    void Upload()
    {
        var mesh = new Raylib_cs.Mesh { VertexCount = points.Count, TriangleCount = indexes.Count / 3 };
        mesh.Vertices = Copy<Vector3, float>(points);
        mesh.Colors = Copy<uint, byte>(colors);
        mesh.Indices = Copy<ushort, ushort>(indexes);
        Raylib.UploadMesh(ref mesh, false);
        meshes.Add(mesh);
        TriangleCount += mesh.TriangleCount;
        points.Clear();
        colors.Clear();
        indexes.Clear();
    }

    /// <summary>The library frees these arrays, so it must also allocate them.</summary>
    static TPart* Copy<TItem, TPart>(List<TItem> items) where TItem : unmanaged where TPart : unmanaged
    {
        // The size is in bytes of the source items; the result is then read as their parts, such
        // as three floats for each Vector3.
        var memory = Raylib.MemAlloc((uint)(items.Count * sizeof(TItem)));
        System.Runtime.InteropServices.CollectionsMarshal.AsSpan(items).CopyTo(new Span<TItem>(memory, items.Count));
        return (TPart*)memory;
    }
}
