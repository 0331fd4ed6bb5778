using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A face that is drawn for the size that it is used at: panels, buttons, bars, ribbons. It is a pile of layers from the style
/// sheet, drawn from the lowest up; what a layer can be is the business of the drawing side.
/// </summary>
/// <param name="size">The size that the face has where nothing else decides it.</param>
public sealed class Skin(string name, TemplateNode drawing, Vector2 size = default) : Picture(name)
{
    public override Vector2 Size => size;

    public TemplateNode Drawing { get; } = drawing;

    /// <summary>The face while a finger holds it down; null when it looks the same.</summary>
    public Skin? Pressed { get; init; }

    /// <summary>The face of what cannot be used; null when it looks the same.</summary>
    public Skin? Disabled { get; init; }

    /// <summary>How far the words on a face sink while it is pressed, in canvas units.</summary>
    public float Sink { get; init; }
}
