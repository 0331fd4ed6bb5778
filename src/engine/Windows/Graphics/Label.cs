using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Shows a text. It may hold the tags <c>&lt;color=#E85D4A&gt;</c>, <c>&lt;size=48&gt;</c> and <c>&lt;b&gt;</c>.
/// </summary>
public sealed class Label : Graphic
{
    static readonly PlainMeasures plain = new();
    static readonly Material disabled = new("Disabled", Material.Gray);

    readonly TextRun run = new() { Look = new(600, Color.White, Color.White) };
    Vector2 laidOutFor = new(float.NaN);

    public Label() => TakesTouches = false;

    /// <summary>Of all letters that no tag colours.</summary>
    [Written("textColor")]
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

    /// <summary>Height of the letters in canvas units.</summary>
    public float FontSize { get; set => Change(ref field, value); } = 36;

    /// <summary>From 600, as thick as running text, upwards.</summary>
    public int Weight { get; set => Change(ref field, value); } = 600;

    public Align Align { get; set => Change(ref field, value); } = Align.Left;

    /// <summary>Goes on in a new line where the rectangle ends.</summary>
    public bool Wrap { get; set => Change(ref field, value); } = true;

    /// <summary>Text that does not fit its rectangle becomes smaller, down to this size; 0 lets it reach out.</summary>
    public float MinFontSize { get; set => Change(ref field, value); }

    /// <summary>What has no room is left away, with an ellipsis.</summary>
    public bool Cut { get; set => Change(ref field, value); }

    /// <summary>From line to line, in parts of the font size.</summary>
    public float LineHeight { get; set => Change(ref field, value); } = 1.2f;

    /// <summary>Added between letters, in parts of the font size.</summary>
    public float Spacing { get; set => Change(ref field, value); }

    /// <summary>Room in the rectangle that stays free at left, bottom, right and top.</summary>
    [Written("textPadding")]
    public Vector4 Padding { get; set => Change(ref field, value); }

    /// <summary>Whether tags are understood; switched off for what players write.</summary>
    public bool IsRich { get; set => Change(ref field, value); } = true;

    /// <summary>The colour of the line round the letters; clear for none.</summary>
    public Color Outline { get; set => Change(ref field, value); } = Color.Clear;

    /// <summary>In parts of the font size; half of it is seen.</summary>
    public float OutlineWidth { get; set => Change(ref field, value); } = 0.17f;

    /// <summary>How much lower the outline stands a second time, in parts of the font size.</summary>
    public float OutlineDrop { get; set => Change(ref field, value); }

    /// <summary>How many letters are seen, blanks included: a typewriter counts this up to <see cref="LetterCount"/>.</summary>
    public int LettersShown { get; set; } = int.MaxValue;

    /// <summary>The letters of the text without its tags.</summary>
    public int LetterCount => Run.Glyphs.Count;

    /// <summary>What the text takes up in one line, or in several where it says so.</summary>
    public Vector2 PreferredSize => Read().Measure(float.PositiveInfinity) + Around;

    /// <summary>The letters in their places.</summary>
    public TextRun Run
    {
        get
        {
            if (Rect.Size is var size && size != laidOutFor) LayOut(size);
            return run;
        }
    }

    /// <summary>Nothing of the text is seen outside its room.</summary>
    internal bool IsClipped { get; set; }

    /// <summary>Moves the text within its room, to the right.</summary>
    internal float Shift { get; set; }

    /// <summary>The part of the rectangle that the text has.</summary>
    internal Vector2 Room => Rect.Size - Around;

    Vector2 Around => new(Padding.X + Padding.Z, Padding.Y + Padding.W);

    IFontMeasures Font => World.ServiceOrNull<IFontMeasures>() ?? plain;

    protected internal override float MeasureWidth() => Text == "" ? 0 : MathF.Ceiling(PreferredSize.X);

    protected internal override float MeasureHeight(float width) => Text == "" ? 0 : Read().Measure(width - Around.X).Y + Around.Y;

    protected internal override void Draw(in CanvasPen pen)
    {
        if (Text == "") return;
        var drawn = Run;
        drawn.Shown = LettersShown;
        var place = ToRoom(pen.Place);
        if (IsClipped) pen.Painter.PushClip(Room, place);
        pen.Painter.Draw(drawn, ToText(place), pen.Fade(Color.White.WithAlpha(Color.A)), Material ?? (pen.IsDisabled ? disabled : null));
        if (IsClipped) pen.Painter.PopClip();
    }

    /// <summary>The place of the text's room, by that of the rectangle.</summary>
    internal Matrix3x2 ToRoom(in Matrix3x2 place) => Moved(place, new Vector2(Padding.X - Padding.Z, Padding.Y - Padding.W) / 2);

    /// <summary>The place of the letters, by that of their room.</summary>
    internal Matrix3x2 ToText(in Matrix3x2 place) => Moved(place, new(Shift, 0));

    static Matrix3x2 Moved(Matrix3x2 place, Vector2 way)
    {
        if (way != default) place.Translation += Vector2.TransformNormal(way, place);
        return place;
    }

    /// <summary>Where a letter begins, from the middle of the text's room; for the one after the last, where the text ends.</summary>
    internal float PlaceOf(int letter)
    {
        var glyphs = Run.Glyphs;
        if (letter < glyphs.Count) return glyphs[letter].Position.X;
        if (glyphs.Count == 0) return (Align.X - 0.5f) * Room.X;
        var last = glyphs[^1];
        return last.Position.X + Font.Advance(last.Rune, last.Weight) * last.Size;
    }

    void LayOut(Vector2 size)
    {
        laidOutFor = size;
        var room = size - Around;
        var layout = Read();
        if (MinFontSize > 0 && MinFontSize < FontSize) Shrink(layout, room);
        layout.Place(room, run);
        var hasOutline = Outline.A > 0;
        run.Look = new(Weight, Color.White, Color.White, Outline, hasOutline ? OutlineWidth : 0, hasOutline ? OutlineDrop : 0);
    }

    void Shrink(TextLayout layout, Vector2 room)
    {
        var size = FontSize;
        while (size > MinFontSize && layout.Measure(room.X) is var needs && (needs.X > room.X + 0.5f || needs.Y > room.Y + 0.5f))
        {
            // A text in one line fits after one step; wrapped ones come close in a few.
            var factor = needs.X > room.X + 0.5f ? room.X / needs.X : MathF.Sqrt(room.Y / needs.Y);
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
