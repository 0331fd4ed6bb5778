using Quarnel.Engine;

namespace Quarnel;

/// <summary>The flourish on a figure that has risen. Destroys itself when its particles have played once.</summary>
public sealed class UiFlourishAnim : Component, IUpdate
{
    List<ParticleSystem> particles = [];

    public void Update()
    {
        if (!particles.Exists(static system => system.IsActive)) Object.Destroy();
    }

    protected override void Start() => particles = Object.GetAllBelow<ParticleSystem>();
}
