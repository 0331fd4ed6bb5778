using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Children one after the other. Each is as big as it says or as its content wants; free room goes to those that
/// <see cref="RectTransform.Grow"/>, and where there is too little, texts give way.
/// </summary>
public abstract class LineGroup : LayoutGroup
{
    bool stretch = true, expand;

    private protected LineGroup(Align align) : base(align) { }

    /// <summary>Children that do not say how big they are across the line fill it.</summary>
    public bool Stretch { get => stretch; set => Set(ref stretch, value); }

    /// <summary>All children share the free room evenly.</summary>
    public bool Expand { get => expand; set => Set(ref expand, value); }

    /// <summary>Spreads the room that is left (or lacking) over the lengths of the children.</summary>
    /// <param name="yields">Whether a child may become shorter than it wants.</param>
    private protected void Share(Span<float> lengths, float room, Func<RectTransform, bool> yields, Func<RectTransform, float> least)
    {
        foreach (var length in lengths) room -= length;
        if (Math.Abs(room) < 0.001f) return;
        var (weights, at) = (0f, 0);
        for (var i = 0; i < Rect.ChildCount; i++)
            if (Rect.Child(i) is RectTransform { IsInLayout: true } child)
                weights += Weight(child, lengths[at++]);
        if (weights == 0) return;
        at = 0;
        for (var i = 0; i < Rect.ChildCount; i++)
        {
            if (Rect.Child(i) is not RectTransform { IsInLayout: true } child) continue;
            lengths[at] = Math.Max(least(child), lengths[at] + room * Weight(child, lengths[at]) / weights);
            at++;
        }

        float Weight(RectTransform child, float length) => room < 0 ? yields(child) ? length : 0 : expand ? 1 : child.Grow;
    }
}

/// <summary>Children from left to right.</summary>
public sealed class Row() : LineGroup(Align.Left)
{
    internal override float MeasureWidth()
    {
        var (width, count) = (Padding.X + Padding.Z, 0);
        for (var i = 0; i < Rect.ChildCount; i++)
        {
            if (Rect.Child(i) is not RectTransform { IsInLayout: true } child) continue;
            width += child.WantedWidth;
            count++;
        }
        return width + Gap.X * Math.Max(0, count - 1);
    }

    internal override float MeasureHeight(float width)
    {
        var count = CountChildren();
        Span<float> widths = count <= 64 ? stackalloc float[count] : new float[count];
        FindWidths(widths, width);
        var (height, at) = (0f, 0);
        for (var i = 0; i < Rect.ChildCount; i++)
            if (Rect.Child(i) is RectTransform { IsInLayout: true } child)
                height = Math.Max(height, child.WantedHeight(widths[at++]));
        return height + Padding.Y + Padding.W;
    }

    internal override void Arrange(Vector2 size)
    {
        var count = CountChildren();
        Span<float> widths = count <= 64 ? stackalloc float[count] : new float[count];
        var free = FindWidths(widths, size.X);
        var room = size.Y - Padding.Y - Padding.W;
        var (x, at) = (Padding.X + free * Align.X, 0);
        for (var i = 0; i < Rect.ChildCount; i++)
        {
            if (Rect.Child(i) is not RectTransform { IsInLayout: true } child) continue;
            var height = Stretch && !child.WantsHeight ? Math.Min(room, child.MaxHeight) : child.WantedHeight(widths[at]);
            child.PutAt(new(x, -Padding.W - (room - height) * (1 - Align.Y)), new(widths[at], height));
            x += widths[at++] + Gap.X;
        }
    }

    /// <returns>The room that nobody takes.</returns>
    float FindWidths(Span<float> widths, float width)
    {
        var (room, at) = (width - Padding.X - Padding.Z - Gap.X * Math.Max(0, widths.Length - 1), 0);
        for (var i = 0; i < Rect.ChildCount; i++)
            if (Rect.Child(i) is RectTransform { IsInLayout: true } child)
                widths[at++] = child.WantedWidth;
        Share(widths, room, static child => child.GivesWay, static child => child.MinWidth);
        foreach (var taken in widths) room -= taken;
        return room;
    }
}

/// <summary>Children from top to bottom.</summary>
public sealed class Column() : LineGroup(Align.Top)
{
    internal override float MeasureWidth()
    {
        var width = 0f;
        for (var i = 0; i < Rect.ChildCount; i++)
            if (Rect.Child(i) is RectTransform { IsInLayout: true } child)
                width = Math.Max(width, child.WantedWidth);
        return width + Padding.X + Padding.Z;
    }

    internal override float MeasureHeight(float width)
    {
        var (height, count) = (Padding.Y + Padding.W, 0);
        for (var i = 0; i < Rect.ChildCount; i++)
        {
            if (Rect.Child(i) is not RectTransform { IsInLayout: true } child) continue;
            height += child.WantedHeight(WidthOf(child, width));
            count++;
        }
        return height + Gap.Y * Math.Max(0, count - 1);
    }

    internal override void Arrange(Vector2 size)
    {
        var (count, at) = (CountChildren(), 0);
        Span<float> heights = count <= 64 ? stackalloc float[count] : new float[count];
        for (var i = 0; i < Rect.ChildCount; i++)
            if (Rect.Child(i) is RectTransform { IsInLayout: true } child)
                heights[at++] = child.WantedHeight(WidthOf(child, size.X));
        var room = size.Y - Padding.Y - Padding.W - Gap.Y * Math.Max(0, count - 1);
        Share(heights, room, static child => false, static child => child.MinHeight);
        foreach (var taken in heights) room -= taken;
        var y = -Padding.W - room * (1 - Align.Y);
        at = 0;
        for (var i = 0; i < Rect.ChildCount; i++)
        {
            if (Rect.Child(i) is not RectTransform { IsInLayout: true } child) continue;
            var width = WidthOf(child, size.X);
            child.PutAt(new(Padding.X + (size.X - Padding.X - Padding.Z - width) * Align.X, y), new(width, heights[at]));
            y -= heights[at++] + Gap.Y;
        }
    }

    float WidthOf(RectTransform child, float width)
    {
        var room = width - Padding.X - Padding.Z;
        return child.WantsWidth ? child.WantedWidth : Stretch ? Math.Min(room, child.MaxWidth) : Math.Min(room, child.WantedWidth);
    }
}
