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

/// <summary>Hides what of its children reaches beyond its rectangle; they cannot be touched there either.</summary>
public sealed class Mask : Component
{
    /// <summary>Of the corners; half the height makes a circle of a square.</summary>
    public float Radius { get; set; }

    protected override void OnEnable() => ((RectTransform)Transform).Mask = this;

    protected override void OnDisable() => ((RectTransform)Transform).Mask = null;
}
