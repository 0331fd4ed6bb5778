using Quarnel.Engine;

namespace Quarnel;

/// <summary>A window, or a panel inside one, that its close button and backdrop can dismiss.</summary>
public interface IDismissible
{
    void Dismiss();
}

/// <summary>Dismisses the nearest enclosing <see cref="IDismissible"/> when its button or backdrop is tapped.</summary>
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
        if (Enabled) Object.GetAbove<IDismissible>()?.Dismiss();
    }
}
