namespace Quarnel.Engine;

/// <summary>
/// Bakes an <see cref="Outfit"/>: shapes as in a model, each bound to a bone, and the possible colours of each
/// <see cref="TintSlot"/>:
/// <code>
/// &lt;outfit top="coral sun teal" bottom="navy cream navy"&gt;
///   &lt;turned bone="chest" color="top" profile="…"/&gt;
/// &lt;/outfit&gt;
/// </code>
/// The file can be loaded as a body's clothes, or instantiated as an object that its sibling figure wears.
/// </summary>
public sealed class OutfitBaker(ShapeBaker shapes) : IBaker
{
    public string Tag => "outfit";

    public object Bake(TemplateNode node)
    {
        var skeleton = node["skeleton"] is { } kind ? Skeleton.Named(kind) : Skeleton.Person;
        node["skeleton"] = null;
        var mesh = shapes.Build(node, skeleton) ?? throw node.Error("an outfit needs shapes");
        var colors = Enum.GetValues<TintSlot>().Select(slot => ReadColors(slot.ToString().ToLowerInvariant())).ToArray();
        return new Outfit(node["name"] ?? mesh.Name, mesh, colors);

        Color[] ReadColors(string slot)
        {
            if (node[slot] is not { } text) return [];
            node[slot] = null;
            var names = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            return [.. names.Select(name => shapes.Palette.Apply(name, default).Color)];
        }
    }
}
