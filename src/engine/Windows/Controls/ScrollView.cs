using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// A window onto something bigger. It moves the object named "Content" within that object's parent; games may move it as well,
/// by its place or by <see cref="NormalizedPosition"/>. Buttons inside take taps, everything else is a drag.
/// </summary>
public sealed class ScrollView : Component, IDrag, IWheel, IUpdate
{
    /// <summary>The part of its speed that a thrown content keeps after a second.</summary>
    const float KeptSpeed = 0.1f;

    /// <summary>How fast content that was pulled too far comes back, and how fast it goes to a step.</summary>
    const float Pull = 12;

    const float WheelWay = 160;

    RectTransform? content;
    Vector2 speed, pulled, wheelTo, told;
    bool isHeld;

    public bool Vertical { get; set; } = true;

    public bool Horizontal { get; set; }

    /// <summary>Goes on after the finger has thrown it.</summary>
    public bool Inertia { get; set; } = true;

    /// <summary>Gives a little at its ends and comes back.</summary>
    public bool Elastic { get; set; } = true;

    /// <summary>Comes to rest at whole multiples of this way; 0 lets it rest anywhere.</summary>
    public float Step { get; set; }

    /// <summary>Hears where the content is, as <see cref="NormalizedPosition"/>, whenever it has moved.</summary>
    public Action<Vector2>? Moved { get; set; }

    /// <summary>What is moved: the object named "Content" in here.</summary>
    public RectTransform Content => content ??= (RectTransform)(Transform.FindDeep("Content")
        ?? throw new InvalidOperationException($"{Object} has no \"Content\" to scroll"));

    /// <summary>What the content is seen through.</summary>
    public RectTransform Viewport => (RectTransform)Content.Parent!;

    /// <summary>From 0,0, the content's left and lower end is seen, to 1,1, its right and upper end.</summary>
    public Vector2 NormalizedPosition
    {
        get
        {
            var (before, after) = Hidden;
            return new(Part(before.X, after.X, 0), Part(before.Y, after.Y, 1));

            static float Part(float before, float after, float otherwise) =>
                before + after > 0.5f ? Math.Clamp(before / (before + after), 0, 1) : otherwise;
        }
        set
        {
            var (before, after) = Hidden;
            var hidden = Vector2.Max(before + after, Vector2.Zero);
            Shift(before - hidden * value);
            speed = wheelTo = default;
        }
    }

    /// <summary>Puts a part of the content into view.</summary>
    /// <param name="align">Where in the view it then lies, as far as the content reaches.</param>
    public void ScrollTo(RectTransform part, Align align)
    {
        var (view, size) = (Viewport, part.Size);
        var at = view.FromCanvas(part.Middle) - view.Area.Min - size / 2;
        Shift(new Vector2(align.X, align.Y) * (view.Size - size) - at);
        Shift(Beyond);
        speed = wheelTo = default;
    }

    bool IDrag.TakesDrag(Pointer pointer)
    {
        var way = Vector2.Abs(pointer.Position - pointer.Start);
        return way.X > way.Y ? Horizontal : Vertical;
    }

    public void OnTouch(Pointer pointer) => speed = wheelTo = default;

    public void OnBeginDrag(Pointer pointer) => isHeld = true;

    public void OnDrag(Pointer pointer)
    {
        var way = pointer.Delta * Ways;
        var (view, beyond) = (Viewport.Size, Vector2.Abs(Beyond));
        // The further it is pulled out, the harder it goes.
        if (Elastic) way *= new Vector2(Ease(beyond.X / view.X), Ease(beyond.Y / view.Y));
        Shift(way);
        if (!Elastic) Shift(Beyond);
        pulled += way;

        static float Ease(float part) => part <= 0 ? 1 : 0.55f / (1 + 4 * part);
    }

    public void OnEndDrag(Pointer pointer)
    {
        (isHeld, pulled) = (false, default);
        if (!Inertia) speed = default;
    }

    public void OnWheel(float notches) => wheelTo += (Vertical ? new Vector2(0, -notches) : new Vector2(notches, 0)) * WheelWay;

    public void Update()
    {
        var seconds = Math.Max(World.Time.RealDelta, 0.001f);
        if (isHeld) speed = Vector2.Lerp(speed, pulled / seconds, Math.Min(1, seconds * 20));
        else Glide(seconds);
        pulled = default;
        var at = Content.AnchoredPosition;
        if (at == told) return;
        told = at;
        Moved?.Invoke(NormalizedPosition);
    }

    protected override void OnEnable()
    {
        if (Transform.FindDeep("Content") is RectTransform moved) moved.IsScrolled = true;
    }

    protected override void OnDisable() => (isHeld, speed, wheelTo) = (false, default, default);

    Vector2 Ways => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    void Glide(float seconds)
    {
        var nearer = 1 - MathF.Exp(-Pull * seconds);
        if (wheelTo != default)
        {
            var way = Near(wheelTo, nearer);
            Shift(way);
            wheelTo = Beyond == default ? wheelTo - way : default;
        }
        if (speed != default)
        {
            Shift(speed * seconds);
            speed *= MathF.Pow(KeptSpeed, seconds);
            if (speed.Length() < Math.Max(20, Step * 2)) speed = default;
        }
        var back = Beyond;
        if (back != default)
        {
            speed *= 1 - nearer;
            Shift(Elastic ? Near(back, nearer) : back);
        }
        else if (Step > 0 && speed == default && wheelTo == default)
        {
            var at = Content.AnchoredPosition * Ways;
            Shift(Near(new Vector2(MathF.Round(at.X / Step), MathF.Round(at.Y / Step)) * Step - at, nearer));
        }
    }

    /// <summary>A part of the way, or the last bit of it.</summary>
    static Vector2 Near(Vector2 way, float part) => way.Length() < 0.5f ? way : way * part;

    void Shift(Vector2 way)
    {
        if (way != default) Content.AnchoredPosition += way;
    }

    /// <summary>How much of the content is hidden before the left and lower edge, and after the right and upper one.</summary>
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

    /// <summary>The way back from where the content may not stay; one that is smaller than the view lies at its left and upper edge.</summary>
    Vector2 Beyond
    {
        get
        {
            var (before, after) = Hidden;
            var x = before.X + after.X <= 0 ? before.X : before.X < 0 ? before.X : after.X < 0 ? -after.X : 0;
            var y = before.Y + after.Y <= 0 ? -after.Y : after.Y < 0 ? -after.Y : before.Y < 0 ? before.Y : 0;
            return new Vector2(x, y) * Ways;
        }
    }
}
