using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>A note in a line, with its start and duration in steps.</summary>
/// <param name="Pitches">The pitches that sound together.</param>
readonly record struct Note(int Step, int Steps, int[] Pitches, float Gain);

/// <summary>
/// The pattern that one voice plays, as space-separated steps: a note (<c>Bb4</c>, or several as <c>C5+E5</c>); a chord degree
/// (<c>1 3 5 7 8</c>) or the whole chord (<c>x</c>), voiced at or above the note in <c>above</c>; without <c>above</c>, <c>x</c>
/// is a percussion hit. <c>o</c> is a soft hit and <c>X</c> an accent, <c>-</c> sustains, <c>.</c> rests, and <c>|</c> is
/// ignored. The pattern repeats.
/// </summary>
sealed class ScoreLine(TemplateNode node)
{
    const int HitPitch = 69;

    readonly string[] words = [.. (node["plays"] ?? throw node.Error("a line needs something to play"))
        .Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries).Where(word => word != "|")];
    readonly int? lowest = node["above"] is { } note ? NoteNamed(note, node) : null;

    public string Voice { get; } = node["voice"] ?? throw node.Error("a line needs a voice");

    /// <summary>Steps per bar.</summary>
    public int Steps { get; } = node.Read("steps", 8);

    /// <summary>Seconds per step, for sounds without bars.</summary>
    public float Step { get; } = node.Read("step", 0.1f);

    public float At { get; } = node.Read("at", 0f);

    public float Gain { get; } = node.Read("gain", 1f);

    public float Pan { get; } = node.Read("pan", 0f);

    /// <summary>The reverb send level, relative to the other lines.</summary>
    public float Room { get; } = node.Read("room", 1f);

    /// <summary>The delay between the notes of a chord, in seconds.</summary>
    public float Strum { get; } = node.Read("strum", 0f);

    public int Length => words.Length;

    public TemplateException Error(string text) => node.Error(text);

    /// <param name="chordAt">Returns the chord at a step, or null for sounds without chords.</param>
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
        if (word is "x" or "o" or "X") return lowest is { } note ? [.. Require(chord).From(note)] : [HitPitch];
        if (word is not [>= '1' and <= '9']) return [.. word.Split('+').Select(name => NoteNamed(name, node))];
        return [Require(chord).Degree(word[0] - '0', lowest ?? throw node.Error("a line that plays chords needs \"above\""))];
    }

    static int NoteNamed(string name, TemplateNode node) =>
        Chord.NoteNamed(name) ?? throw node.Error($"there is no note \"{name}\"");

    Chord Require(Chord? chord) => chord ?? throw node.Error("there are no chords for this line to play");
}
