/*
 * Sends the button's click to the ad manager as a channel choice, and runs an endless arrow
 * animation that starts from the arrow's laid-out position.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>One of the advertiser's channels, with an arrow that keeps nudging its button.</summary>
public sealed class AdColumnItem : Component
{
    const float ArrowDistance = 28, ArrowSeconds = 0.8f;
    const float PunchStrength = 0.1f, PunchSeconds = 0.3f;

    public Button viewAdBtn = null!;
    public RectTransform arrowsRt = null!;

    protected override void Start()
    {
        viewAdBtn.Clicked = () => AdManager.Instance.AdButtonClick(AdEventId.ChoiseAdPlatformEvent);
        var rest = arrowsRt.AnchoredPosition;
        // One loop lasts 1.6 seconds: 0.8 out, 0.8 back. Join starts the button's punch together
        // with the return move, not after it.
        Tweens.Sequence(this)
            .Append(arrowsRt.MoveAnchored(rest + Vector2.UnitX * ArrowDistance, ArrowSeconds))
            .Append(arrowsRt.MoveAnchored(rest, ArrowSeconds))
            .Join(viewAdBtn.Transform.PunchScale(new Vector3(PunchStrength), PunchSeconds))
            .Loops(Tween.Forever);
    }
}
