using System.Collections.Concurrent;
using System.Text;

namespace Quarnel.Engine;

/// <summary>
/// Merges the shapes in a <c>&lt;model&gt;</c> into one mesh. Objects and components inside it are left unchanged, so a
/// door that opens is a model of its own.
/// <code>
/// &lt;model&gt;
///   &lt;cylinder radius=".3" height=".04" color="brass"/&gt;
///   &lt;tube path="0 0 0  0 1.4 0" radius=".02" color="brass"/&gt;
///   &lt;turned at="0 1.34 0" profile=".22 0  .14 .28  0 .29" color="lamp" glow=".9"/&gt;
/// &lt;/model&gt;
/// </code>
/// Every shape, and a <c>&lt;group&gt;</c> of them, accepts:
/// <list type="bullet">
/// <item><c>at</c>, <c>turn</c> (degrees about y, or about x, y and z) and <c>scale</c>. A shape's origin is at its base;
/// the front of a model faces +z.</item>
/// <item><c>repeat</c> copies, each offset by <c>step</c> and rotated by <c>spin</c> degrees around the group's origin;
/// <c>mirror="x"</c>, <c>"z"</c> or <c>"xz"</c> adds mirrored copies, so one leg becomes four.</item>
/// <item><c>color</c> from the palette (see <see cref="Palette"/>); copies cycle through several colors, and <c>vary="4"</c>
/// makes them up to 4 % lighter or darker.</item>
/// <item><c>surface</c> (see <see cref="Surface"/>), or <c>glow</c> from 0 to 1; the material <c>slot</c> that tints it.</item>
/// <item>On a figure, the <c>bone</c> that carries it (a mirrored copy goes to the other side's), or <c>on</c>, the same with the
/// bone's position as the origin.</item>
/// </list>
/// <see cref="ShapeKinds"/> lists the shapes and their attributes. Shapes inherit the attributes of their groups.
/// </summary>
public sealed class ShapeBaker(string tag = "model") : IBaker
{
    /// <summary>Side count of round parts in the low-detail mesh, relative to the full one.</summary>
    const float LowDetailRoundness = 0.6f;

    readonly ConcurrentDictionary<string, Mesh> cache = [];
    readonly Dictionary<string, TemplateNode> colors = [];

    public string Tag => tag;

    public Palette Palette { get; } = new();

    /// <summary>Registers <c>&lt;color name="teal" value="1F9E9A"/&gt;</c>. With a <c>slot</c>, that material tints it.</summary>
    public bool AddDefinition(TemplateNode node)
    {
        if (node.Tag != "color") return false;
        var name = node["name"] ?? throw node.Error("a color needs a name");
        if (!colors.TryAdd(name, node)) throw node.Duplicate($"colours \"{name}\"", colors[name]);
        Palette.Add(name, node["value"] ?? throw node.Error("a color needs a value"), (byte)node.Read("slot", 0));
        return true;
    }

    public object? Bake(TemplateNode node) => Build(node, null);

    /// <summary>Builds the shapes in an element. Identical shapes share one mesh.</summary>
    public Mesh? Build(TemplateNode node, Skeleton? skeleton)
    {
        var shapes = node.Children.Where(child => ShapeKinds.Knows(child.Tag)).ToList();
        if (shapes.Count == 0) return null;
        node.Children.RemoveAll(shapes.Contains);
        var name = Path.GetFileNameWithoutExtension(node.Location.File) + (node["name"] is { } part ? "/" + part : "");
        return cache.GetOrAdd(skeleton?.Name + Describe(shapes), _ => Pass(1, Pass(LowDetailRoundness, null)));

        Mesh Pass(float roundness, Mesh? lowDetail)
        {
            var mesh = new MeshBuilder(roundness);
            var walk = new ShapeWalker(mesh, Palette, skeleton);
            foreach (var shape in shapes) walk.Add(shape);
            return mesh.ToMesh(name, lowDetail);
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
