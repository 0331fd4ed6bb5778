using Quarnel.Engine;

namespace Quarnel;

/// <summary>A note that slides in from the left edge of the screen, and out again when it closes.</summary>
/// <param name="shownX">The panel's local x while it is shown.</param>
/// <param name="hiddenX">The panel's local x before and after.</param>
public abstract class SlidingHint(float shownX, float hiddenX) : Window
{
    const float SlideSeconds = 0.3f;

    public RectTransform rectTf = null!;

    Tween? slide;

    /// <summary>Whether the panel has arrived and reacts to taps.</summary>
    protected bool isOnClick => slide is { IsDone: true } && IsOpen;

    protected override bool PlaysMenuSounds => false;

    protected void SlideIn(Action? onArrival = null)
    {
        rectTf.LocalPosition = rectTf.LocalPosition with { X = hiddenX };
        slide = rectTf.MoveLocalX(shownX, SlideSeconds).OnComplete(() => onArrival?.Invoke());
    }

    protected override void AnimateOut()
    {
        slide?.Stop();
        rectTf.MoveLocalX(hiddenX, SlideSeconds).Ease(Eases.InQuad).OnComplete(Object.Destroy);
    }
}
