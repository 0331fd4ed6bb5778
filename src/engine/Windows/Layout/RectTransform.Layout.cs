using System.Numerics;

namespace Quarnel.Engine;

/// <summary>How a rectangle finds its size, and how changes reach those who depend on it.</summary>
public sealed partial class RectTransform
{
    static readonly Vector2 Unset = new(float.NaN);

    Vector2 wanted = Unset;
    Vector2 least, most = new(float.PositiveInfinity);
    float grow;
    bool isFloating;

    // What was worked out last: the size, the pivot's way from the parent's pivot, and what the content measures.
    Vector2 size, place;
    float contentWidth = float.NaN, contentHeight = float.NaN, contentHeightFor;

    // Stale: size and place have to be worked out anew, and so have those of everything below.
    bool isStale = true, needsArranging = true;

    // What a layout group has decided. It holds on after the group is switched off or left, until somebody sets another size.
    bool isArranged;
    Vector2 arrangedSize = Unset;

    /// <summary>Width and height. Once set they stay; <see cref="FitContent"/> lets the content decide again.</summary>
    public Vector2 Size
    {
        get
        {
            Settle();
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

    public float MinWidth { get => least.X; set => SetLimit(ref least.X, value); }

    public float MinHeight { get => least.Y; set => SetLimit(ref least.Y, value); }

    public float MaxWidth { get => most.X; set => SetLimit(ref most.X, value); }

    public float MaxHeight { get => most.Y; set => SetLimit(ref most.Y, value); }

    /// <summary>In a row or column: the share that this takes of the room that the others leave.</summary>
    public float Grow { get => grow; set => SetLimit(ref grow, value); }

    /// <summary>Keeps its own anchor although it stands in a layout group.</summary>
    public bool Floating
    {
        get => isFloating;
        set
        {
            (isFloating, isArranged) = (value, false);
            if (Parent is RectTransform { Group: not null } outer) outer.MarkContent();
            MarkWanted();
        }
    }

    /// <summary>Lets the content decide about width and height.</summary>
    public void FitContent() => Size = new(float.NaN);

    /// <summary>
    /// Lays this and everything below out at once. Whoever asks for a place or size gets a true one anyway; this moves the work
    /// to a moment of your choice.
    /// </summary>
    public void Rebuild()
    {
        Arrange();
        for (var i = 0; i < ChildCount; i++) (Child(i) as RectTransform)?.Rebuild();
    }

    /// <summary>The working layout group on this object.</summary>
    internal LayoutGroup? Group { get; private set; }

    /// <summary>Takes part in the parent's layout group.</summary>
    internal bool IsInLayout => Object is { ActiveSelf: true, IsDestroyed: false } && !isFloating;

    internal bool WantsWidth => !float.IsNaN(wanted.X);

    internal bool WantsHeight => !float.IsNaN(wanted.Y);

    internal float WantedWidth => Math.Clamp(WantsWidth ? wanted.X : ContentWidth, least.X, Math.Max(least.X, most.X));

    internal float WantedHeight(float width) =>
        Math.Clamp(WantsHeight ? wanted.Y : ContentHeight(width), least.Y, Math.Max(least.Y, most.Y));

    /// <summary>Texts and what holds them become narrower where a row lacks room.</summary>
    internal bool GivesWay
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

    /// <summary>What is in here wants another size than before, or the layout group has to place its children anew.</summary>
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

    /// <summary>Puts this where the parent's layout group wants it.</summary>
    /// <param name="upperLeft">From the parent's upper left corner.</param>
    internal void PutAt(Vector2 upperLeft, Vector2 newSize)
    {
        (isArranged, arrangedSize, shift) = (true, newSize, upperLeft);
        Take(newSize, new(upperLeft.X, OuterSize.Y + upperLeft.Y - newSize.Y));
    }

    /// <summary>Sees to it that the layout group here has placed its children.</summary>
    internal void Arrange()
    {
        Settle();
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
        (anchor, pivot, shift, margin, depth) = (from.anchor, from.pivot, from.AnchoredPosition, from.margin, from.depth);
        (wanted, least, most, grow, isFloating) = (from.wanted, from.least, from.most, from.grow, from.isFloating);
        (isArranged, arrangedSize) = (from.isArranged, from.arrangedSize);
        (LocalRotation, LocalScale) = (from.LocalRotation, from.LocalScale);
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

    /// <summary>This wants another size than before: its parent's group has to place everything anew, or this itself.</summary>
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

    /// <summary>Works size and place out if something that they depend on has changed.</summary>
    void Settle()
    {
        if (!isStale) return;
        (Parent as RectTransform)?.Arrange();
        if (!isStale) return;
        var outer = OuterSize;
        var held = isArranged ? Anchor.TopLeft : anchor;
        var (min, max) = (held.Min, held.Max);
        var room = (max - min) * outer - new Vector2(margin.X + margin.Z, margin.Y + margin.W);
        var newSize = arrangedSize;
        if (float.IsNaN(newSize.X))
        {
            newSize.X = min.X == max.X ? WantedWidth : room.X;
            newSize.Y = min.Y == max.Y ? WantedHeight(newSize.X) : room.Y;
        }
        Take(newSize, min * outer + shift + new Vector2(
            min.X == max.X ? -min.X * newSize.X : margin.X, min.Y == max.Y ? -min.Y * newSize.Y : margin.Y));
    }

    /// <param name="corner">The lower left corner, from the parent's lower left corner.</param>
    void Take(Vector2 newSize, Vector2 corner)
    {
        var newPlace = corner + pivot * newSize;
        if (Parent is RectTransform outer) newPlace -= outer.pivot * outer.size;
        var (wasStale, hasMoved, hasGrown) = (isStale, place != newPlace, size != newSize);
        (isStale, size, place) = (false, newSize, newPlace);
        if (wasStale) return;
        if (hasMoved) MarkMoved();
        if (!hasGrown) return;
        needsArranging = true;
        for (var i = 0; i < ChildCount; i++) (Child(i) as RectTransform)?.MarkStale();
    }
}
