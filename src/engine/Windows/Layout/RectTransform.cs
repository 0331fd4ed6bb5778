using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A rectangle on a canvas, attached to its parent by an <see cref="Anchor"/>. An axis without a set size is sized by its
/// content. One canvas unit is one world unit and the canvas is centered on the origin, so <see cref="Transform.Position"/> is a
/// canvas point.
/// <para>Layout is lazy: a position or size is always up to date when it is read, even right after a change.</para>
/// </summary>
public sealed partial class RectTransform : Transform
{
    Anchor anchor = Anchor.Center;
    Vector2 pivot = new(0.5f);
    Vector2 shift;
    Vector4 margin;
    float depth;

    /// <summary>Ignored inside a layout group.</summary>
    public Anchor Anchor
    {
        get => anchor;
        set
        {
            anchor = value;
            isArranged = false;
            arrangedSize = Unset;
            MarkStale();
        }
    }

    /// <summary>The point that the position refers to, and the center of rotation and scaling.</summary>
    public Vector2 Pivot
    {
        get => pivot;
        set
        {
            pivot = value;
            MarkStale();
        }
    }

    /// <summary>
    /// The offset from the anchor to the corresponding point of the rectangle: with <c>anchor="right top"</c>, between the two
    /// upper right corners. Written <c>at="-20 -20"</c>. In a layout group it is measured from the upper left corner.
    /// </summary>
    [TemplateName("at")]
    public Vector2 AnchoredPosition
    {
        get
        {
            Resolve();
            return shift;
        }
        set
        {
            if (shift == value) return;
            if (!isStale) position += value - shift;
            shift = value;
            MarkMoved();
        }
    }

    /// <summary>Left, bottom, right, top. Applies only to stretched axes.</summary>
    public Vector4 Margin
    {
        get => margin;
        set
        {
            margin = value;
            MarkStale();
        }
    }

    /// <summary>The pivot's position relative to the parent's pivot.</summary>
    public override Vector3 LocalPosition
    {
        get
        {
            Resolve();
            return new(position, depth);
        }
        set
        {
            Resolve();
            depth = value.Z;
            AnchoredPosition += new Vector2(value.X, value.Y) - position;
            MarkMoved();
        }
    }

    /// <summary>The rectangle in local units, relative to the pivot.</summary>
    public CanvasArea Area => new(-pivot * Size, (Vector2.One - pivot) * Size);

    /// <summary>The corners on the canvas: lower left, upper left, upper right, lower right.</summary>
    public (Vector2 A, Vector2 B, Vector2 C, Vector2 D) Corners
    {
        get
        {
            var area = Area;
            return (At(area.Min.X, area.Min.Y), At(area.Min.X, area.Max.Y), At(area.Max.X, area.Max.Y),
                At(area.Max.X, area.Min.Y));

            Vector2 At(float x, float y) => ToCanvas(new Vector2(x, y));
        }
    }

    /// <summary>The rectangle's center on the canvas, regardless of the pivot.</summary>
    public Vector2 Center => ToCanvas((new Vector2(0.5f) - pivot) * Size);

    /// <summary>Converts a point relative to the pivot to a canvas point.</summary>
    public Vector2 ToCanvas(Vector2 local) => Vector2.Transform(local, Flat(LocalToWorld));

    /// <summary>Converts a canvas point to a point relative to the pivot.</summary>
    public Vector2 FromCanvas(Vector2 point) =>
        Matrix3x2.Invert(Flat(LocalToWorld), out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    public bool Contains(Vector2 canvasPoint) => Area.Contains(FromCanvas(canvasPoint));

    /// <summary>The drawing matrix, from the rectangle's center to the canvas.</summary>
    internal Matrix3x2 FromCenter
    {
        get
        {
            var flat = Flat(LocalToWorld);
            flat.Translation += Vector2.TransformNormal((new Vector2(0.5f) - pivot) * size, flat);
            return flat;
        }
    }

    internal static Matrix3x2 Flat(in Matrix4x4 matrix) =>
        new(matrix.M11, matrix.M12, matrix.M21, matrix.M22, matrix.M41, matrix.M42);
}

/// <summary>An axis-aligned rectangle, from its lower left to its upper right corner.</summary>
public readonly record struct CanvasArea(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;

    public Vector2 Center => (Min + Max) / 2;

    public bool Contains(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;

    public bool Overlaps(CanvasArea other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y;

    public CanvasArea Intersect(CanvasArea other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>The bounding box of a centered rectangle after transformation.</summary>
    public static CanvasArea Around(Vector2 size, in Matrix3x2 matrix, float margin = 0)
    {
        var half = size / 2 + new Vector2(margin);
        var wide = new Vector2(
            MathF.Abs(matrix.M11) * half.X + MathF.Abs(matrix.M21) * half.Y,
            MathF.Abs(matrix.M12) * half.X + MathF.Abs(matrix.M22) * half.Y);
        return new(matrix.Translation - wide, matrix.Translation + wide);
    }
}
