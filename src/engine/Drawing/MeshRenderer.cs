using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Shows a mesh at the place of its object. Still ones are drawn together, by the nearest <see cref="DrawGroup"/> above them.</summary>
public sealed class MeshRenderer : Component
{
    Mesh? mesh;
    Material[] materials = [];
    bool ownsMaterials;

    public Mesh? Mesh
    {
        get => mesh;
        set => (mesh, Version) = (value, Version + 1);
    }

    public bool CastsShadow { get; set; } = true;

    /// <summary>The materials by slot, shared with everything that wears them. A slot without one shows the mesh's own colours.</summary>
    public Material[] SharedMaterials
    {
        get => materials;
        set => (materials, ownsMaterials, Version) = (value, false, Version + 1);
    }

    /// <summary>The materials by slot as this thing's own: copied on first use, so that changes touch nothing else.</summary>
    public Material[] Materials
    {
        get
        {
            if (ownsMaterials) return materials;
            materials = [.. materials.Select(material => material.Copy())];
            ownsMaterials = true;
            Version++;
            return materials;
        }
    }

    /// <summary>Rises when mesh or materials are exchanged; changes inside a material show in its own version.</summary>
    public int Version { get; private set; }

    /// <summary>The box around the mesh in the world.</summary>
    public Box Bounds => mesh == null ? new Box(Transform.Position, Transform.Position) : mesh.Bounds.In(Transform.LocalToWorld);

    protected override void OnEnable() => World.Service<DrawList>().Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Remove(this);
}

/// <summary>Marks a part of the scene (a region, as a rule) whose still meshes are drawn in a few batches.</summary>
public sealed class DrawGroup : Component;

/// <summary>Everything that the venue shows in this frame, for whoever draws it.</summary>
public sealed class DrawList
{
    readonly List<MeshRenderer> meshes = [];
    readonly List<Camera> cameras = [];

    /// <summary>In no certain order.</summary>
    public IReadOnlyList<MeshRenderer> Meshes => meshes;

    /// <summary>In the order in which they draw.</summary>
    public IReadOnlyList<Camera> Cameras => cameras;

    /// <summary>Rises when a mesh joins or leaves.</summary>
    public int Version { get; private set; }

    internal void Add(MeshRenderer renderer)
    {
        meshes.Add(renderer);
        Version++;
    }

    internal void Remove(MeshRenderer renderer)
    {
        meshes.Remove(renderer);
        Version++;
    }

    internal void Add(Camera camera)
    {
        cameras.Add(camera);
        Sort();
    }

    internal void Remove(Camera camera) => cameras.Remove(camera);

    internal void Sort() => cameras.Sort(static (a, b) => a.Depth.CompareTo(b.Depth));
}
