namespace Quarnel.Engine;

/// <summary>
/// A slider or progress bar. The descendant "Fill" is filled up to the value and "Handle" is placed at it. For a progress bar,
/// set <c>interactable="no"</c>.
/// </summary>
public sealed class Slider : Control, IPointerDown, IDrag
{
    RectTransform? handle;
    Image? fill;
    float value, min, max = 1;

    public float Min
    {
        get => min;
        set
        {
            min = value;
            Show();
        }
    }

    public float Max
    {
        get => max;
        set
        {
            max = value;
            Show();
        }
    }

    /// <summary>Rounds the value to whole numbers.</summary>
    public bool Whole { get; set; }

    /// <summary>Runs from the bottom to the top.</summary>
    public bool IsVertical { get; set; }

    public float Value
    {
        get => Math.Clamp(value, min, Math.Max(min, max));
        set
        {
            var before = Value;
            Set(value);
            if (IsActiveAndEnabled && Value != before) Changed?.Invoke(Value);
        }
    }

    /// <summary>The value normalized to the range 0 to 1.</summary>
    public float NormalizedValue => max > min ? (Value - min) / (max - min) : 0;

    public Action<float>? Changed { get; set; }

    /// <summary>Sets the value without raising <see cref="Changed"/>.</summary>
    public void Set(float newValue)
    {
        value = Whole ? MathF.Round(newValue) : newValue;
        Show();
    }

    public void OnPointerDown(Pointer pointer) => Follow(pointer);

    public void OnDrag(Pointer pointer) => Follow(pointer);

    bool IDrag.TakesDrag(Pointer pointer) => IsUsable;

    protected override void Awake()
    {
        fill = Transform.FindDeep("Fill")?.Object.Get<Image>();
        handle = Transform.FindDeep("Handle") as RectTransform;
        if (fill != null)
        {
            fill.Kind = ImageKind.Filled;
            fill.FillDirection = IsVertical ? FillMethod.Up : FillMethod.Right;
        }
        Show();
    }

    void Follow(Pointer pointer)
    {
        if (!IsUsable) return;
        var track = handle?.Parent as RectTransform ?? Rect;
        var (at, area) = (track.FromCanvas(pointer.Position), track.Area);
        var part = IsVertical ? (at.Y - area.Min.Y) / area.Size.Y : (at.X - area.Min.X) / area.Size.X;
        Value = min + Math.Clamp(part, 0, 1) * (max - min);
    }

    void Show()
    {
        if (fill != null) fill.FillAmount = NormalizedValue;
        if (handle != null) handle.Anchor = IsVertical ? Anchor.At(0.5f, NormalizedValue) : Anchor.At(NormalizedValue, 0.5f);
    }
}
