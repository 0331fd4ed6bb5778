using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>One scheduled performance of a line.</summary>
/// <param name="Start">Start time in seconds.</param>
/// <param name="Step">Seconds per step.</param>
/// <param name="Steps">The number of steps to play.</param>
/// <param name="Swing">The delay of every second step, in steps.</param>
/// <param name="Looseness">Random timing variation in seconds.</param>
sealed record Take(
    ScoreLine Line, float Start, float Step, int Steps, Func<int, Chord?> ChordAt, float Swing = 0, float Looseness = 0);

/// <summary>
/// All takes of a sound. The lines of a plain <c>&lt;sound&gt;</c> start together. Music has a tempo (<c>beats</c> per minute,
/// four per bar) and sections with chords, one per bar or two written as <c>Gm7,C7</c>; <c>order</c> lists the sections in
/// playing order.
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

    /// <summary>Music loops seamlessly.</summary>
    public bool IsMusic { get; }

    /// <summary>The duration of a piece of music.</summary>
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

    static IEnumerable<ScoreLine> LinesOf(TemplateNode node)
    {
        foreach (var child in node.Children)
        {
            if (child.Tag == "line") yield return new ScoreLine(child);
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
