namespace Quarnel.Engine;

/// <summary>Base class of the components that cameras draw.</summary>
public abstract class Renderer : Drawable
{
    Material[] materials = [];
    bool ownsMaterials;

    public bool CastsShadow { get; set; } = true;

    /// <summary>
    /// The materials by slot, shared with other renderers. A slot without a material shows the mesh's own colors.
    /// </summary>
    public Material[] SharedMaterials
    {
        get => materials;
        set
        {
            materials = value;
            ownsMaterials = false;
            Version++;
        }
    }

    /// <summary>The materials by slot, copied on first access so that changes affect only this renderer.</summary>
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

    /// <summary>Incremented when the mesh or the materials are replaced. Each material has its own version.</summary>
    public int Version { get; private protected set; }

    /// <summary>In world space.</summary>
    public abstract Box Bounds { get; }
}

/// <summary>
/// Renders a mesh at its object's transform. Static meshes are batched and cached, so they cost almost nothing per frame. A mesh
/// that moves, is emissive or is transparent is drawn individually until it becomes static again.
/// </summary>
public sealed class MeshRenderer : Renderer
{
    Mesh? mesh;

    public Mesh? Mesh
    {
        get => mesh;
        set
        {
            mesh = value;
            Version++;
        }
    }

    public override Box Bounds =>
        mesh == null ? new Box(Transform.Position, Transform.Position) : mesh.Bounds.Transformed(Transform.LocalToWorld);

    private protected override void AddTo(DrawList list) => list.Meshes.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.Meshes.Remove(this);
}
