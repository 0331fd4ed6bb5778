using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Points at the middle of its object until it is taken away: the object named "Hand" in it taps again and again, and with each
/// tap the one named "Ring" grows and fades.
/// </summary>
public sealed class Finger : Component, IUpdate
{
    const float Round = 0.9f, Reach = 16;

    RectTransform? hand, ring;
    Graphic? glow;
    Vector2 rest;

    /// <summary>From the hand to what it taps.</summary>
    public Vector2 Way { get; set; } = new(-1, 1);

    public void Update()
    {
        var part = (float)(World.Time.RealNow / Round % 1);
        if (hand != null) hand.AnchoredPosition = rest - Vector2.Normalize(Way) * (Reach * (1 - MathF.Sin(part * MathF.PI)));
        // The ring starts when the finger is down, in the middle of a round.
        var grown = (part + 0.5f) % 1;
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
