using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Children one after the other. Each is as big as it says or as its content wants; those that <see cref="RectTransform.Grow"/>
/// share the room that the others leave. Where a row has too little, texts give way.
/// </summary>
public abstract class LineGroup : LayoutGroup
{
    /// <summary>Up to that many lengths are worked out without asking for memory.</summary>
    private protected const int Few = 64;

    bool stretch = true, expand;

    private protected LineGroup(Align align) : base(align) { }

    /// <summary>Children that do not say how big they are across the line fill it.</summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    /// <summary>All children share the free room evenly.</summary>
    public bool Expand { get => expand; set => Set(ref expand, value); }

    /// <summary>Gives the room that is left to those who take it.</summary>
    /// <param name="lengths">What each child wants along the line; those that grow begin with the least.</param>
    /// <returns>The room that nobody takes; below 0 where the children have too little.</returns>
    private protected float Share(Span<float> lengths, float room)
    {
        var (at, weights) = (0, 0f);
        foreach (var child in Members)
        {
            weights += child.Grow;
            room -= lengths[at++];
        }
        if (room <= 0 || weights == 0 && !expand) return room;
        at = 0;
        foreach (var child in Members) lengths[at++] += room * (weights > 0 ? child.Grow / weights : 1f / lengths.Length);
        return 0;
    }
}

/// <summary>Children from left to right.</summary>
public sealed class Row() : LineGroup(Align.Left)
{
    internal override float MeasureWidth()
    {
        var width = Padding.X + Padding.Z - Gap.X;
        foreach (var child in Members) width += child.WantedWidth + Gap.X;
        return Math.Max(width, Padding.X + Padding.Z);
    }

    internal override float MeasureHeight(float width)
    {
        var count = Members.Count;
        Span<float> widths = count <= Few ? stackalloc float[count] : new float[count];
        FindWidths(widths, width);
        var (height, at) = (0f, 0);
        foreach (var child in Members) height = Math.Max(height, child.WantedHeight(widths[at++]));
        return height + Padding.Y + Padding.W;
    }

    internal override void Arrange(Vector2 size)
    {
        var count = Members.Count;
        Span<float> widths = count <= Few ? stackalloc float[count] : new float[count];
        var free = FindWidths(widths, size.X);
        var room = size.Y - Padding.Y - Padding.W;
        var (x, at) = (Padding.X + free * Align.X, 0);
        foreach (var child in Members)
        {
            var height = Stretch && !child.WantsHeight ? Math.Min(room, child.MaxHeight) : child.WantedHeight(widths[at]);
            child.PutAt(new(x, -Padding.W - (room - height) * (1 - Align.Y)), new(widths[at], height));
            x += widths[at++] + Gap.X;
        }
    }

    /// <returns>The room that nobody takes.</returns>
    float FindWidths(Span<float> widths, float width)
    {
        var (at, yielding) = (0, 0f);
        foreach (var child in Members)
        {
            widths[at] = child.Grow > 0 ? child.MinWidth : child.WantedWidth;
            if (child is { GivesWay: true, Grow: 0 }) yielding += widths[at];
            at++;
        }
        var room = Share(widths, width - Padding.X - Padding.Z - Gap.X * Math.Max(0, widths.Length - 1));
        if (room >= 0 || yielding <= 0) return room;
        var (part, taken) = (Math.Max(0, 1 + room / yielding), 0f);
        at = 0;
        foreach (var child in Members)
        {
            if (child is { GivesWay: true, Grow: 0 })
            {
                var narrower = Math.Max(child.MinWidth, widths[at] * part);
                taken += widths[at] - narrower;
                widths[at] = narrower;
            }
            at++;
        }
        return room + taken;
    }
}

/// <summary>Children from top to bottom.</summary>
public sealed class Column() : LineGroup(Align.Top)
{
    internal override float MeasureWidth()
    {
        var width = 0f;
        foreach (var child in Members) width = Math.Max(width, child.WantedWidth);
        return width + Padding.X + Padding.Z;
    }

    internal override float MeasureHeight(float width)
    {
        var height = Padding.Y + Padding.W - Gap.Y;
        foreach (var child in Members) height += child.WantedHeight(WidthOf(child, width)) + Gap.Y;
        return Math.Max(height, Padding.Y + Padding.W);
    }

    internal override void Arrange(Vector2 size)
    {
        var (count, at) = (Members.Count, 0);
        Span<float> heights = count <= Few ? stackalloc float[count] : new float[count];
        foreach (var child in Members) heights[at++] = child.Grow > 0 ? child.MinHeight : child.WantedHeight(WidthOf(child, size.X));
        var free = Share(heights, size.Y - Padding.Y - Padding.W - Gap.Y * Math.Max(0, count - 1));
        var y = -Padding.W - free * (1 - Align.Y);
        at = 0;
        foreach (var child in Members)
        {
            var width = WidthOf(child, size.X);
            child.PutAt(new(Padding.X + (size.X - Padding.X - Padding.Z - width) * Align.X, y), new(width, heights[at]));
            y -= heights[at++] + Gap.Y;
        }
    }

    float WidthOf(RectTransform child, float width)
    {
        var room = width - Padding.X - Padding.Z;
        return child.WantsWidth ? child.WantedWidth : Math.Min(room, Stretch ? child.MaxWidth : child.WantedWidth);
    }
}
