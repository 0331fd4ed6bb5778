namespace Quarnel.Engine;

/// <summary>Base class of buttons, toggles, sliders and text fields.</summary>
public abstract class Control : Component
{
    /// <summary>The control's own switch; see also <see cref="IsUsable"/>.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>
    /// Whether the control is enabled and interactable, and every <see cref="CanvasGroup"/> above it is interactable.
    /// </summary>
    public bool IsUsable
    {
        get
        {
            if (!Interactable || !IsActiveAndEnabled) return false;
            for (var at = Transform; at != null; at = at.Parent)
                if (at is RectTransform { Fade.Interactable: false })
                    return false;
            return true;
        }
    }

    /// <summary>Whether a <see cref="CanvasGroup"/> above is locked.</summary>
    private protected bool IsLocked
    {
        get
        {
            for (var at = Transform; at != null; at = at.Parent)
                if (at is RectTransform { Fade.IsLocked: true })
                    return true;
            return false;
        }
    }

    public RectTransform Rect => (RectTransform)Transform;
}
