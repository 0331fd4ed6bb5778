using Quarnel.Engine;

namespace Quarnel;

/// <summary>A window whose panel slides in from below and leaves upwards. The player must choose one of its buttons.</summary>
public abstract class SlidingWindow : Window
{
    protected const float SlideInSeconds = 0.5f;
    const float SlideOutSeconds = 0.3f, SlideDistance = 1500;

    public RectTransform panel = null!;

    Action? afterExit;

    protected override void OnOpen()
    {
        var rest = panel.LocalPosition;
        panel.LocalPosition = rest with { Y = -SlideDistance };
        panel.MoveLocalY(rest.Y, SlideInSeconds).Ease(Eases.OutExpo);
    }

    protected override void OnDismiss() { }

    protected override void AnimateOut() => panel.MoveLocalY(SlideDistance, SlideOutSeconds).OnComplete(() =>
    {
        Object.Destroy();
        afterExit?.Invoke();
    });

    /// <summary>Closes the window and runs an action once it is gone.</summary>
    protected void CloseThen(Action action)
    {
        if (!IsOpen) return;
        afterExit = action;
        Close();
    }
}
