using Quarnel.Engine;

namespace Quarnel;

/// <summary>Dismisses the enclosing <see cref="Window"/> when its button or backdrop is tapped.</summary>
public sealed class CloseTrigger : Component, IPointerClick
{
    public void OnPointerClick(Pointer pointer)
    {
        if (Get<Button>() == null) Dismiss();
    }

    protected override void Awake()
    {
        if (Get<Button>() is { } button) button.Clicked += Dismiss;
    }

    void Dismiss()
    {
        if (Enabled) Object.GetAbove<Window>()?.Dismiss();
    }
}
