namespace Quarnel.Engine;

/// <summary>Clips the drawing and hit testing of its children to its rectangle.</summary>
public sealed class Mask : Component
{
    /// <summary>The corner radius. Half the height turns a square into a circle.</summary>
    public float Radius { get; set; }

    protected override void OnEnable() => ((RectTransform)Transform).Mask = this;

    protected override void OnDisable() => ((RectTransform)Transform).Mask = null;
}
