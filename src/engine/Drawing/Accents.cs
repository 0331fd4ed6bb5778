namespace Quarnel.Engine;

/// <summary>Gives everything below its object the colours of a place: materials by slot, as in <see cref="Renderer.SharedMaterials"/>.</summary>
public sealed class Accents : Component
{
    public Material[] Materials { get; set; } = [];

    /// <summary>Colours a thing that came later or stands elsewhere.</summary>
    public void Paint(SceneObject thing)
    {
        foreach (var renderer in thing.GetAllBelow<MeshRenderer>(includeInactive: true)) renderer.SharedMaterials = Materials;
    }

    protected override void Awake() => Paint(Object);
}
