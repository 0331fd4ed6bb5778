namespace Quarnel.Engine;

/// <summary>
/// Instantiates another template as a child. Unlike <c>from</c>, it does not copy that template's meshes into this one's package.
/// </summary>
public sealed class Prefab : Component
{
    public Template? Template { get; set; }

    protected override void Awake()
    {
        // A copy of a live object already has the instance.
        if (Template == null || Transform.ChildCount > 0) return;
        var instance = Template.Create(Transform);
        Object.GetAbove<Accents>()?.Paint(instance);
    }
}
