using System.Collections.Concurrent;
using System.Text;

namespace Quarnel.Engine;

/// <summary>
/// Builds the shapes that stand in a <c>&lt;model&gt;</c> into one mesh. Objects and components in it stay what they are, so a
/// door that opens is a model of its own.
/// <code>
/// &lt;model&gt;
///   &lt;cylinder radius=".3" height=".04" color="brass"/&gt;
///   &lt;tube path="0 0 0  0 1.4 0" radius=".02" color="brass"/&gt;
///   &lt;turned at="0 1.34 0" profile=".22 0  .14 .28  0 .29" color="lamp" glow=".9"/&gt;
/// &lt;/model&gt;
/// </code>
/// Every shape, and a <c>&lt;group&gt;</c> of them, can say:
/// <list type="bullet">
/// <item><c>at</c>, <c>turn</c> (degrees about y, or about x, y and z) and <c>scale</c>. Shapes stand on their place; the front
/// of a thing looks along z.</item>
/// <item><c>repeat</c> copies, each moved on by <c>step</c> and turned by <c>spin</c> degrees round the middle of the group;
/// <c>mirror="x"</c>, <c>"z"</c> or <c>"xz"</c> adds the mirrored ones: a leg so becomes four.</item>
/// <item><c>color</c> from the palette (see <see cref="Palette"/>); copies take several colours in turn, and <c>vary="4"</c>
/// makes them up to 4 % lighter or darker.</item>
/// <item><c>surface</c> (see <see cref="Surface"/>), or <c>glow</c> from 0 to 1; the material <c>slot</c> that tints it.</item>
/// <item>On a figure, the <c>bone</c> that carries it (a mirrored copy goes to the other side's), or <c>on</c>, the same with the
/// bone's own place as the middle.</item>
/// </list>
/// The shapes and their own attributes stand at <see cref="ShapeKinds"/>. What a group says holds for all in it.
/// </summary>
public sealed class ShapeBaker(string tag = "model") : IBaker
{
    /// <summary>Sides of round parts in the lighter mesh, compared with the full one.</summary>
    const float LightRoundness = 0.6f;

    readonly ConcurrentDictionary<string, Mesh> made = [];
    readonly Dictionary<string, TemplateNode> colors = [];

    public string Tag => tag;

    public Palette Palette { get; } = new();

    /// <summary>Takes up <c>&lt;color name="teal" value="1F9E9A"/&gt;</c>; a <c>slot</c> lets its material tint it.</summary>
    public bool Learn(TemplateNode node)
    {
        if (node.Tag != "color") return false;
        var name = node["name"] ?? throw node.Error("a colour needs a name");
        if (!colors.TryAdd(name, node)) throw node.Clash($"colours \"{name}\"", colors[name]);
        Palette.Add(name, node["value"] ?? throw node.Error("a colour needs a value"), (byte)node.Read("slot", 0));
        return true;
    }

    public object? Bake(TemplateNode node) => Build(node, null);

    /// <summary>Builds the shapes in an element. The same shapes give the same mesh.</summary>
    public Mesh? Build(TemplateNode node, Skeleton? skeleton)
    {
        var shapes = node.Children.Where(child => ShapeKinds.Knows(child.Tag)).ToList();
        if (shapes.Count == 0) return null;
        node.Children.RemoveAll(shapes.Contains);
        var name = Path.GetFileNameWithoutExtension(node.Place.File) + (node["name"] is { } part ? "/" + part : "");
        return made.GetOrAdd(skeleton?.Name + Describe(shapes), _ => Pass(1, Pass(LightRoundness, null)));

        Mesh Pass(float roundness, Mesh? light)
        {
            var mesh = new MeshBuilder(roundness);
            var walk = new ShapeWalk(mesh, Palette, skeleton);
            foreach (var shape in shapes) walk.Add(shape);
            return mesh.ToMesh(name, light);
        }
    }

    static string Describe(List<TemplateNode> shapes)
    {
        var text = new StringBuilder();
        foreach (var shape in shapes) Add(shape);
        return text.ToString();

        void Add(TemplateNode node)
        {
            text.Append('<').Append(node.Tag);
            foreach (var (name, value) in node.Attributes)
                if (name != "name")
                    text.Append(' ').Append(name).Append('=').Append(value);
            foreach (var child in node.Children) Add(child);
            text.Append('>');
        }
    }
}
