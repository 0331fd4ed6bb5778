using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Shows a text. It may hold the tags <c>&lt;color=#E85D4A&gt;</c>, <c>&lt;size=48&gt;</c> and <c>&lt;b&gt;</c>.
/// </summary>
public sealed class Label : Graphic
{
    static readonly FallbackFontMetrics plain = new();

    readonly TextRun run = new() { Appearance = new(600, Color.White, Color.White) };
    Vector2 laidOutFor = new(float.NaN);

    public Label() => TakesTouches = false;

    /// <summary>The color of text outside color tags.</summary>
    [TemplateName("textColor")]
    public override Color Color
    {
        get => base.Color;
        set
        {
            if (base.Color.WithAlpha(1) != value.WithAlpha(1)) laidOutFor = new(float.NaN);
            base.Color = value;
        }
    }

    public string Text { get; set => Change(ref field, value ?? ""); } = "";

    /// <summary>In canvas units.</summary>
    public float FontSize { get; set => Change(ref field, value); } = 36;

    /// <summary>The font weight; 600 is body text.</summary>
    public int Weight { get; set => Change(ref field, value); } = 600;

    public Align Align { get; set => Change(ref field, value); } = Align.Left;

    public bool Wrap { get; set => Change(ref field, value); } = true;

    /// <summary>Text that does not fit shrinks down to this size; 0 disables shrinking.</summary>
    public float MinFontSize { get; set => Change(ref field, value); }

    /// <summary>Truncates text that does not fit, with an ellipsis.</summary>
    public bool Cut { get; set => Change(ref field, value); }

    /// <summary>A multiple of the font size.</summary>
    public float LineHeight { get; set => Change(ref field, value); } = 1.2f;

    /// <summary>Extra letter spacing, as a fraction of the font size.</summary>
    public float Spacing { get; set => Change(ref field, value); }

    /// <summary>Left, bottom, right, top.</summary>
    [TemplateName("textPadding")]
    public Vector4 Padding { get; set => Change(ref field, value); }

    /// <summary>Whether tags are parsed. Turn it off for text that players enter.</summary>
    public bool IsRich { get; set => Change(ref field, value); } = true;

    /// <summary>The outline color; clear for no outline.</summary>
    public Color Outline { get; set => Change(ref field, value); } = Color.Clear;

    /// <summary>A fraction of the font size. The letters cover the inner half.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); } = 0.17f;

    /// <summary>The downward offset of a second copy of the outline, as a fraction of the font size.</summary>
    public float OutlineDrop { get; set => Change(ref field, value); }

    /// <summary>The number of visible characters, including spaces. Raise it for a typewriter effect.</summary>
    public int LettersShown { get; set; } = int.MaxValue;

    /// <summary>The size of the text without wrapping.</summary>
    public Vector2 PreferredSize => Read().Measure(float.PositiveInfinity) + PaddingSize;

    /// <summary>The laid-out glyphs.</summary>
    public TextRun Run
    {
        get
        {
            if (Rect.Size is var size && size != laidOutFor) LayOut(size);
            return run;
        }
    }

    /// <summary>Clips the text to the padded rectangle.</summary>
    internal bool IsClipped { get; set; }

    /// <summary>Horizontal scroll offset of the text.</summary>
    internal float Shift { get; set; }

    /// <summary>The size of the rectangle minus the padding.</summary>
    internal Vector2 InnerSize => Rect.Size - PaddingSize;

    Vector2 PaddingSize => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    IFontMetrics Font => World.ServiceOrNull<IFontMetrics>() ?? plain;

    protected internal override float MeasureWidth() => Text == "" ? 0 : MathF.Ceiling(PreferredSize.X);

    protected internal override float MeasureHeight(float width) =>
        Text == "" ? 0 : Read().Measure(width - PaddingSize.X).Y + PaddingSize.Y;

    protected internal override void Draw(in CanvasPen pen)
    {
        if (Text == "") return;
        var drawn = Run;
        drawn.Shown = LettersShown;
        var matrix = ToInner(pen.Place);
        if (IsClipped) pen.Painter.PushClip(InnerSize, matrix);
        pen.Painter.Draw(drawn, ToText(matrix), pen.Fade(Color.White.WithAlpha(Color.A)),
            pen.IsDisabled ? gray : MaterialFor(pen));
        if (IsClipped) pen.Painter.PopClip();
    }

    /// <summary>Converts the rectangle's matrix to that of the padded area.</summary>
    internal Matrix3x2 ToInner(in Matrix3x2 matrix) =>
        Moved(matrix, new Vector2(Padding.X - Padding.Z, Padding.Y - Padding.W) / 2);

    /// <summary>Converts the padded area's matrix to that of the scrolled text.</summary>
    internal Matrix3x2 ToText(in Matrix3x2 matrix) => Moved(matrix, new(Shift, 0));

    static Matrix3x2 Moved(Matrix3x2 matrix, Vector2 offset)
    {
        if (offset != default) matrix.Translation += Vector2.TransformNormal(offset, matrix);
        return matrix;
    }

    /// <summary>
    /// The x of a character relative to the center of the padded area. The index after the last gives the end of the text.
    /// </summary>
    internal float CharacterX(int letter)
    {
        var glyphs = Run.Glyphs;
        if (letter < glyphs.Count) return glyphs[letter].Position.X;
        if (glyphs.Count == 0) return (Align.X - 0.5f) * InnerSize.X;
        var last = glyphs[^1];
        return last.Position.X + Font.Advance(last.Rune, last.Weight) * last.Size;
    }

    void LayOut(Vector2 size)
    {
        laidOutFor = size;
        var inner = size - PaddingSize;
        var layout = Read();
        if (MinFontSize > 0 && MinFontSize < FontSize) Shrink(layout, inner);
        layout.Place(inner, run);
        var hasOutline = Outline.A > 0;
        run.Appearance = new(Weight, Color.White, Color.White, Outline, hasOutline ? OutlineWidth : 0,
            hasOutline ? OutlineDrop : 0);
    }

    void Shrink(TextLayout layout, Vector2 inner)
    {
        var size = FontSize;
        while (size > MinFontSize && layout.Measure(inner.X) is var needs
            && (needs.X > inner.X + 0.5f || needs.Y > inner.Y + 0.5f))
        {
            // A single line fits after one step; wrapped text converges in a few.
            var factor = needs.X > inner.X + 0.5f ? inner.X / needs.X : MathF.Sqrt(inner.Y / needs.Y);
            var next = Math.Max(MinFontSize, size * Math.Min(factor, 0.98f));
            layout.Scale(next / size);
            size = next;
        }
    }

    TextLayout Read() => TextLayout.Current.Read(
        Text, IsRich, new Letter(0, FontSize, Color.WithAlpha(1), Weight), new(Wrap, Cut, LineHeight, Spacing, Align), Font);

    void Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        laidOutFor = new(float.NaN);
        MarkContent();
    }
}
