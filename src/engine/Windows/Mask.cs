namespace Quarnel.Engine;

/// <summary>Hides what of its children reaches beyond its rectangle; they cannot be touched there either.</summary>
public sealed class Mask : Component
{
    /// <summary>Of the corners; half the height makes a circle of a square.</summary>
    public float Radius { get; set; }

    protected override void OnEnable() => ((RectTransform)Transform).Mask = this;

    protected override void OnDisable() => ((RectTransform)Transform).Mask = null;
}
