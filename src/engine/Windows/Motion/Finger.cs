using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Animates a hint finger that points at the center of its object: the descendant "Hand" taps repeatedly, and "Ring" grows and
/// fades with each tap.
/// </summary>
public sealed class Finger : Component, IUpdate
{
    const float CycleSeconds = 0.9f, TapDistance = 16;

    RectTransform? hand, ring;
    Graphic? glow;
    Vector2 rest;

    /// <summary>The direction from the hand to its target.</summary>
    public Vector2 Direction { get; set; } = new(-1, 1);

    public void Update()
    {
        var progress = (float)(World.Time.RealNow / CycleSeconds % 1);
        if (hand != null)
            hand.AnchoredPosition = rest - Vector2.Normalize(Direction) * (TapDistance * (1 - MathF.Sin(progress * MathF.PI)));
        // The ring starts when the finger touches down, halfway through the cycle.
        var grown = (progress + 0.5f) % 1;
        if (ring != null) ring.LocalScale = new(0.4f + 0.8f * Eases.OutQuad(grown));
        if (glow != null) glow.Color = glow.Color.WithAlpha(1 - grown);
    }

    protected override void Awake()
    {
        hand = Transform.FindDeep("Hand") as RectTransform;
        ring = Transform.FindDeep("Ring") as RectTransform;
        glow = ring?.Object.Get<Graphic>();
        rest = hand?.AnchoredPosition ?? default;
    }
}
