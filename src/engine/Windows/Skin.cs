using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A resizable background for panels, buttons, bars and ribbons, rasterized at the size it is used at. It is a stack of layers,
/// bottom first; the renderer defines the kinds of layer.
/// </summary>
/// <param name="size">The preferred size.</param>
public sealed class Skin(string name, TemplateNode drawing, Vector2 size = default) : Picture(name)
{
    public override Vector2 Size => size;

    public TemplateNode Drawing { get; } = drawing;

    /// <summary>The variant while pressed, or null if it looks the same.</summary>
    public Skin? Pressed { get; init; }

    /// <summary>The variant while disabled, or null if it looks the same.</summary>
    public Skin? Disabled { get; init; }

    /// <summary>How far a button's content moves down while pressed, in canvas units.</summary>
    public float Sink { get; init; }
}
