using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>
/// Plays scores and makes clips of them. A sound's <c>room</c> is how much a room of <c>hall</c> seconds answers, its <c>level</c>
/// how loud the loudest moment is.
/// </summary>
sealed class Studio(IReadOnlyDictionary<string, Instrument> voices)
{
    public AudioClip Record(TemplateNode sound)
    {
        var score = new Score(sound);
        var hall = sound.Read("hall", 0.8f);
        var (length, echo) = ((int)(score.Seconds * Recording.Rate), (int)(hall * Recording.Rate));
        var (dry, wet, room) = (new Recording(length + echo), new Recording(length + echo), new Room(hall));
        foreach (var take in score.Takes) Play(take, dry, wet);
        if (score.IsMusic)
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
        return Finish(sound["name"]!, dry, sound.Read("level", 0.7f), score.IsMusic);
    }

    /// <param name="wet">What the room hears.</param>
    void Play(Take take, Recording dry, Recording wet)
    {
        var line = take.Line;
        var instrument = voices.GetValueOrDefault(line.Voice) ?? throw line.Error($"there is no voice \"{line.Voice}\"");
        var hand = new Noise((uint)line.Length + (uint)take.Start);
        foreach (var note in line.Notes(take.Steps, take.ChordAt))
        {
            var late = (note.Step % 2 == 1 ? take.Swing * take.Step : 0) + take.Looseness * (hand.Next() + 1);
            var at = take.Start + note.Step * take.Step + late;
            var gain = line.Gain * note.Gain * (1 + 25 * take.Looseness * hand.Next());
            foreach (var pitch in note.Pitches)
            {
                var played = instrument.Play(Chord.Frequency(pitch), note.Steps * take.Step);
                dry.Add(played, (int)(at * Recording.Rate), gain, line.Pan);
                wet.Add(played, (int)(at * Recording.Rate), gain * line.Room, line.Pan);
                at += line.Strum;
            }
        }
    }

    /// <summary>Brings a recording to its level and writes it down, with one channel where two would say the same.</summary>
    static AudioClip Finish(string name, Recording recording, float level, bool isRing)
    {
        var peak = Math.Max(recording.Left.Max(MathF.Abs), recording.Right.Max(MathF.Abs));
        var scale = level * short.MaxValue / Math.Max(peak, 1e-6f);
        var length = recording.Length;
        while (!isRing && length > 1 && IsSilent(length - 1)) length--;
        var isMono = recording.Left.AsSpan().SequenceEqual(recording.Right);
        var samples = new short[isMono ? length : length * 2];
        for (var i = 0; i < samples.Length; i++)
        {
            var channel = isMono || i % 2 == 0 ? recording.Left : recording.Right;
            samples[i] = (short)(channel[isMono ? i : i / 2] * scale);
        }
        return new AudioClip(name, isMono ? 1 : 2, samples);

        bool IsSilent(int at) => Math.Abs(recording.Left[at]) + Math.Abs(recording.Right[at]) < peak * 0.0005f;
    }
}
