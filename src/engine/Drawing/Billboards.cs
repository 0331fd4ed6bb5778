using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A flat picture in the venue.</summary>
/// <param name="Turn">Degrees about its own middle, against the clock.</param>
public record struct Billboard(Vector3 Position, Vector2 Size, float Turn, Color Color);

/// <summary>Gives the venue flat pictures to draw: smoke, sparks, bubbles over heads. Asked anew in every frame.</summary>
public interface IBillboards
{
    /// <summary>What all of them show; none is a soft round spot.</summary>
    Picture? Picture { get; }

    /// <summary>Adds its light to what is behind it, like fire and sparks, and hides nothing.</summary>
    bool IsAdditive { get; }

    /// <summary>The layer by which cameras choose.</summary>
    int Layer { get; }

    /// <summary>How they stand in the world; none turns them to the viewer.</summary>
    Quaternion? Facing { get; }

    ReadOnlySpan<Billboard> Billboards { get; }
}

/// <summary>Shows one picture in the venue, towards the viewer or flat in its object's plane.</summary>
public sealed class PictureRenderer : Renderer, IBillboards
{
    readonly Billboard[] billboard = new Billboard[1];

    public Picture? Picture { get; set; }

    /// <summary>Width and height in units.</summary>
    public Vector2 Size { get; set; } = Vector2.One;

    public Color Color { get; set; } = Color.White;

    public bool FacesViewer { get; set; } = true;

    public bool IsAdditive { get; set; }

    public int Layer => Object.Layer;

    public Quaternion? Facing => FacesViewer ? null : Transform.Rotation;

    public ReadOnlySpan<Billboard> Billboards
    {
        get
        {
            var scale = Transform.WorldScale;
            var color = SharedMaterials is [var material, ..] ? Color * material.Color : Color;
            billboard[0] = new(Transform.Position, Size * new Vector2(scale.X, scale.Y), 0, color);
            return billboard;
        }
    }

    public override Box Bounds
    {
        get
        {
            var reach = new Vector3(Size.Length() / 2) * Transform.WorldScale;
            return new(Transform.Position - reach, Transform.Position + reach);
        }
    }

    protected override void OnEnable() => World.Service<DrawList>().Billboards.Add(this);

    protected override void OnDisable() => World.Service<DrawList>().Billboards.Remove(this);
}
