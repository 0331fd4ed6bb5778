using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Arranges the children of its object, except inactive ones and those with <c>floating="yes"</c>. While the group is disabled,
/// the children keep their positions and can be moved.
/// </summary>
public abstract class LayoutGroup : Component
{
    Vector4 padding;
    Vector2 gap;
    Align align;

    private protected LayoutGroup(Align align) => this.align = align;

    /// <summary>Left, bottom, right, top.</summary>
    public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>The spacing between children.</summary>
    public Vector2 Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>The alignment of the children when there is spare space.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    private protected RectTransform Rect => (RectTransform)Transform;

    /// <summary>The children that take part in the layout.</summary>
    private protected LayoutMembers Members => new(Rect);

    internal abstract float MeasureWidth();

    internal abstract float MeasureHeight(float width);

    internal abstract void Arrange(Vector2 size);

    protected override void OnEnable() => Rect.SetGroup(this);

    protected override void OnDisable() => Rect.SetGroup(null);

    private protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        if (IsActiveAndEnabled) Rect.MarkContent();
    }
}

/// <summary>Enumerates the children that take part in a layout group, without allocating.</summary>
readonly struct LayoutMembers(RectTransform parent)
{
    public Enumerator GetEnumerator() => new(parent);

    public int Count
    {
        get
        {
            var count = 0;
            foreach (var _ in this) count++;
            return count;
        }
    }

    public struct Enumerator(RectTransform parent)
    {
        int next;

        public RectTransform Current { get; private set; } = null!;

        public bool MoveNext()
        {
            while (next < parent.ChildCount)
            {
                if (parent.Child(next++) is not RectTransform { IsInLayout: true } child) continue;
                Current = child;
                return true;
            }
            return false;
        }
    }
}
