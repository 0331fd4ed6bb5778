namespace Quarnel.Engine;

/// <summary>The ground or sea that goes on behind everything to the edges of the picture, at the height of its object.</summary>
public sealed class GroundPlane : Component
{
    public Surface Surface { get; set; } = Surface.Sea;

    public Color Color { get; set; } = Color.Parse("0D6E9E");

    protected override void OnEnable() => World.Service<DrawList>().Grounds.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Grounds.Remove(this);
}
