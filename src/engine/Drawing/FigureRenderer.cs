using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Renders rigid parts attached to bones: a person, an animal or a machine. Figures are instanced per mesh, so the cost depends
/// on the number of distinct meshes, not of figures: give two guests with the same hair the same <see cref="Mesh"/>. Each vertex
/// follows the bone <see cref="MeshVertex.Bone"/> and uses the tint <see cref="MeshVertex.Slot"/>.
/// </summary>
public sealed class FigureRenderer : Renderer
{
    public const int MaxBones = 24;
    public const int MaxTints = 16;

    readonly Matrix4x4[] bones = [.. Enumerable.Repeat(Matrix4x4.Identity, MaxBones)];
    Mesh[] meshes = [];

    /// <summary>Body, head, hair, clothes and held items. Assign a new array to change it.</summary>
    public Mesh[] Meshes
    {
        get => meshes;
        set
        {
            meshes = value;
            Version++;
        }
    }

    /// <summary>Multiplied with the vertex colors, per slot. May change in any frame.</summary>
    public Color[] Tints { get; } = [.. Enumerable.Repeat(Color.White, MaxTints)];

    /// <summary>
    /// Per bone, the transform from the rest pose to the current pose, in local space. Reading it evaluates the pose, so read it
    /// once per frame.
    /// </summary>
    public Matrix4x4[] Bones
    {
        get
        {
            Poser?.Pose(bones);
            return bones;
        }
    }

    public IPoser? Poser { get; set; }

    /// <summary>The space that the figure needs in any pose: x is half the width and depth, y is the height.</summary>
    public Vector2 Extents { get; set; } = new(0.8f, 2.2f);

    public override Box Bounds
    {
        get
        {
            var (at, scale) = (Transform.Position, Transform.WorldScale);
            var side = new Vector3(Extents.X * scale.X, 0, Extents.X * scale.Z);
            return new(at - side - new Vector3(0, 0.3f, 0), at + side + new Vector3(0, Extents.Y * scale.Y, 0));
        }
    }

    private protected override void AddTo(DrawList list) => list.Figures.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.Figures.Remove(this);
}

/// <summary>Computes the bone matrices of a figure.</summary>
public interface IPoser
{
    void Pose(Matrix4x4[] bones);
}
