using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>
/// Makes clips out of their recipes. A <c>&lt;sound&gt;</c> holds lines that begin together. Music has a tempo (<c>beats</c> a minute, four
/// to a bar) and sections with chords, one a bar or two as <c>Gm7,C7</c>; <c>order</c> says how they follow, and the end runs into the beginning.
/// <c>room</c> is how much a room of <c>hall</c> seconds answers, <c>level</c> how loud the loudest moment is.
/// </summary>
sealed class Studio(IReadOnlyDictionary<string, Instrument> voices)
{
    /// <summary>What a line plays from a moment on.</summary>
    /// <param name="Looseness">Seconds by which people miss the beat.</param>
    sealed record Take(Line Line, float Start, float Step, int Steps, Func<int, Chord?> ChordAt, float Swing = 0, float Looseness = 0);

    public AudioClip Record(TemplateNode sound)
    {
        var isMusic = sound["beats"] != null;
        var (takes, length) = isMusic ? Sections(sound) : Effect(sound);
        var (dry, wet) = (new Recording(length), new Recording(length));
        foreach (var (take, played) in takes.AsParallel().AsOrdered().Select(take => (take, Play(take))))
        {
            dry.Add(played, (int)(take.Start * Recording.Rate), 1);
            wet.Add(played, (int)(take.Start * Recording.Rate), take.Line.Room);
        }
        var hall = sound.Read("hall", 0.8f);
        var (room, echo) = (new Room(hall), (int)(hall * Recording.Rate));
        if (isMusic)
        {
            dry.Fold(length);
            wet.Fold(length);
            room.Answer(wet.End(echo));
        }
        else
        {
            wet.Resize(wet.Length + echo);
        }
        dry.Add(room.Answer(wet), 0, sound.Read("room", 0.1f));
        return Finish(sound["name"]!, dry, sound.Read("level", 0.7f), isMusic);
    }

    static (List<Take>, int Length) Effect(TemplateNode sound) =>
        ([.. LinesOf(sound).Select(line => new Take(line, line.At, line.Step, line.Length, _ => null))], 0);

    /// <summary>The sections in their order, and how many samples they take.</summary>
    static (List<Take>, int Length) Sections(TemplateNode sound)
    {
        var bar = 4 * 60 / sound.Read("beats", 100f);
        var swing = sound.Read("swing", 0f);
        var sections = sound.Children.Where(child => child.Tag == "section").ToDictionary(child => child["name"] ?? "", child => child);
        var (takes, start) = (new List<Take>(), 0f);
        foreach (var name in (sound["order"] ?? string.Join(' ', sections.Keys)).Split(' '))
        {
            var section = sections.GetValueOrDefault(name) ?? throw sound.Error($"there is no section \"{name}\"");
            var bars = ReadChords(section);
            foreach (var line in LinesOf(section))
            {
                takes.Add(new(line, start + line.At, bar / line.Steps, bars.Length * line.Steps,
                    step => ChordAt(bars, (float)step / line.Steps), swing, Looseness: 0.004f));
            }
            start += bars.Length * bar;
        }
        return (takes, (int)(start * Recording.Rate));
    }

    Recording Play(Take take)
    {
        var line = take.Line;
        var instrument = voices.GetValueOrDefault(line.Voice) ?? throw new FormatException($"there is no voice \"{line.Voice}\"");
        var hand = new Noise((uint)line.Length + (uint)take.Start);
        var recording = new Recording((int)((take.Steps * take.Step + 2) * Recording.Rate));
        foreach (var note in line.Notes(take.Steps, take.ChordAt))
        {
            var at = (note.Step + (note.Step % 2 == 1 ? take.Swing : 0)) * take.Step + take.Looseness * (hand.Next() + 1);
            var gain = line.Gain * note.Gain * (1 + 25 * take.Looseness * hand.Next());
            foreach (var pitch in note.Pitches)
            {
                var played = instrument.Play(Chord.Frequency(pitch), note.Steps * take.Step);
                recording.Add(played, (int)(at * Recording.Rate), gain, line.Pan);
                at += line.Strum;
            }
        }
        return recording;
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

    /// <summary>Brings a recording to its level and writes it down, with one channel where two would say the same.</summary>
    static AudioClip Finish(string name, Recording recording, float level, bool isRing)
    {
        var peak = Math.Max(recording.Left.Max(MathF.Abs), recording.Right.Max(MathF.Abs));
        var scale = level * short.MaxValue / Math.Max(peak, 1e-6f);
        var length = recording.Length;
        while (!isRing && length > 1 && Math.Abs(recording.Left[length - 1]) + Math.Abs(recording.Right[length - 1]) < peak * 0.0005f) length--;
        var isMono = recording.Left.AsSpan().SequenceEqual(recording.Right);
        var samples = new short[isMono ? length : length * 2];
        for (var i = 0; i < length; i++)
        {
            if (isMono)
            {
                samples[i] = (short)(recording.Left[i] * scale);
                continue;
            }
            samples[2 * i] = (short)(recording.Left[i] * scale);
            samples[2 * i + 1] = (short)(recording.Right[i] * scale);
        }
        return new AudioClip(name, isMono ? 1 : 2, samples);
    }
}
