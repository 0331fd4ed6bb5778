namespace Quarnel.Engine;

/// <summary>Controls the opacity, interactivity and hit testing of a subtree.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether the controls in the subtree can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>If false, touches pass through the subtree.</summary>
    public bool BlocksTouches { get; set; } = true;

    protected override void OnEnable() => ((RectTransform)Transform).Fade = this;

    protected override void OnDisable() => ((RectTransform)Transform).Fade = null;
}
