using Quarnel.Engine;

namespace Quarnel;

/// <summary>Enlarges its object on screens that are taller than the design height.</summary>
public sealed class ArmatureAdaptation : Component
{
    const float DesignHeight = 1920;

    protected override void Awake() => Transform.LocalScale *= Math.Max(1, World.Service<Canvases>().Size.Y / DesignHeight);
}
