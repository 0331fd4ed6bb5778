namespace Quarnel.Engine;

/// <summary>
/// A value on a line: a bar that shows progress, or something to set by finger. The image named "Fill" in it is filled up to the
/// value, and what is named "Handle" stands there. A bar that is only looked at says <c>interactable="no"</c>.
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

    /// <summary>Takes whole numbers only.</summary>
    public bool Whole { get; set; }

    /// <summary>Runs from the bottom to the top.</summary>
    public bool IsUpright { get; set; }

    public float Value
    {
        get => Math.Clamp(value, min, Math.Max(min, max));
        set
        {
            var before = Value;
            Set(value);
            if (IsWorking && Value != before) Changed?.Invoke(Value);
        }
    }

    /// <summary>The value as a part of the way, from 0 to 1.</summary>
    public float Part => max > min ? (Value - min) / (max - min) : 0;

    public Action<float>? Changed { get; set; }

    /// <summary>Changes the value without telling anyone.</summary>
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
        if (fill != null) (fill.Kind, fill.FillWay) = (ImageKind.Filled, IsUpright ? FillMethod.Up : FillMethod.Right);
        Show();
    }

    void Follow(Pointer pointer)
    {
        if (!IsUsable) return;
        var line = handle?.Parent as RectTransform ?? Rect;
        var (at, area) = (line.FromCanvas(pointer.Position), line.Area);
        var part = IsUpright ? (at.Y - area.Min.Y) / area.Size.Y : (at.X - area.Min.X) / area.Size.X;
        Value = min + Math.Clamp(part, 0, 1) * (max - min);
    }

    void Show()
    {
        if (fill != null) fill.FillAmount = Part;
        if (handle != null) handle.Anchor = IsUpright ? Anchor.At(0.5f, Part) : Anchor.At(Part, 0.5f);
    }
}
