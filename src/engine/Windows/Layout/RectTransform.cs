using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// The place of a rectangle on a canvas: it holds on to a part of its parent by <see cref="Anchor"/>, and an axis whose size
/// nobody sets takes the size of what is in it. One canvas unit is one unit of the world, and the middle of the canvas is
/// its origin, so <see cref="Transform.Position"/> is a canvas point.
/// <para>Nothing is worked out before somebody asks. Who asks for a place or size gets the one that is true now, also right
/// after a text, a child or a layout group has changed.</para>
/// </summary>
public sealed partial class RectTransform : Transform
{
    Anchor anchor = Anchor.Center;
    Vector2 pivot = new(0.5f);
    Vector2 shift;
    Vector4 margin;
    float depth;

    /// <summary>What the rectangle holds on to. In a layout group the group decides.</summary>
    public Anchor Anchor
    {
        get => anchor;
        set
        {
            (anchor, isArranged, arrangedSize) = (value, false, Unset);
            MarkStale();
        }
    }

    /// <summary>The point of the rectangle that its local and world position mean, and that it turns and grows around.</summary>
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
    /// The way from the anchor to the same point of the rectangle: with <c>anchor="right top"</c>, how far its upper right corner
    /// is from the parent's. Written <c>at="-20 -20"</c>. In a layout group it counts from the upper left corner.
    /// </summary>
    [Written("at")]
    public Vector2 AnchoredPosition
    {
        get
        {
            Settle();
            return shift;
        }
        set
        {
            if (shift == value) return;
            if (!isStale) place += value - shift;
            shift = value;
            MarkMoved();
        }
    }

    /// <summary>Free room at left, bottom, right and top, on the axes that stretch.</summary>
    public Vector4 Margin
    {
        get => margin;
        set
        {
            margin = value;
            MarkStale();
        }
    }

    /// <summary>The place of the pivot, from the pivot of the parent.</summary>
    public override Vector3 LocalPosition
    {
        get
        {
            Settle();
            return new(place, depth);
        }
        set
        {
            Settle();
            depth = value.Z;
            AnchoredPosition += new Vector2(value.X, value.Y) - place;
            MarkMoved();
        }
    }

    /// <summary>The rectangle around the pivot, in its own units.</summary>
    public CanvasArea Area => new(-pivot * Size, (Vector2.One - pivot) * Size);

    /// <summary>The corners on the canvas: lower left, upper left, upper right, lower right.</summary>
    public (Vector2 A, Vector2 B, Vector2 C, Vector2 D) Corners
    {
        get
        {
            var area = Area;
            return (At(area.Min.X, area.Min.Y), At(area.Min.X, area.Max.Y), At(area.Max.X, area.Max.Y), At(area.Max.X, area.Min.Y));

            Vector2 At(float x, float y) => ToCanvas(new Vector2(x, y));
        }
    }

    /// <summary>The middle of the rectangle on the canvas, wherever its pivot is.</summary>
    public Vector2 Middle => ToCanvas((new Vector2(0.5f) - pivot) * Size);

    /// <summary>A point counted from the pivot as a canvas point.</summary>
    public Vector2 ToCanvas(Vector2 local) => Vector2.Transform(local, Flat(LocalToWorld));

    /// <summary>A canvas point counted from the pivot.</summary>
    public Vector2 FromCanvas(Vector2 point) =>
        Matrix3x2.Invert(Flat(LocalToWorld), out var inverse) ? Vector2.Transform(point, inverse) : new Vector2(float.NaN);

    public bool Holds(Vector2 canvasPoint) => Area.Holds(FromCanvas(canvasPoint));

    /// <summary>From the middle of the rectangle to the canvas, as drawing wants it.</summary>
    internal Matrix3x2 FromMiddle
    {
        get
        {
            var flat = Flat(LocalToWorld);
            flat.Translation += Vector2.TransformNormal((new Vector2(0.5f) - pivot) * size, flat);
            return flat;
        }
    }

    internal static Matrix3x2 Flat(in Matrix4x4 place) => new(place.M11, place.M12, place.M21, place.M22, place.M41, place.M42);
}

/// <summary>A rectangle along the axes, from its lower left to its upper right corner.</summary>
public readonly record struct CanvasArea(Vector2 Min, Vector2 Max)
{
    public Vector2 Size => Max - Min;

    public Vector2 Middle => (Min + Max) / 2;

    public bool Holds(Vector2 point) => point.X >= Min.X && point.X <= Max.X && point.Y >= Min.Y && point.Y <= Max.Y;

    public bool Touches(CanvasArea other) =>
        Min.X <= other.Max.X && Max.X >= other.Min.X && Min.Y <= other.Max.Y && Max.Y >= other.Min.Y;

    public CanvasArea Common(CanvasArea other) => new(Vector2.Max(Min, other.Min), Vector2.Min(Max, other.Max));

    /// <summary>The area around a rectangle of that size whose middle has this place.</summary>
    public static CanvasArea Around(Vector2 size, in Matrix3x2 place, float reach = 0)
    {
        var half = size / 2 + new Vector2(reach);
        var wide = new Vector2(
            MathF.Abs(place.M11) * half.X + MathF.Abs(place.M21) * half.Y, MathF.Abs(place.M12) * half.X + MathF.Abs(place.M22) * half.Y);
        return new(place.Translation - wide, place.Translation + wide);
    }
}
