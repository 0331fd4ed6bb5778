using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Shows a body made of rigid parts on bones: a person, an animal, a machine. All figures are drawn together, mesh by mesh, so
/// what counts is how many different meshes there are and not how many figures wear them: give two guests with the same hair the
/// same <see cref="Mesh"/>. Every corner of a mesh goes with the bone <see cref="MeshVertex.Bone"/> and wears the tint
/// <see cref="MeshVertex.Slot"/>.
/// </summary>
public sealed class FigureRenderer : Renderer
{
    public const int MostBones = 24;
    public const int MostTints = 16;

    readonly Matrix4x4[] bones = [.. Enumerable.Repeat(Matrix4x4.Identity, MostBones)];
    Mesh[] meshes = [];

    /// <summary>Body, head, hair, clothes, what the hands hold. Set a new array to change it.</summary>
    public Mesh[] Meshes
    {
        get => meshes;
        set => (meshes, Version) = (value, Version + 1);
    }

    /// <summary>What the own colours of the corners are multiplied by, slot by slot. May change in any frame.</summary>
    public Color[] Tints { get; } = [.. Enumerable.Repeat(Color.White, MostTints)];

    /// <summary>
    /// Takes each bone's corners from where the mesh has them to where they are now, both seen from this object. Ask once a
    /// frame: the figure is only brought into its pose when somebody looks.
    /// </summary>
    public Matrix4x4[] Bones
    {
        get
        {
            Poser?.Pose(bones);
            return bones;
        }
    }

    /// <summary>What moves the bones.</summary>
    public IPoser? Poser { get; set; }

    /// <summary>Half the width and depth, and the height, of the space that the figure needs in any pose.</summary>
    public Vector2 Reach { get; set; } = new(0.8f, 2.2f);

    public override Box Bounds
    {
        get
        {
            var (at, scale) = (Transform.Position, Transform.WorldScale);
            var side = new Vector3(Reach.X * scale.X, 0, Reach.X * scale.Z);
            return new(at - side - new Vector3(0, 0.3f, 0), at + side + new Vector3(0, Reach.Y * scale.Y, 0));
        }
    }

    protected override void OnEnable() => World.Service<DrawList>().Figures.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Figures.Remove(this);
}

/// <summary>Brings the bones of a figure up to date.</summary>
public interface IPoser
{
    void Pose(Matrix4x4[] bones);
}
