using System.Numerics;

namespace Quarnel.Engine;

/// <summary>A textured quad in the venue.</summary>
/// <param name="Angle">Counterclockwise rotation about its center, in degrees.</param>
public record struct Billboard(Vector3 Position, Vector2 Size, float Angle, Color Color);

/// <summary>A source of billboards, such as smoke, sparks or speech bubbles. Queried every frame.</summary>
public interface IBillboards
{
    /// <summary>The image of all its billboards; null is a soft round spot.</summary>
    Picture? Picture { get; }

    /// <summary>Uses additive blending, as for fire and sparks.</summary>
    bool IsAdditive { get; }

    /// <summary>The layer that cameras match against their mask.</summary>
    int Layer { get; }

    /// <summary>World orientation; null faces the camera.</summary>
    Quaternion? Facing { get; }

    ReadOnlySpan<Billboard> Billboards { get; }
}

/// <summary>Shows a single billboard, facing the camera or lying in its object's plane.</summary>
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

    private protected override void AddTo(DrawList list) => list.Billboards.Add(this);

    private protected override void RemoveFrom(DrawList list) => list.Billboards.Remove(this);
}
