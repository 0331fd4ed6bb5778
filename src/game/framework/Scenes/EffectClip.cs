using Quarnel.Engine;

namespace Quarnel;

/// <summary>Clips descendant particle systems to a rectangle, such as the enclosing scroll view.</summary>
public sealed class EffectClip : Component
{
    RectTransform? area;

    /// <param name="rectTrans">The clipping rectangle.</param>
    /// <param name="canvasTf">Not used.</param>
    public void SetInit(RectTransform rectTrans, Transform canvasTf) => area = rectTrans;

    protected override void Start()
    {
        foreach (var system in Object.GetAllBelow<ParticleSystem>(includeInactive: true)) system.ClipTo = area;
    }
}

/// <summary>Applies the main canvas's scale to descendant particle systems. No effect uses it.</summary>
public sealed class SpecialEffectAdaptation : Component
{
    protected override void Start()
    {
        if (World.Scenes.Find("Canvas")?.Transform.WorldScale is not { } scale) return;
        foreach (var system in Object.GetAllBelow<ParticleSystem>(includeInactive: true)) system.Transform.LocalScale *= scale;
    }
}
