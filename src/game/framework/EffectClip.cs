using Quarnel.Engine;

namespace Quarnel;

/// <summary>Keeps the particles below it inside a rectangle, such as the scroll view that they stand in.</summary>
public sealed class EffectClip : Component
{
    RectTransform? area;

    /// <summary>Says where the particles may be seen.</summary>
    /// <param name="canvasTf">The canvas of the rectangle; clipping goes by the rectangle alone.</param>
    public void SetInit(RectTransform rectTrans, Transform canvasTf) => area = rectTrans;

    protected override void Start()
    {
        foreach (var system in Object.GetAllBelow<ParticleSystem>(includeInactive: true)) system.ClipTo = area;
    }
}

/// <summary>Gives the particle systems below it the scale of the main canvas.</summary>
public sealed class SpecialEffectAdaptation : Component
{
    protected override void Start()
    {
        if (World.Scenes.Find("Canvas")?.Transform.WorldScale is not { } scale) return;
        foreach (var system in Object.GetAllBelow<ParticleSystem>(includeInactive: true)) system.Transform.LocalScale *= scale;
    }
}
