using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>A note of a line: when it begins and how long it is held, in steps.</summary>
/// <param name="Pitches">All that sound together.</param>
readonly record struct Note(int Step, int Steps, int[] Pitches, float Gain);

/// <summary>
/// What one voice plays, step by step, divided by blanks: a note (<c>Bb4</c>, several as <c>C5+E5</c>); the root, third or fifth of the
/// chord (<c>1 3 5 7 8</c>) or the whole chord (<c>x</c>), at the note <c>above</c> or higher; a hit for a voice without one. <c>o</c> is a soft
/// hit and <c>X</c> a strong one, <c>-</c> holds on, <c>.</c> rests, <c>|</c> is for the eye. A row that ends begins again.
/// </summary>
sealed class Line(TemplateNode node)
{
    const int HitPitch = 69;

    readonly string[] words = [.. (node["plays"] ?? throw node.Error("a line needs something to play"))
        .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(word => word != "|")];
    readonly int? lowest = node["above"] is { } note ? NoteNamed(note, node) : null;

    public string Voice { get; } = node["voice"] ?? throw node.Error("a line needs a voice");

    /// <summary>Steps in a bar.</summary>
    public int Steps { get; } = node.Read("steps", 8);

    /// <summary>Seconds of a step, for sounds that have no bars.</summary>
    public float Step { get; } = node.Read("step", 0.1f);

    public float At { get; } = node.Read("at", 0f);

    public float Gain { get; } = node.Read("gain", 1f);

    public float Pan { get; } = node.Read("pan", 0f);

    /// <summary>How much of it the room answers, compared with the rest.</summary>
    public float Room { get; } = node.Read("room", 1f);

    /// <summary>Seconds from one note of a chord to the next.</summary>
    public float Strum { get; } = node.Read("strum", 0f);

    public int Length => words.Length;

    public TemplateException Error(string text) => node.Error(text);

    /// <param name="chordAt">The chord at a step; none for sounds without chords.</param>
    public IEnumerable<Note> Notes(int steps, Func<int, Chord?> chordAt)
    {
        for (var step = 0; step < steps; step++)
        {
            var word = words[step % words.Length];
            if (word is "-" or ".") continue;
            var held = 1;
            while (step + held < steps && words[(step + held) % words.Length] == "-") held++;
            yield return new Note(step, held, Pitches(word, chordAt(step)), word switch { "o" => 0.5f, "X" => 1.4f, _ => 1 });
        }
    }

    int[] Pitches(string word, Chord? chord)
    {
        if (word is "x" or "o" or "X") return lowest is { } note ? [.. Needed(chord).From(note)] : [HitPitch];
        if (word is not [>= '1' and <= '9']) return [.. word.Split('+').Select(name => NoteNamed(name, node))];
        return [Needed(chord).Degree(word[0] - '0', lowest ?? throw node.Error("a line that plays chords says above which note"))];
    }

    static int NoteNamed(string name, TemplateNode node) =>
        Chord.NoteNamed(name) ?? throw node.Error($"there is no note \"{name}\"");

    Chord Needed(Chord? chord) => chord ?? throw node.Error("there are no chords for this line to play");
}
