using System.Collections.Concurrent;
using System.Numerics;
using System.Text;

namespace Quarnel.Engine;

/// <summary>
/// Builds the shapes that stand in a <c>&lt;model&gt;</c> into one mesh. Objects and components in it stay what they are, so a door
/// that opens is a model of its own.
/// <code>
/// &lt;model&gt;
///   &lt;cylinder radius=".3" height=".04" color="brass"/&gt;
///   &lt;tube path="0 0 0  0 1.4 0" radius=".02" color="brass"/&gt;
///   &lt;turned at="0 1.34 0" profile=".22 0  .14 .28  0 .29" color="lamp" glow=".9"/&gt;
/// &lt;/model&gt;
/// </code>
/// Every shape, and a <c>&lt;group&gt;</c> of them, can say:
/// <list type="bullet">
/// <item><c>at</c>, <c>turn</c> (degrees about y, or about x, y and z) and <c>scale</c>. Shapes stand on their place; the front of a thing looks along z.</item>
/// <item><c>repeat</c> copies, each moved on by <c>step</c> and turned by <c>spin</c> degrees round the middle of the group;
/// <c>mirror="x"</c>, <c>"z"</c> or <c>"xz"</c> adds the mirrored ones: a leg so becomes four.</item>
/// <item><c>color</c> from the palette (see <see cref="Palette"/>); copies take several colours in turn, and <c>vary="4"</c> makes
/// them up to 4 % lighter or darker.</item>
/// <item><c>surface</c> (see <see cref="Surface"/>), or <c>glow</c> from 0 to 1; <c>slot</c> of the material that tints it.</item>
/// <item>On a figure, the <c>bone</c> that carries it (a mirrored copy goes to the other side's), or <c>on</c>, the same with the bone's
/// own place as the middle.</item>
/// </list>
/// The shapes and their own attributes stand at <see cref="ShapeKinds"/>. What a group says holds for all in it.
/// </summary>
public sealed class ShapeBaker(string tag = "model") : IBaker
{
    /// <summary>Sides of round parts in the lighter mesh, compared with the full one.</summary>
    const float LightRoundness = 0.6f;

    readonly ConcurrentDictionary<string, Mesh> made = [];

    public string Tag => tag;

    public Palette Palette { get; } = new();

    /// <summary>Takes up <c>&lt;color name="teal" value="1F9E9A"/&gt;</c>, with the <c>slot</c> of a material if that is to tint it.</summary>
    public bool Learn(TemplateNode node)
    {
        if (node.Tag != "color") return false;
        Palette.Add(
            node["name"] ?? throw node.Error("a colour needs a name"),
            node["value"] ?? throw node.Error("a colour needs a value"),
            byte.Parse(node["slot"] ?? "0"));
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
            var run = new Run(new MeshBuilder(roundness), Palette, skeleton);
            foreach (var shape in shapes) run.Add(shape, new Look());
            return run.Mesh.ToMesh(name, light);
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

    /// <summary>What groups hand down to the shapes in them.</summary>
    sealed record Look
    {
        public string[] Colors { get; init; } = ["FFFFFF"];
        public float Vary { get; init; }
        public Surface Surface { get; init; }
        public byte Value { get; init; }
        public byte Slot { get; init; }
        public int Bone { get; init; }
        public int Copy { get; init; }

        public Look With(ShapeNode shape)
        {
            var look = this with
            {
                Vary = shape.Number("vary", Vary),
                Slot = (byte)shape.Count("slot", Slot),
            };
            if (shape.Text("color") is { } colors) look = look with { Colors = colors.Split(' ', StringSplitOptions.RemoveEmptyEntries) };
            if (shape.Text("surface") is { } surface)
                look = look with { Surface = Enum.TryParse<Surface>(surface, true, out var named) ? named : throw shape.Error($"there is no surface \"{surface}\"") };
            if (shape.Has("glow")) look = look with { Surface = Surface.Glow, Value = (byte)(shape.Number("glow", 0) * 255) };
            return look;
        }
    }

    /// <summary>One pass over the shapes of a model.</summary>
    sealed class Run(MeshBuilder mesh, Palette palette, Skeleton? skeleton)
    {
        int shapes;

        public MeshBuilder Mesh => mesh;

        public void Add(TemplateNode node, Look outer)
        {
            var shape = new ShapeNode(node, palette);
            var outside = mesh.Place;
            var look = OnBone(shape, outer.With(shape));
            var around = mesh.Place;
            var copies = Copies(shape);
            foreach (var (place, copy) in copies)
            {
                mesh.Place = place * around;
                var own = copy < 0 ? look : look with { Copy = copy };
                if (shape.Tag == "group")
                {
                    foreach (var child in shape.Children) Add(child, own);
                }
                else
                {
                    var seed = ++shapes;
                    mesh.Paint = PaintOf(shape, own, seed);
                    if (!mesh.Shape(seed, () => ShapeKinds.Build(mesh, shape))) throw shape.Error("the line of this shape folds back on itself");
                }
            }
            mesh.Place = outside;
            if (copies.Count > 0) shape.CheckAllRead();
        }

        Look OnBone(ShapeNode shape, Look look)
        {
            var (name, isMiddle) = shape.Text("on") is { } on ? (on, true) : (shape.Text("bone"), false);
            if (name == null) return look;
            var bone = skeleton?.Find(name) ?? -1;
            if (bone < 0) throw shape.Error($"there is no bone \"{name}\"");
            if (isMiddle) mesh.Place = Matrix4x4.CreateTranslation(skeleton!.Bones[bone].Rest) * mesh.Place;
            return look with { Bone = bone };
        }

        Paint PaintOf(ShapeNode shape, Look look, int seed)
        {
            // A mirrored copy belongs to the bone of the other side.
            var bone = skeleton != null && mesh.Place.GetDeterminant() < 0 ? skeleton.OtherSide(look.Bone) : look.Bone;
            shape.Ground = new Paint(Color.White, look.Surface, look.Value, look.Slot, (byte)bone);
            var paint = shape.InColor(look.Colors[look.Copy % look.Colors.Length]);
            return paint with { Color = paint.Color.Lit(1 + (new Random(seed * 31).NextSingle() * 2 - 1) * look.Vary / 100) };
        }

        /// <summary>The place of each copy, and its number when there are several.</summary>
        static List<(Matrix4x4 Place, int Copy)> Copies(ShapeNode shape)
        {
            var turn = shape.Numbers("turn") switch
            {
                null => Vector3.Zero,
                [var y] => new Vector3(0, y, 0),
                _ => shape.Vector("turn"),
            };
            var own = Matrix4x4.CreateScale(shape.Vector("scale", Vector3.One)) * Matrix4x4.CreateFromQuaternion(Angles.ToRotation(turn));
            own.Translation = shape.Vector("at", default);
            var (count, step, spin) = (shape.Count("repeat", 1), shape.Vector("step", default), shape.Number("spin", 0) * Angles.ToRadians);
            var mirror = shape.Text("mirror") ?? "";
            var copies = new List<(Matrix4x4, int)>();
            for (var i = 0; i < count; i++)
            {
                var place = own * Matrix4x4.CreateRotationY(spin * i) * Matrix4x4.CreateTranslation(step * i);
                var copy = shape.Has("repeat") ? i : -1;
                copies.Add((place, copy));
                if (mirror.Contains('x')) copies.Add((place * Matrix4x4.CreateScale(-1, 1, 1), copy));
                if (mirror.Contains('z')) copies.Add((place * Matrix4x4.CreateScale(1, 1, -1), copy));
                if (mirror == "xz") copies.Add((place * Matrix4x4.CreateScale(-1, 1, -1), copy));
            }
            return copies;
        }
    }
}
