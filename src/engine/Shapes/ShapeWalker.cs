/*
 * Walks the element tree depth first and builds every copy of a shape into one mesh. For each
 * element it merges the inherited style, moves to a bone if asked, lists the copies, then recurses
 * into a group or hands the shape to ShapeKinds. The mesh carries the current Place and Paint, so
 * Add sets both before building and puts Place back for the next sibling.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Traverses the shapes of a model and builds each with the transform and paint inherited from its groups.</summary>
sealed class ShapeWalker(MeshBuilder mesh, Palette palette, Skeleton? skeleton)
{
    /// <summary>
    /// Numbers the built copies in walking order. ShapeBaker uses a new walker for each detail
    /// level, so a copy gets the same seed, and thus the same shade, in both.
    /// </summary>
    int shapes;

    public void Add(TemplateNode node) => Add(node, new ShapeStyle());

    void Add(TemplateNode node, ShapeStyle outer)
    {
        var shape = new ShapeNode(node, palette);
        var outside = mesh.Place;
        var style = OnBone(shape, outer.With(shape));
        // Read after OnBone, which may have moved the origin, while the place to restore was saved
        // before it.
        var around = mesh.Place;
        var copies = Copies(shape);
        foreach (var (place, copy) in copies)
        {
            // The left factor applies first: the copy's own transform, then that of its
            // surroundings. Assigning it afresh also discards changes a builder made to Place, as
            // Slabs.Board does.
            mesh.Place = place * around;
            // Without repeat, the inherited index stays, so the parts of a repeated group share
            // the color of their group's copy.
            var own = copy < 0 ? style : style with { Copy = copy };
            if (shape.Tag == "group")
            {
                foreach (var child in shape.Children) Add(child, own);
            }
            else
            {
                var seed = ++shapes;
                mesh.Paint = PaintOf(shape, own, seed);
                if (!mesh.Shape(seed, () => ShapeKinds.Build(mesh, shape)))
                    throw shape.Error("the line of this shape folds back on itself");
            }
        }
        mesh.Place = outside;
        // With repeat="0" no builder has run, so unread attributes prove nothing.
        if (copies.Count > 0) shape.CheckAllRead();
    }

    ShapeStyle OnBone(ShapeNode shape, ShapeStyle style)
    {
        // If "on" is given, "bone" is not read, and CheckAllRead then rejects an element that has
        // both.
        var (name, isOrigin) = shape.Text("on") is { } on ? (on, true) : (shape.Text("bone"), false);
        if (name == null) return style;
        // Without a skeleton, any bone name ends in the error below.
        var bone = skeleton?.Find(name) ?? -1;
        if (bone < 0) throw shape.Error($"unknown bone \"{name}\"");
        if (isOrigin) mesh.Place = Matrix4x4.CreateTranslation(skeleton!.Bones[bone].Rest) * mesh.Place;
        return style with { Bone = bone };
    }

    Paint PaintOf(ShapeNode shape, ShapeStyle style, int seed)
    {
        // A mirrored copy belongs to the bone of the other side.
        var bone = skeleton != null && mesh.Place.GetDeterminant() < 0 ? skeleton.OtherSide(style.Bone) : style.Bone;
        shape.BasePaint = new Paint(Color.White, style.Surface, style.Value, style.Slot, (byte)bone);
        // With two colors and repeat="3", the copies take the first, the second and the first
        // again.
        var paint = shape.InColor(style.Colors[style.Copy % style.Colors.Length]);
        // With vary="4", the factor lies between 0.96 and 1.04.
        return paint with { Color = paint.Color.Lit(1 + (new Random(seed * 31).NextSingle() * 2 - 1) * style.Vary / 100) };
    }

    /// <summary>The transform of each copy, and its index if the shape repeats.</summary>
    static List<(Matrix4x4 Place, int Copy)> Copies(ShapeNode shape)
    {
        // A lone number means a turn about y; Vector would spread it over all three axes.
        var turn = shape.Numbers("turn") switch
        {
            null => Vector3.Zero,
            [var y] => new Vector3(0, y, 0),
            _ => shape.Vector("turn"),
        };
        // Scale comes before the translation, so a shape's scale does not stretch its own "at".
        var own = Matrix4x4.CreateScale(shape.Vector("scale", Vector3.One)) *
            Matrix4x4.CreateFromQuaternion(Angles.ToRotation(turn)) *
            Matrix4x4.CreateTranslation(shape.Vector("at", default));
        var (step, spin) = (shape.Vector("step", default), shape.Number("spin", 0) * Angles.ToRadians);
        var count = shape.Count("repeat", 1);
        var mirror = shape.Text("mirror") ?? "";
        var copies = new List<(Matrix4x4, int)>();
        for (var i = 0; i < count; i++)
        {
            // The spin follows "at" and so swings the copy around the group's origin: at="1 0 0"
            // with spin="90" and repeat="4" sets four copies on a circle of radius 1. The step
            // comes after and is not rotated.
            var place = own * Matrix4x4.CreateRotationY(spin * i) * Matrix4x4.CreateTranslation(step * i);
            var copy = shape.Has("repeat") ? i : -1;
            copies.Add((place, copy));
            if (mirror.Contains('x')) copies.Add((place * Matrix4x4.CreateScale(-1, 1, 1), copy));
            if (mirror.Contains('z')) copies.Add((place * Matrix4x4.CreateScale(1, 1, -1), copy));
            // Two reflections make a half turn with a positive determinant, so PaintOf leaves this
            // copy on its own bone.
            if (mirror == "xz") copies.Add((place * Matrix4x4.CreateScale(-1, 1, -1), copy));
        }
        return copies;
    }

    /// <summary>The attributes that shapes inherit from their groups.</summary>
    sealed record ShapeStyle
    {
        public string[] Colors { get; init; } = ["FFFFFF"];
        public float Vary { get; init; }
        public Surface Surface { get; init; }
        public byte Value { get; init; }
        public byte Slot { get; init; }
        public int Bone { get; init; }
        public int Copy { get; init; }

        public ShapeStyle With(ShapeNode shape)
        {
            var style = this with
            {
                Vary = shape.Number("vary", Vary),
                Slot = (byte)shape.Count("slot", Slot),
            };
            if (shape.Text("color") is { } colors)
                style = style with { Colors = colors.Split(' ', StringSplitOptions.RemoveEmptyEntries) };
            if (shape.Text("surface") is { } text)
            {
                if (!Enum.TryParse<Surface>(text, true, out var surface)) throw shape.Error($"unknown surface \"{text}\"");
                style = style with { Surface = surface };
            }
            // Comes after surface and therefore wins if both are given; glow=".5" stores 127.
            if (shape.Has("glow")) style = style with { Surface = Surface.Glow, Value = (byte)(shape.Number("glow", 0) * 255) };
            return style;
        }
    }
}
