namespace Quarnel.Engine;

/// <summary>Controls the opacity, interactivity and hit testing of a subtree.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether the controls in the subtree can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>If true, the buttons in the subtree ignore taps but do not look disabled.</summary>
    public bool IsLocked { get; set; }

    /// <summary>Draws the subtree in shades of gray.</summary>
    public bool IsGray { get; set; }

    /// <summary>If false, touches pass through the subtree.</summary>
    public bool BlocksTouches { get; set; } = true;

    protected override void OnEnable() => ((RectTransform)Transform).Fade = this;

    protected override void OnDisable() => ((RectTransform)Transform).Fade = null;
}

public static class CanvasGroupExtensions
{
    /// <summary>Draws a UI object and its descendants in gray, or in color again. Its buttons stay usable.</summary>
    public static void SetGray(this SceneObject target, bool isGray) => target.GetOrAdd<CanvasGroup>().IsGray = isGray;
}
