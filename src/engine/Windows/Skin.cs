using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A face that is drawn for the size that it is used at: panels, buttons, bars, ribbons. It is a pile of layers from the style
/// sheet, drawn from the lowest up; what a layer can be is the business of the drawing side.
/// </summary>
public sealed class Skin(string name, TemplateNode drawing)
{
    public string Name { get; } = name;

    public TemplateNode Drawing { get; } = drawing;

    public object? Handle { get; set; }
}
