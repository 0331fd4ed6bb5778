using Quarnel.Engine;

namespace Quarnel;

/// <summary>Enlarges its object on screens that are taller than the design height. No window uses it.</summary>
public sealed class ArmatureAdaptation : Component
{
    protected override void Awake() =>
        Transform.LocalScale *= Math.Max(1, World.Service<Canvases>().Size.Y / Canvases.DesignHeight);
}
