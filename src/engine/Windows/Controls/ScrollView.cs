using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Scrolls the descendant named "Content" within its parent. Code may also move the content, directly or through
/// <see cref="NormalizedPosition"/>. Buttons inside still receive taps.
/// </summary>
public sealed class ScrollView : Component, IDrag, IWheel, IUpdate
{
    /// <summary>The fraction of its speed that flung content keeps after one second.</summary>
    const float SpeedRetention = 0.1f;

    /// <summary>The rate, per second, at which content springs back from overscroll or snaps to a step.</summary>
    const float SpringRate = 12;

    const float WheelStep = 160;

    RectTransform? content;
    Vector2 speed, dragged, wheelTo, reportedPosition;
    bool isHeld;

    public bool Vertical { get; set; } = true;

    public bool Horizontal { get; set; }

    /// <summary>Whether the content keeps moving after a fling.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Whether the content can be dragged past its ends and springs back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Snaps to multiples of this distance; 0 disables snapping.</summary>
    public float Step { get; set; }

    /// <summary>Raised with the new <see cref="NormalizedPosition"/> whenever the content has moved.</summary>
    public Action<Vector2>? Moved { get; set; }

    public RectTransform Content => content ??= (RectTransform)(Transform.FindDeep("Content")
        ?? throw new InvalidOperationException($"{Object} has no \"Content\" to scroll"));

    public RectTransform Viewport => (RectTransform)Content.Parent!;

    /// <summary>From (0, 0), showing the content's lower left corner, to (1, 1), showing its upper right corner.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (before, after) = Hidden;
            return new(Part(before.X, after.X, 0), Part(before.Y, after.Y, 1));

            static float Part(float before, float after, float fallback) =>
                before + after > 0.5f ? Math.Clamp(before / (before + after), 0, 1) : fallback;
        }
        set
        {
            var (before, after) = Hidden;
            var hidden = Vector2.Max(before + after, Vector2.Zero);
            Shift(Axes * (before - hidden * value));
            Shift(OverscrollCorrection);
            speed = wheelTo = default;
        }
    }

    /// <summary>Scrolls a descendant of the content into view.</summary>
    /// <param name="align">Its target position in the viewport, limited by the ends of the content.</param>
    public void ScrollTo(RectTransform part, Align align)
    {
        Get<ScreenFit>()?.Fit();
        var (view, size) = (Viewport, part.Size);
        var at = view.FromCanvas(part.Center) - view.Area.Min - size / 2;
        var axes = new Vector2(Horizontal ? 1 : 0, Vertical ? 1 : 0);
        Shift(axes * (new Vector2(align.X, align.Y) * (view.Size - size) - at));
        Shift(OverscrollCorrection);
        speed = wheelTo = default;
    }

    bool IDrag.TakesDrag(Pointer pointer)
    {
        var offset = Vector2.Abs(pointer.Position - pointer.Start);
        return offset.X > offset.Y ? Horizontal : Vertical;
    }

    public void OnTouch(Pointer pointer) => speed = wheelTo = default;

    public void OnBeginDrag(Pointer pointer) => isHeld = true;

    public void OnDrag(Pointer pointer)
    {
        var offset = pointer.Delta * Axes;
        var (view, overscroll) = (Viewport.Size, Vector2.Abs(OverscrollCorrection));
        // Resistance grows with the overscroll.
        if (Elastic) offset *= new Vector2(Ease(overscroll.X / view.X), Ease(overscroll.Y / view.Y));
        Shift(offset);
        if (!Elastic) Shift(OverscrollCorrection);
        dragged += offset;

        static float Ease(float part) => part <= 0 ? 1 : 0.55f / (1 + 4 * part);
    }

    public void OnEndDrag(Pointer pointer)
    {
        isHeld = false;
        dragged = default;
        if (!Inertia) speed = default;
    }

    public void OnWheel(float notches) => wheelTo += (Vertical ? new Vector2(0, -notches) : new Vector2(notches, 0)) * WheelStep;

    public void Update()
    {
        var seconds = Math.Max(World.Time.RealDelta, 0.001f);
        if (isHeld) speed = Vector2.Lerp(speed, dragged / seconds, Math.Min(1, seconds * 20));
        else Glide(seconds);
        dragged = default;
        var at = Content.AnchoredPosition;
        if (at == reportedPosition) return;
        reportedPosition = at;
        Moved?.Invoke(NormalizedPosition);
    }

    protected override void OnEnable()
    {
        ((RectTransform)Transform).ScrollView = this;
        if (Transform.FindDeep("Content") is RectTransform moved) moved.IsScrolled = true;
    }

    protected override void OnDisable()
    {
        ((RectTransform)Transform).ScrollView = null;
        isHeld = false;
        speed = default;
        wheelTo = default;
    }

    Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    void Glide(float seconds)
    {
        var blend = 1 - MathF.Exp(-SpringRate * seconds);
        if (wheelTo != default)
        {
            var offset = Approach(wheelTo, blend);
            Shift(offset);
            wheelTo = OverscrollCorrection == default ? wheelTo - offset : default;
        }
        if (speed != default)
        {
            Shift(speed * seconds);
            speed *= MathF.Pow(SpeedRetention, seconds);
            if (speed.Length() < Math.Max(20, Step * 2)) speed = default;
        }
        var back = OverscrollCorrection;
        if (back != default)
        {
            speed *= 1 - blend;
            Shift(Elastic ? Approach(back, blend) : back);
        }
        else if (Step > 0 && speed == default && wheelTo == default)
        {
            var at = Content.AnchoredPosition * Axes;
            Shift(Approach(new Vector2(MathF.Round(at.X / Step), MathF.Round(at.Y / Step)) * Step - at, blend));
        }
    }

    /// <summary>A fraction of the offset, or all of it once it is tiny.</summary>
    static Vector2 Approach(Vector2 offset, float part) => offset.Length() < 0.5f ? offset : offset * part;

    void Shift(Vector2 offset)
    {
        if (offset != default) Content.AnchoredPosition += offset;
    }

    /// <summary>
    /// The extent of the content outside the viewport: before the lower left corner and after the upper right one.
    /// </summary>
    (Vector2 Before, Vector2 After) Hidden
    {
        get
        {
            var (view, inner) = (Viewport.Area, Content.Area);
            var at = Content.LocalPosition;
            var corner = new Vector2(at.X, at.Y) + inner.Min * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
            var size = inner.Size * new Vector2(Content.LocalScale.X, Content.LocalScale.Y);
            return (view.Min - corner, corner + size - view.Max);
        }
    }

    /// <summary>The offset that undoes overscroll. Content smaller than the viewport aligns to the upper left.</summary>
    Vector2 OverscrollCorrection
    {
        get
        {
            var (before, after) = Hidden;
            var x = before.X + after.X <= 0 ? before.X : before.X < 0 ? before.X : after.X < 0 ? -after.X : 0;
            var y = before.Y + after.Y <= 0 ? -after.Y : after.Y < 0 ? -after.Y : before.Y < 0 ? before.Y : 0;
            return new Vector2(x, y) * Axes;
        }
    }
}
