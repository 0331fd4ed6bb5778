using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Arranges children in a line. Each gets its set or preferred size, and those with <see cref="RectTransform.Grow"/> share the
/// remaining space. If a row is too narrow, its texts shrink.
/// </summary>
public abstract class LineGroup : LayoutGroup
{
    /// <summary>Up to this many children are measured on the stack.</summary>
    private protected const int MaxStackChildren = 64;

    bool stretch = true, expand;

    private protected LineGroup(Align align) : base(align) { }

    /// <summary>Whether children without a set size fill the cross axis.</summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    /// <summary>Whether all children share the spare space evenly.</summary>
    public bool Expand { get => expand; set => Set(ref expand, value); }

    /// <summary>Distributes the spare space among the children that grow.</summary>
    /// <param name="lengths">The preferred length of each child; the minimum for those that grow.</param>
    /// <returns>The unused space; negative if the children overflow.</returns>
    private protected float Share(Span<float> lengths, float space)
    {
        var (at, weights) = (0, 0f);
        foreach (var child in Members)
        {
            weights += child.Grow;
            space -= lengths[at++];
        }
        if (space <= 0 || weights == 0 && !expand) return space;
        at = 0;
        foreach (var child in Members) lengths[at++] += space * (weights > 0 ? child.Grow / weights : 1f / lengths.Length);
        return 0;
    }
}

/// <summary>Arranges children from left to right.</summary>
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
        Span<float> widths = count <= MaxStackChildren ? stackalloc float[count] : new float[count];
        FindWidths(widths, width);
        var (height, at) = (0f, 0);
        foreach (var child in Members) height = Math.Max(height, child.WantedHeight(widths[at++]));
        return height + Padding.Y + Padding.W;
    }

    internal override void Arrange(Vector2 size)
    {
        var count = Members.Count;
        Span<float> widths = count <= MaxStackChildren ? stackalloc float[count] : new float[count];
        var free = FindWidths(widths, size.X);
        var space = size.Y - Padding.Y - Padding.W;
        var (x, at) = (Padding.X + free * Align.X, 0);
        foreach (var child in Members)
        {
            var height = Stretch && !child.WantsHeight ? Math.Min(space, child.MaxHeight) : child.WantedHeight(widths[at]);
            child.PutAt(new(x, -Padding.W - (space - height) * (1 - Align.Y)), new(widths[at], height));
            x += widths[at++] + Gap.X;
        }
    }

    /// <returns>The unused space.</returns>
    float FindWidths(Span<float> widths, float width)
    {
        var (at, yielding) = (0, 0f);
        foreach (var child in Members)
        {
            widths[at] = child.Grow > 0 ? child.MinWidth : child.WantedWidth;
            if (child is { CanShrink: true, Grow: 0 }) yielding += widths[at];
            at++;
        }
        var space = Share(widths, width - Padding.X - Padding.Z - Gap.X * Math.Max(0, widths.Length - 1));
        if (space >= 0 || yielding <= 0) return space;
        var (part, taken) = (Math.Max(0, 1 + space / yielding), 0f);
        at = 0;
        foreach (var child in Members)
        {
            if (child is { CanShrink: true, Grow: 0 })
            {
                var narrower = Math.Max(child.MinWidth, widths[at] * part);
                taken += widths[at] - narrower;
                widths[at] = narrower;
            }
            at++;
        }
        return space + taken;
    }
}

/// <summary>Arranges children from top to bottom.</summary>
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
        Span<float> heights = count <= MaxStackChildren ? stackalloc float[count] : new float[count];
        foreach (var child in Members)
            heights[at++] = child.Grow > 0 ? child.MinHeight : child.WantedHeight(WidthOf(child, size.X));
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
        var space = width - Padding.X - Padding.Z;
        return child.WantsWidth ? child.WantedWidth : Math.Min(space, Stretch ? child.MaxWidth : child.WantedWidth);
    }
}
