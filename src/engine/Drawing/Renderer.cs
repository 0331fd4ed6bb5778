namespace Quarnel.Engine;

/// <summary>Something of the venue that cameras see, coloured by materials.</summary>
public abstract class Renderer : Component
{
    Material[] materials = [];
    bool ownsMaterials;

    public bool CastsShadow { get; set; } = true;

    /// <summary>
    /// The materials by slot, shared with everything that wears them. A slot without one shows the mesh's own colours.
    /// </summary>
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

    /// <summary>Rises when shape or materials are exchanged; changes inside a material show in its own version.</summary>
    public int Version { get; private protected set; }

    /// <summary>The box around it in the world.</summary>
    public abstract Box Bounds { get; }

    /// <summary>Whatever the drawing side keeps for this renderer.</summary>
    public object? Handle { get; set; }
}

/// <summary>
/// Shows a mesh at the place of its object. What stands still is drawn in one go with everything around it and costs next to
/// nothing per frame; a thing that moves, glows by its material or is transparent is drawn by itself until it rests again.
/// </summary>
public sealed class MeshRenderer : Renderer
{
    Mesh? mesh;

    public Mesh? Mesh
    {
        get => mesh;
        set => (mesh, Version) = (value, Version + 1);
    }

    public override Box Bounds =>
        mesh == null ? new Box(Transform.Position, Transform.Position) : mesh.Bounds.In(Transform.LocalToWorld);

    protected override void OnEnable() => World.Service<DrawList>().Meshes.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Meshes.Remove(this);
}
