namespace Quarnel.Engine;

/// <summary>Applies a color scheme to all descendants: materials by slot, as in <see cref="Renderer.SharedMaterials"/>.</summary>
public sealed class Accents : Component
{
    public Material[] Materials { get; set; } = [];

    /// <summary>Applies the materials to an object that was added later or lies outside this hierarchy.</summary>
    public void Paint(SceneObject thing)
    {
        foreach (var renderer in thing.GetAllBelow<MeshRenderer>(includeInactive: true)) renderer.SharedMaterials = Materials;
    }

    protected override void Awake() => Paint(Object);
}
