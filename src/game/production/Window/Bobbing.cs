/*
 * Tweens the anchored height endlessly between the rest position and 12 units above it, starting
 * on enable and undoing the offset on disable.
 */
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Floats its object up and down while it is shown.</summary>
public sealed class Bobbing : Component
{
    const float Height = 12;

    Tween? tween;
    float restY;

    public float Seconds { get; set; } = 0.4f;

    protected override void OnEnable()
    {
        restY = ((RectTransform)Transform).AnchoredPosition.Y;
        tween = Tweens.Number(this, restY, restY + Height, Seconds, SetY).Ease(Eases.InOutSine)
            .Loops(Tween.Forever, backAndForth: true);
    }

    protected override void OnDisable()
    {
        tween?.Stop();
        // Without this, the next OnEnable would take a height in mid-swing as the rest position,
        // and the object would creep upwards.
        SetY(restY);
    }

    void SetY(float y)
    {
        var rect = (RectTransform)Transform;
        rect.AnchoredPosition = rect.AnchoredPosition with { Y = y };
    }
}
