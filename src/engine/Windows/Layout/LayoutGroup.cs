using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Places the children of its object. Hidden ones and those that say <c>floating="yes"</c> are left out. While it is switched
/// off everything stays where it is and can be moved.
/// </summary>
public abstract class LayoutGroup : Component
{
    Vector4 padding;
    Vector2 gap;
    Align align;

    private protected LayoutGroup(Align align) => this.align = align;

    /// <summary>Room that stays free at left, bottom, right and top.</summary>
    public Vector4 Padding { get => padding; set => Set(ref padding, value); }

    /// <summary>Room between the children.</summary>
    public Vector2 Gap { get => gap; set => Set(ref gap, value); }

    /// <summary>Where the children lie when there is more room than they need.</summary>
    public Align Align { get => align; set => Set(ref align, value); }

    private protected RectTransform Rect => (RectTransform)Transform;

    /// <summary>The children that are placed, in their order.</summary>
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
        if (IsWorking) Rect.MarkContent();
    }
}

/// <summary>Walks over the children that take part in a layout group, without making garbage.</summary>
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
