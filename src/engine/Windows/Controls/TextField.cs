/*
 * Edits one line of text in a buffer and mirrors it to a label, whose glyph positions serve hit
 * testing and drawing. While the field is selected, Update passes on typed characters and editing
 * keys, and their text changes end in Replace, which updates buffer, caret and label before
 * raising Changed. Caret and Anchor are indices into the buffer; equal values mean no selection.
 * The caret graphic reads them as it draws and sets the label's Shift, which pointer hits then
 * take into account.
 */
using System.Numerics;
using System.Text;

namespace Quarnel.Engine;

/// <summary>The characters that a text field accepts.</summary>
public enum TextKind
{
    Any,

    /// <summary>Digits with an optional leading minus.</summary>
    Number,

    /// <summary>Letters of all languages, digits and underscores.</summary>
    Name,
}

/// <summary>
/// A single-line text input that uses the label on the same object. The descendant "Placeholder" shows while it is empty. A tap
/// places the caret, a drag or Shift selects, and Enter submits.
/// </summary>
public sealed class TextField : Control, IPointerDown, IDrag, IUpdate
{
    const float RepeatAfter = 0.4f, RepeatEvery = 0.035f;

    readonly StringBuilder buffer = new();
    Label label = null!;
    SceneObject? placeholder;
    /// <summary>
    /// Time left until a held key acts again. One countdown serves all editing keys, so a new press
    /// restarts it.
    /// </summary>
    float repeatIn;

    public string Text
    {
        get => buffer.ToString();
        // Bypasses Limit and Takes and does not raise Changed. Null empties the field.
        set
        {
            buffer.Clear().Append(value);
            Caret = buffer.Length;
            Anchor = buffer.Length;
            Show();
        }
    }

    /// <summary>Maximum number of characters; 0 for no limit.</summary>
    public int Limit { get; set; }

    public TextKind Takes { get; set; }

    /// <summary>Whether the field has the keyboard focus.</summary>
    public bool IsActive => IsUsable && World.Service<Pointers>().Selected == Object;

    public Action<string>? Changed { get; set; }

    /// <summary>Raised when the player presses Enter.</summary>
    public Action<string>? Submitted { get; set; }

    /// <summary>The index of the character after the caret.</summary>
    public int Caret { get; private set; }

    /// <summary>Where the selection began; the caret is its other end.</summary>
    public int Anchor { get; private set; }

    int First => Math.Min(Caret, Anchor);

    int Last => Math.Max(Caret, Anchor);

    /// <summary>Lets the player type without a tap on the field.</summary>
    public void Focus() => World.Service<Pointers>().Selected = Object;

    public void SelectAll()
    {
        Anchor = 0;
        Caret = buffer.Length;
    }

    /// <summary>
    /// Collapses the selection at the tap; a drag then moves only the caret, so Anchor keeps the
    /// starting point.
    /// </summary>
    public void OnPointerDown(Pointer pointer) => Caret = Anchor = At(pointer.Position);

    public void OnDrag(Pointer pointer) => Caret = At(pointer.Position);

    public void Update()
    {
        if (!IsActive) return;
        var input = World.Service<Input>();
        if (input.Typed != "") Write(input.Typed);
        if (input.IsPressed(Key.Enter)) Submit();
        else if (input.IsHeld(Key.Control) && input.IsPressed(Key.A)) SelectAll();
        foreach (var key in editing)
        {
            // A press acts at once and waits 0.4; after that the key acts each time the countdown
            // runs out, at most once per update.
            if (input.IsPressed(key)) repeatIn = RepeatAfter;
            else if (!input.IsHeld(key) || (repeatIn -= World.Time.RealDelta) > 0) continue;
            else repeatIn = RepeatEvery;
            Edit(key, input.IsHeld(Key.Shift));
        }
    }

    protected override void Awake()
    {
        label = Object.GetOrAdd<Label>();
        label.IsRich = false;
        label.Wrap = false;
        label.IsClipped = true;
        placeholder = Transform.FindDeep("Placeholder")?.Object;
        Object.GetOrAdd<TextCaret>();
        // Adopts the label's initial text unless Text was already set.
        if (buffer.Length == 0 && label.Text != "") buffer.Append(label.Text);
        Show();
    }

    static readonly Key[] editing = [Key.Backspace, Key.Delete, Key.Left, Key.Right, Key.Home, Key.End];

    void Edit(Key key, bool selects)
    {
        switch (key)
        {
            case Key.Backspace or Key.Delete:
                // Without a selection, selects the neighbor to delete: Backspace with the caret at
                // 3 moves Anchor to 2. At either end of the text the clamp leaves nothing
                // selected, and Replace does nothing.
                if (First == Last) Anchor = Math.Clamp(Caret + (key == Key.Delete ? 1 : -1), 0, buffer.Length);
                Replace("");
                return;
            // Without Shift, an arrow key first collapses a selection to its edge instead of
            // moving by one.
            case Key.Left: Caret = !selects && First != Last ? First : Math.Max(0, Caret - 1); break;
            case Key.Right: Caret = !selects && First != Last ? Last : Math.Min(buffer.Length, Caret + 1); break;
            case Key.Home: Caret = 0; break;
            case Key.End: Caret = buffer.Length; break;
        }
        if (!selects) Anchor = Caret;
    }

    void Write(string typed)
    {
        var accepted = string.Concat(typed.Where(Accepts));
        // Selected characters count as free room because they get replaced: with Limit 5, a full
        // buffer and 2 selected, 2 typed characters fit. The lower bound of 0 covers text set
        // beyond the limit.
        if (Limit > 0) accepted = accepted[..Math.Clamp(Limit - buffer.Length + Last - First, 0, accepted.Length)];
        if (accepted != "") Replace(accepted);
    }

    bool Accepts(char letter) => !char.IsControl(letter) && !char.IsSurrogate(letter) && Takes switch
    {
        TextKind.Number => char.IsAsciiDigit(letter) || letter == '-' && First == 0,
        TextKind.Name => char.IsLetterOrDigit(letter) || letter == '_',
        _ => true,
    };

    void Replace(string with)
    {
        var first = First;
        if (first == Last && with == "") return;
        buffer.Remove(first, Last - first).Insert(first, with);
        // Caret and label are updated before Changed, so a handler sees the finished edit and may
        // set Text itself.
        Caret = Anchor = first + with.Length;
        Show();
        Changed?.Invoke(Text);
    }

    void Submit()
    {
        // Focus is dropped first, so a handler can call Focus to keep the player typing.
        World.Service<Pointers>().Selected = null;
        Submitted?.Invoke(Text);
    }

    int At(Vector2 canvasPoint)
    {
        // Maps the canvas point into the scrolled text's space. A matrix without an inverse leaves
        // the caret where it is.
        if (!Matrix3x2.Invert(label.ToText(label.ToInner(Rect.FromCenter)), out var toText)) return Caret;
        var x = Vector2.Transform(canvasPoint, toText).X;
        // Picks the gap nearest to x by comparing with character midpoints: for characters
        // starting at 0 and 10, x = 4 gives index 0 and x = 6 gives 1.
        for (var i = 0; i < buffer.Length; i++)
            if (x < (label.CharacterX(i) + label.CharacterX(i + 1)) / 2)
                return i;
        return buffer.Length;
    }

    void Show()
    {
        // Text may be set before Awake has found the label; Awake calls Show again.
        if (label == null!) return;
        label.Text = Text;
        placeholder?.SetActive(buffer.Length == 0);
    }
}

/// <summary>Draws the caret and selection of the text field on its object, and scrolls the caret into view.</summary>
public sealed class TextCaret : Graphic
{
    const float Width = 4;

    static readonly Color selection = Color.Parse("2E8FEA66");

    public TextCaret()
    {
        TakesTouches = false;
        Color = Color.Parse("0E7688");
    }

    protected internal override void Draw(in CanvasPen pen)
    {
        if (Object.Get<TextField>() is not { IsActive: true } field || Object.Get<Label>() is not { } label) return;
        var (caret, anchor) = (label.CharacterX(field.Caret), label.CharacterX(field.Anchor));
        var half = label.InnerSize.X / 2 - Width;
        // Scrolls only as far as needed: with half = 100, a caret at 130 and no shift, Shift
        // becomes -30 and the caret sits at the right edge.
        if (Math.Abs(caret + label.Shift) > half) label.Shift = Math.Clamp(label.Shift, -half - caret, half - caret);
        var room = label.ToInner(pen.Place);
        var (onText, height) = (pen with { Place = label.ToText(room) }, label.FontSize * 0.6f);
        // Clips to the unscrolled area, while the fills below move with the text.
        pen.Painter.PushClip(label.InnerSize, room);
        if (caret != anchor)
            onText.Fill(new(new(Math.Min(caret, anchor), -height), new(Math.Max(caret, anchor), height)), selection);
        if (World.Time.RealNow % 1 < 0.6)
            onText.Fill(new(new(caret - Width / 2, -height), new(caret + Width / 2, height)), Color);
        pen.Painter.PopClip();
    }
}
