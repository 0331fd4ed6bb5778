namespace Quarnel.Engine;

/// <summary>
/// Builds what figures wear and carry: shapes as in a model, each on a bone, and for each <see cref="TintSlot"/> the colours
/// that a figure may get there:
/// <code>
/// &lt;outfit top="coral sun teal" bottom="navy cream navy"&gt;
///   &lt;turned bone="chest" color="top" profile="…"/&gt;
/// &lt;/outfit&gt;
/// </code>
/// A file that holds one is clothing for a body; made as an object, it is worn by the figure beside it.
/// </summary>
public sealed class OutfitBaker(ShapeBaker shapes) : IBaker
{
    public string Tag => "outfit";

    public object Bake(TemplateNode node)
    {
        var skeleton = node["skeleton"] is { } kind ? Skeleton.Named(kind) : Skeleton.Person;
        node["skeleton"] = null;
        var mesh = shapes.Build(node, skeleton) ?? throw node.Error("an outfit needs shapes");
        var colors = Enum.GetValues<TintSlot>().Select(slot => Take(slot.ToString().ToLowerInvariant())).ToArray();
        return new Outfit(node["name"] ?? mesh.Name, mesh, colors);

        Color[] Take(string slot)
        {
            if (node[slot] is not { } text) return [];
            node[slot] = null;
            var names = text.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            return [.. names.Select(name => shapes.Palette.Apply(name, default).Color)];
        }
    }
}
