using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>What a line plays from a moment on.</summary>
/// <param name="Start">Seconds from the beginning.</param>
/// <param name="Step">Seconds of a step.</param>
/// <param name="Steps">How many it plays.</param>
/// <param name="Swing">How far every other step comes late, in steps.</param>
/// <param name="Looseness">Seconds by which people miss the beat.</param>
sealed record Take(Line Line, float Start, float Step, int Steps, Func<int, Chord?> ChordAt, float Swing = 0, float Looseness = 0);

/// <summary>
/// All that is played in a sound. A <c>&lt;sound&gt;</c> holds lines that begin together. Music has a tempo, <c>beats</c> a minute, four to a
/// bar, and sections with chords, one a bar or two as <c>Gm7,C7</c>; <c>order</c> says how they follow.
/// </summary>
sealed class Score
{
    readonly List<Take> takes = [];

    public Score(TemplateNode sound)
    {
        IsMusic = sound["beats"] != null;
        if (IsMusic) AddSections(sound);
        else takes.AddRange(LinesOf(sound).Select(line => new Take(line, line.At, line.Step, line.Length, _ => null)));
    }

    public IReadOnlyList<Take> Takes => takes;

    /// <summary>Music runs from its end into its beginning.</summary>
    public bool IsMusic { get; }

    /// <summary>Seconds of a piece of music.</summary>
    public float Seconds { get; private set; }

    void AddSections(TemplateNode sound)
    {
        var bar = 4 * 60 / sound.Read("beats", 100f);
        var swing = sound.Read("swing", 0f);
        var sections = sound.Children.Where(child => child.Tag == "section").ToDictionary(child => child["name"] ?? "");
        foreach (var name in (sound["order"] ?? string.Join(' ', sections.Keys)).Split(' '))
        {
            var section = sections.GetValueOrDefault(name) ?? throw sound.Error($"there is no section \"{name}\"");
            var bars = ReadChords(section);
            foreach (var line in LinesOf(section))
            {
                takes.Add(new(line, Seconds + line.At, bar / line.Steps, bars.Length * line.Steps,
                    step => ChordAt(bars, (float)step / line.Steps), swing, Looseness: 0.004f));
            }
            Seconds += bars.Length * bar;
        }
    }

    static IEnumerable<Line> LinesOf(TemplateNode node)
    {
        foreach (var child in node.Children)
        {
            if (child.Tag == "line") yield return new Line(child);
            else if (child.Tag == "group") foreach (var line in LinesOf(child)) yield return line;
            else throw child.Error($"<{child.Tag}> is neither a line nor a group of lines");
        }
    }

    static Chord[][] ReadChords(TemplateNode section)
    {
        try
        {
            return [.. (section["chords"] ?? "").Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)
                .Where(word => word != "|").Select(bar => bar.Split(',').Select(Chord.Named).ToArray())];
        }
        catch (FormatException error)
        {
            throw section.Error(error.Message);
        }
    }

    static Chord ChordAt(Chord[][] bars, float time) => bars[(int)time][(int)(time % 1 * bars[(int)time].Length)];
}
