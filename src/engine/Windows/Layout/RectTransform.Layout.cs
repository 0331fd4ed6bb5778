using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Size computation and layout invalidation.</summary>
public sealed partial class RectTransform
{
    static readonly Vector2 Unset = new(float.NaN);

    Vector2 wanted = Unset;
    Vector2 minSize, maxSize = new(float.PositiveInfinity);
    float grow;
    bool isFloating;

    // Cached results: the size, the pivot's offset from the parent's pivot, and the measured content.
    Vector2 size, position;
    float contentWidth = float.NaN, contentHeight = float.NaN, contentHeightFor;

    // Stale means that size and position must be recomputed, here and in all descendants.
    bool isStale = true, needsArranging = true;

    // Assigned by a layout group. Kept after the group is disabled or left, until another size is set.
    bool isArranged;
    Vector2 arrangedSize = Unset;

    /// <summary>A size that was set stays fixed until <see cref="FitContent"/> is called.</summary>
    public Vector2 Size
    {
        get
        {
            Resolve();
            return size;
        }
        set
        {
            if (wanted == value && float.IsNaN(arrangedSize.X)) return;
            wanted = value;
            MarkWanted();
        }
    }

    public float Width
    {
        get => Size.X;
        set => Size = wanted with { X = value };
    }

    public float Height
    {
        get => Size.Y;
        set => Size = wanted with { Y = value };
    }

    public float MinWidth { get => minSize.X; set => SetLimit(ref minSize.X, value); }

    public float MinHeight { get => minSize.Y; set => SetLimit(ref minSize.Y, value); }

    public float MaxWidth { get => maxSize.X; set => SetLimit(ref maxSize.X, value); }

    public float MaxHeight { get => maxSize.Y; set => SetLimit(ref maxSize.Y, value); }

    /// <summary>In a row or column, this rectangle's share of the spare space.</summary>
    public float Grow { get => grow; set => SetLimit(ref grow, value); }

    /// <summary>Excludes the rectangle from its parent's layout group, so it keeps its own anchor.</summary>
    public bool Floating
    {
        get => isFloating;
        set
        {
            isFloating = value;
            isArranged = false;
            if (Parent is RectTransform { Group: not null } outer) outer.MarkContent();
            MarkWanted();
        }
    }

    /// <summary>Sizes the rectangle by its content again.</summary>
    public void FitContent() => Size = new(float.NaN);

    /// <summary>
    /// Lays out this subtree now. Reading a position or size does so on demand; call this only to control when the work is done.
    /// </summary>
    public void Rebuild()
    {
        Arrange();
        for (var i = 0; i < ChildCount; i++) (Child(i) as RectTransform)?.Rebuild();
    }

    /// <summary>The enabled layout group on this object, if any.</summary>
    internal LayoutGroup? Group { get; private set; }

    /// <summary>Takes part in the parent's layout group.</summary>
    internal bool IsInLayout => Object is { ActiveSelf: true, IsDestroyed: false } && !isFloating;

    internal bool WantsWidth => !float.IsNaN(wanted.X);

    internal bool WantsHeight => !float.IsNaN(wanted.Y);

    internal float WantedWidth => Math.Clamp(WantsWidth ? wanted.X : ContentWidth, minSize.X, Math.Max(minSize.X, maxSize.X));

    internal float WantedHeight(float width) =>
        Math.Clamp(WantsHeight ? wanted.Y : ContentHeight(width), minSize.Y, Math.Max(minSize.Y, maxSize.Y));

    /// <summary>Whether the rectangle shrinks in a row that is too narrow, as texts and layout groups do.</summary>
    internal bool CanShrink
    {
        get
        {
            if (WantsWidth) return false;
            foreach (var graphic in Graphics)
                if (graphic is Label)
                    return true;
            return Group != null;
        }
    }

    /// <summary>The height that was set, or NaN.</summary>
    internal float SetHeight => wanted.Y;

    internal void SetGroup(LayoutGroup? group)
    {
        Group = group;
        MarkContent();
    }

    /// <summary>Call when the content's preferred size has changed or the layout group must arrange its children again.</summary>
    internal void MarkContent()
    {
        contentWidth = contentHeight = float.NaN;
        if (Group != null)
        {
            needsArranging = true;
            for (var i = 0; i < ChildCount; i++) (Child(i) as RectTransform)?.MarkStale();
        }
        if (!WantsWidth || !WantsHeight) MarkWanted();
    }

    /// <summary>Applies the position and size assigned by the parent's layout group.</summary>
    /// <param name="upperLeft">From the parent's upper left corner.</param>
    internal void PutAt(Vector2 upperLeft, Vector2 newSize)
    {
        isArranged = true;
        arrangedSize = newSize;
        shift = upperLeft;
        Apply(newSize, new(upperLeft.X, OuterSize.Y + upperLeft.Y - newSize.Y));
    }

    /// <summary>Ensures that this object's layout group has arranged its children.</summary>
    internal void Arrange()
    {
        Resolve();
        if (!needsArranging) return;
        needsArranging = false;
        Group?.Arrange(size);
    }

    protected internal override void OnParentChanged() => MarkStale();

    protected internal override void OnChildrenChanged()
    {
        if (Group != null) MarkContent();
    }

    protected internal override void MarkMoved()
    {
        if (!HasMoved) base.MarkMoved();
    }

    internal override void CopyFrom(Transform other)
    {
        var from = (RectTransform)other;
        anchor = from.anchor;
        pivot = from.pivot;
        shift = from.AnchoredPosition;
        margin = from.margin;
        depth = from.depth;
        wanted = from.wanted;
        minSize = from.minSize;
        maxSize = from.maxSize;
        grow = from.grow;
        isFloating = from.isFloating;
        isArranged = from.isArranged;
        arrangedSize = from.arrangedSize;
        LocalRotation = from.LocalRotation;
        LocalScale = from.LocalScale;
        MarkWanted();
    }

    Vector2 OuterSize => (Parent as RectTransform)?.size ?? Vector2.Zero;

    float ContentWidth
    {
        get
        {
            if (!float.IsNaN(contentWidth)) return contentWidth;
            contentWidth = Group?.MeasureWidth() ?? 0;
            foreach (var graphic in Graphics) contentWidth = Math.Max(contentWidth, graphic.MeasureWidth());
            return contentWidth;
        }
    }

    float ContentHeight(float width)
    {
        if (!float.IsNaN(contentHeight) && contentHeightFor == width) return contentHeight;
        contentHeightFor = width;
        contentHeight = Group?.MeasureHeight(width) ?? 0;
        foreach (var graphic in Graphics) contentHeight = Math.Max(contentHeight, graphic.MeasureHeight(width));
        return contentHeight;
    }

    void SetLimit(ref float limit, float value)
    {
        if (limit == value) return;
        limit = value;
        MarkWanted();
    }

    /// <summary>
    /// Call when the preferred size has changed. Invalidates the parent's layout group, or only this rectangle.
    /// </summary>
    void MarkWanted()
    {
        if (Parent is RectTransform { Group: not null } outer && !isFloating) outer.MarkContent();
        else arrangedSize = Unset;
        MarkStale();
    }

    void MarkStale()
    {
        if (isStale) return;
        MarkMoved();
        SpreadStale();
    }

    void SpreadStale()
    {
        if (isStale) return;
        isStale = needsArranging = true;
        for (var i = 0; i < ChildCount; i++) (Child(i) as RectTransform)?.SpreadStale();
    }

    /// <summary>Recomputes size and position if they are stale.</summary>
    void Resolve()
    {
        if (!isStale) return;
        (Parent as RectTransform)?.Arrange();
        if (!isStale) return;
        var outer = OuterSize;
        var held = isArranged ? Anchor.TopLeft : anchor;
        var (min, max) = (held.Min, held.Max);
        var space = (max - min) * outer - new Vector2(margin.X + margin.Z, margin.Y + margin.W);
        var newSize = arrangedSize;
        if (float.IsNaN(newSize.X))
        {
            newSize.X = min.X == max.X ? WantedWidth : space.X;
            newSize.Y = min.Y == max.Y ? WantedHeight(newSize.X) : space.Y;
        }
        Apply(newSize, min * outer + shift + new Vector2(
            min.X == max.X ? -min.X * newSize.X : margin.X, min.Y == max.Y ? -min.Y * newSize.Y : margin.Y));
    }

    /// <param name="corner">The lower left corner, from the parent's lower left corner.</param>
    void Apply(Vector2 newSize, Vector2 corner)
    {
        var newPosition = corner + pivot * newSize;
        if (Parent is RectTransform outer) newPosition -= outer.pivot * outer.size;
        var (wasStale, hasMoved, hasGrown) = (isStale, position != newPosition, size != newSize);
        isStale = false;
        size = newSize;
        position = newPosition;
        if (wasStale) return;
        if (hasMoved) MarkMoved();
        if (!hasGrown) return;
        needsArranging = true;
        for (var i = 0; i < ChildCount; i++) (Child(i) as RectTransform)?.MarkStale();
    }
}
