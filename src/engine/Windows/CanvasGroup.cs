namespace Quarnel.Engine;

/// <summary>Fades everything from its object down, and decides whether it can be used and touched.</summary>
public sealed class CanvasGroup : Component
{
    public float Alpha { get; set; } = 1;

    /// <summary>Whether buttons and other controls in here can be used.</summary>
    public bool Interactable { get; set; } = true;

    /// <summary>Off: fingers go through everything in here to what lies behind.</summary>
    public bool BlocksTouches { get; set; } = true;

    protected override void OnEnable() => ((RectTransform)Transform).Fade = this;

    protected override void OnDisable() => ((RectTransform)Transform).Fade = null;
}
