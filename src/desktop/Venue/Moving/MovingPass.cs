using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;
using Mesh = Quarnel.Engine.Mesh;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// Draws people, vehicles and everything else that is not static. Collected every frame and instanced per mesh.
/// </summary>
sealed class MovingPass : IDisposable
{
    /// <summary>An unused mesh is freed from the GPU after this many frames.</summary>
    const int MaxUnusedFrames = 2000;

    readonly PoseTexture poses = new();
    readonly List<MovingMesh> known = [];
    readonly List<MovingMesh> used = [];
    readonly List<float> rows = [];
    readonly List<(MovingMesh Mesh, int Row, bool All, float Distance)> glass = [];
    readonly List<MovingSpot> spots = [];
    readonly List<Vector4> covers = [];
    readonly FloatBuffer rowBuffer = new();
    int frame;

    public IReadOnlyList<MovingSpot> Spots => spots;

    /// <summary>The rectangle of each opaque object in the view: its lower left and upper right corner, from −1 to 1.</summary>
    public ReadOnlySpan<Vector4> Covers => CollectionsMarshal.AsSpan(covers);

    /// <summary>Starts a frame and frees meshes that have not been used for a long time.</summary>
    public void Begin()
    {
        frame++;
        if (frame % MaxUnusedFrames != 0) return;
        foreach (var mesh in known)
            if (frame - mesh.LastUsedFrame > MaxUnusedFrames)
                mesh.Dispose();
        known.RemoveAll(mesh => mesh.Mesh.Handle != mesh);
    }

    /// <summary>Collects the objects visible to a camera.</summary>
    public void Gather(DrawList list, StaticScene scene, LampLight lamps, int layers, in ViewFrame view, bool lowDetail)
    {
        foreach (var mesh in used) mesh.Instances.Clear();
        used.Clear();
        rows.Clear();
        glass.Clear();
        spots.Clear();
        covers.Clear();
        poses.Begin();
        var wide = view.Part(Vector2.Zero, new(1.12f)); // shadows fall in from beyond the edges
        foreach (var figure in list.Figures)
            if ((1 << figure.Object.Layer & layers) != 0 && wide.Shows(figure.Bounds))
                Add(figure, lamps, view, lowDetail);
        foreach (var item in scene.Moving)
            if (item.Mesh is { } mesh && (1 << item.Object.Layer & layers) != 0 && wide.Shows(item.Bounds))
                Add(item, mesh, lamps, view, lowDetail);
        poses.End();
        FillInstances();
    }

    /// <summary>Draws all opaque instances, for the camera or for the shadow map.</summary>
    public void Draw(ShaderProgram program)
    {
        program.SetTexture("poses", poses.Texture);
        Rlgl.EnableBackfaceCulling();
        foreach (var mesh in used) mesh.Draw(rowBuffer.Id);
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>Draws transparent geometry: static first, then moving, back to front.</summary>
    public void DrawGlass(ShaderProgram program, List<StaticCell> cells)
    {
        program.SetTexture("poses", poses.Texture);
        foreach (var cell in cells) cell.Glass.Draw();
        foreach (var (mesh, row, all, _) in glass)
        {
            // Depth pre-pass, so that only the outer surface of a fully transparent object is visible.
            if (all)
            {
                Rlgl.ColorMask(false, false, false, false);
                mesh.DrawGlass(rowBuffer.Id, row, all);
                Rlgl.ColorMask(true, true, true, true);
            }
            mesh.DrawGlass(rowBuffer.Id, row, all);
        }
    }

    public void Dispose()
    {
        foreach (var mesh in known) mesh.Dispose();
        poses.Dispose();
        rowBuffer.Dispose();
    }

    void Add(FigureRenderer figure, LampLight lamps, in ViewFrame view, bool lowDetail)
    {
        var toWorld = figure.Transform.LocalToWorld;
        var row = AddPose(figure, lamps.At(toWorld.Translation + Vector3.UnitY), out var isTransparent);
        for (var i = 0; i < figure.Tints.Length; i++) poses.SetTint(row, i, figure.Tints[i]);
        var bones = figure.Bones;
        for (var i = 0; i < bones.Length; i++) poses.SetBone(row, i, bones[i] * toWorld);
        foreach (var mesh in figure.Meshes)
            AddInstance(lowDetail ? mesh.LowDetail ?? mesh : mesh, row, isTransparent, view, toWorld.Translation);
        if (isTransparent) return;
        spots.Add(MovingSpot.Of(figure));
        AddCover(figure.Bounds, view);
    }

    void Add(MeshRenderer item, Mesh mesh, LampLight lamps, in ViewFrame view, bool lowDetail)
    {
        var toWorld = item.Transform.LocalToWorld;
        var row = AddPose(item, lamps.At(item.Bounds.Center), out var isTransparent);
        for (var i = 0; i < item.SharedMaterials.Length; i++) poses.SetTint(row, i, item.SharedMaterials[i].Color);
        poses.SetBone(row, 0, toWorld);
        AddInstance(lowDetail ? mesh.LowDetail ?? mesh : mesh, row, isTransparent, view, item.Bounds.Center);
        if (isTransparent) return;
        if (item.CastsShadow) spots.Add(MovingSpot.Of(item, mesh));
        AddCover(item.Bounds, view);
    }

    void AddCover(in Box bounds, in ViewFrame view)
    {
        var (min, max) = view.Cover(bounds);
        min = Vector2.Max(min, -Vector2.One);
        max = Vector2.Min(max, Vector2.One);
        if (min.X < max.X && min.Y < max.Y) covers.Add(new(min, max.X, max.Y));
    }

    int AddPose(Renderer item, (Vector3, Vector3) lampLight, out bool isTransparent)
    {
        var glow = new Vector4(0, 0, 0, 1);
        isTransparent = false;
        foreach (var material in item.SharedMaterials)
        {
            var emission = material.Emission;
            glow = Vector4.Max(glow, new(emission.R, emission.G, emission.B, 0));
            isTransparent |= material.Color.A < 1;
        }
        return poses.AddRow(glow, lampLight);
    }

    void AddInstance(Mesh mesh, int row, bool isTransparent, in ViewFrame view, Vector3 at)
    {
        if (mesh.Handle is not MovingMesh moving)
        {
            moving = new MovingMesh(mesh);
            known.Add(moving);
        }
        moving.LastUsedFrame = frame;
        if (!isTransparent)
        {
            if (moving.Instances.Count == 0) used.Add(moving);
            moving.Instances.Add(row);
        }
        if (isTransparent || moving.HasGlass)
            glass.Add((moving, row, isTransparent, Vector3.Dot(at - view.Origin, view.Forward)));
    }

    /// <summary>
    /// Fills the instance buffer: opaque instances grouped by mesh, then the transparent ones in drawing order.
    /// </summary>
    void FillInstances()
    {
        foreach (var mesh in used)
        {
            mesh.FirstInstance = rows.Count;
            rows.AddRange(mesh.Instances);
        }
        glass.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (ref var item in CollectionsMarshal.AsSpan(glass))
        {
            rows.Add(item.Row);
            item.Row = rows.Count - 1;
        }
        rowBuffer.Fill(CollectionsMarshal.AsSpan(rows));
    }
}
