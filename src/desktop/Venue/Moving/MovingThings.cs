using System.Numerics;
using System.Runtime.InteropServices;
using Quarnel.Engine;
using Raylib_cs;
using Mesh = Quarnel.Engine.Mesh;

namespace Quarnel.Desktop.Venue;

/// <summary>
/// People, vehicles and everything else that does not rest: gathered in every frame and drawn mesh by mesh, all wearers at
/// once.
/// </summary>
sealed class MovingThings : IDisposable
{
    /// <summary>Frames after which a mesh that nothing wears leaves the graphics card.</summary>
    const int Patience = 2000;

    readonly PoseSheet poses = new();
    readonly List<MovingMesh> known = [];
    readonly List<MovingMesh> worn = [];
    readonly List<float> rows = [];
    readonly List<(MovingMesh Mesh, int Row, bool All, float Distance)> glass = [];
    readonly List<MovingSpot> spots = [];
    readonly FloatBuffer rowBuffer = new();
    int frame;

    /// <summary>Where things are that shade what they stand on.</summary>
    public IReadOnlyList<MovingSpot> Spots => spots;

    /// <summary>Begins a frame and lets go of meshes that have long been out of use.</summary>
    public void Begin()
    {
        frame++;
        if (frame % Patience != 0) return;
        foreach (var mesh in known)
            if (frame - mesh.WornAt > Patience)
                mesh.Dispose();
        known.RemoveAll(mesh => mesh.Mesh.Handle != mesh);
    }

    /// <summary>Gathers what a camera sees.</summary>
    public void Gather(DrawList list, StillScene scene, LampLight lamps, int layers, in ViewFrame view, bool light)
    {
        foreach (var mesh in worn) mesh.Wearers.Clear();
        worn.Clear();
        rows.Clear();
        glass.Clear();
        spots.Clear();
        poses.Begin();
        var wide = view.Part(Vector2.Zero, new(1.12f)); // shadows fall in from beyond the edges
        foreach (var figure in list.Figures)
            if ((1 << figure.Object.Layer & layers) != 0 && wide.Shows(figure.Bounds))
                Add(figure, lamps, view, light);
        foreach (var thing in scene.Moving)
            if (thing.Mesh is { } mesh && (1 << thing.Object.Layer & layers) != 0 && wide.Shows(thing.Bounds))
                Add(thing, mesh, lamps, view, light);
        poses.End();
        SortWearers();
    }

    /// <summary>Draws everything solid, from the view or from the sun.</summary>
    public void Draw(ShaderProgram program)
    {
        program.SetTexture("poses", poses.Texture);
        Rlgl.EnableBackfaceCulling();
        foreach (var mesh in worn) mesh.Draw(rowBuffer.Id);
        Rlgl.DisableBackfaceCulling();
    }

    /// <summary>Draws what can be seen through: what rests, then what moves, the farthest first.</summary>
    public void DrawGlass(ShaderProgram program, List<StillCell> cells)
    {
        program.SetTexture("poses", poses.Texture);
        foreach (var cell in cells) cell.Glass.Draw();
        foreach (var (mesh, row, all, _) in glass)
        {
            // Of a thing that is transparent as a whole only the outside shows.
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

    void Add(FigureRenderer figure, LampLight lamps, in ViewFrame view, bool light)
    {
        var place = figure.Transform.LocalToWorld;
        var row = Take(figure, lamps.At(place.Translation + Vector3.UnitY), out var isClear);
        for (var i = 0; i < figure.Tints.Length; i++) poses.SetTint(row, i, figure.Tints[i]);
        var bones = figure.Bones;
        for (var i = 0; i < bones.Length; i++) poses.SetBone(row, i, bones[i] * place);
        foreach (var mesh in figure.Meshes) Wear(light ? mesh.Light ?? mesh : mesh, row, isClear, view, place.Translation);
        if (!isClear) spots.Add(MovingSpot.Of(figure));
    }

    void Add(MeshRenderer thing, Mesh mesh, LampLight lamps, in ViewFrame view, bool light)
    {
        var place = thing.Transform.LocalToWorld;
        var row = Take(thing, lamps.At(thing.Bounds.Centre), out var isClear);
        for (var i = 0; i < thing.SharedMaterials.Length; i++) poses.SetTint(row, i, thing.SharedMaterials[i].Color);
        poses.SetBone(row, 0, place);
        Wear(light ? mesh.Light ?? mesh : mesh, row, isClear, view, thing.Bounds.Centre);
        if (!isClear && thing.CastsShadow) spots.Add(MovingSpot.Of(thing, mesh));
    }

    int Take(Renderer thing, (Vector3, Vector3) lampLight, out bool isClear)
    {
        var glow = new Vector4(0, 0, 0, 1);
        isClear = false;
        foreach (var material in thing.SharedMaterials)
        {
            var emission = material.Emission;
            glow = Vector4.Max(glow, new(emission.R, emission.G, emission.B, 0));
            isClear |= material.Color.A < 1;
        }
        return poses.Take(glow, lampLight);
    }

    void Wear(Mesh mesh, int row, bool isClear, in ViewFrame view, Vector3 at)
    {
        if (mesh.Handle is not MovingMesh moving) known.Add(moving = new MovingMesh(mesh));
        moving.WornAt = frame;
        if (!isClear)
        {
            if (moving.Wearers.Count == 0) worn.Add(moving);
            moving.Wearers.Add(row);
        }
        if (isClear || moving.HasGlass) glass.Add((moving, row, isClear, Vector3.Dot(at - view.Eye, view.Forward)));
    }

    /// <summary>Lists the rows of all wearers mesh by mesh, and then those of transparent things one by one.</summary>
    void SortWearers()
    {
        foreach (var mesh in worn)
        {
            mesh.FirstWearer = rows.Count;
            rows.AddRange(mesh.Wearers);
        }
        glass.Sort(static (a, b) => b.Distance.CompareTo(a.Distance));
        foreach (ref var thing in CollectionsMarshal.AsSpan(glass))
        {
            rows.Add(thing.Row);
            thing.Row = rows.Count - 1;
        }
        rowBuffer.Fill(CollectionsMarshal.AsSpan(rows));
    }
}
