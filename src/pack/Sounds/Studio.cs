/*
 * Renders a score to a clip by mixing its takes into two buffers, dry for what is heard directly
 * and wet for what feeds the reverb. Record makes the Score, lets Play add each take to both
 * buffers, adds the reverb's answer to dry, and Finish scales the sum to 16-bit samples. Music and
 * plain sounds part ways over the echo: music folds it back into the loop, a plain sound gets
 * extra room for it at the end.
 */
using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>
/// Renders scores to audio clips. A sound's <c>room</c> is the reverb amount, <c>hall</c> the reverb time in seconds, and
/// <c>level</c> the peak amplitude.
/// </summary>
sealed class Studio(Func<string, Instrument?> findVoice)
{
    public AudioClip Record(TemplateNode sound)
    {
        var score = new Score(sound);
        var hall = sound.Read("hall", 0.8f);
        // Score.Seconds stays 0 for a plain sound, so its buffers start out only as long as the
        // echo.
        var (length, echo) = ((int)(score.Seconds * Recording.Rate), (int)(hall * Recording.Rate));
        var (dry, wet, reverb) = (new Recording(length + echo), new Recording(length + echo), new Reverb(hall));
        foreach (var take in score.Takes) Play(take, dry, wet);
        if (score.IsMusic)
        {
            dry.Fold(length);
            wet.Fold(length);
            // The result is dropped on purpose: the call leaves the loop's last echoes in the
            // reverb, so that the next Process call begins with them. It must come after the
            // folding and before that call.
            reverb.Process(wet.End(echo));
        }
        else
        {
            wet.Resize(wet.Length + echo);
        }
        dry.Add(reverb.Process(wet), 0, sound.Read("room", 0.1f));
        return Finish(sound["name"]!, dry, sound.Read("level", 0.7f), score.IsMusic);
    }

    /// <param name="wet">The reverb's input.</param>
    void Play(Take take, Recording dry, Recording wet)
    {
        var line = take.Line;
        var instrument = findVoice(line.Voice) ?? throw line.Error($"there is no voice \"{line.Voice}\"");
        // The seed comes from the line and its start in whole seconds, not from a clock, so a
        // score is rendered with the same variations each time.
        var jitter = new Noise((uint)line.Length + (uint)take.Start);
        foreach (var note in line.Notes(take.Steps, take.ChordAt))
        {
            // Odd steps, counted from 0, come late by the swing: 0.3 of a 0.25 s step is 75 ms.
            // Adding 1 to the jitter turns −1 to 1 into a delay: a looseness of 0.004 gives 0 to 8
            // ms.
            var late = (note.Step % 2 == 1 ? take.Swing * take.Step : 0) + take.Looseness * (jitter.Next() + 1);
            var at = take.Start + note.Step * take.Step + late;
            // With a looseness of 0.004 the factor runs from 0.9 to 1.1 for jitter from −1 to 1;
            // with 0 it is exactly 1.
            var gain = line.Gain * note.Gain * (1 + 25 * take.Looseness * jitter.Next());
            foreach (var pitch in note.Pitches)
            {
                var played = instrument.Play(Chord.Frequency(pitch), note.Steps * take.Step);
                dry.Add(played, (int)(at * Recording.Rate), gain, line.Pan);
                wet.Add(played, (int)(at * Recording.Rate), gain * line.Room, line.Pan);
                // The delay adds up over the chord: the third pitch starts two strums after the
                // first.
                at += line.Strum;
            }
        }
    }

    /// <summary>Normalizes a recording and converts it to a clip, in mono if both channels are identical.</summary>
    static AudioClip Finish(string name, Recording recording, float level, bool isLoop)
    {
        var peak = Math.Max(recording.Left.Max(MathF.Abs), recording.Right.Max(MathF.Abs));
        // The lower bound keeps a silent recording from dividing by zero.
        var scale = level * short.MaxValue / Math.Max(peak, 1e-6f);
        // Only a plain sound loses its silent end, down to one sample at least; a shorter loop
        // would fall out of time.
        var length = recording.Length;
        while (!isLoop && length > 1 && IsSilent(length - 1)) length--;
        var isMono = recording.Left.AsSpan().SequenceEqual(recording.Right);
        var samples = new short[isMono ? length : length * 2];
        for (var i = 0; i < samples.Length; i++)
        {
            // Stereo samples alternate: 0 and 1 are left and right of frame 0, 2 and 3 those of
            // frame 1.
            var channel = isMono || i % 2 == 0 ? recording.Left : recording.Right;
            samples[i] = (short)(channel[isMono ? i : i / 2] * scale);
        }
        return new AudioClip(name, isMono ? 1 : 2, samples);

        bool IsSilent(int at) => Math.Abs(recording.Left[at]) + Math.Abs(recording.Right[at]) < peak * 0.0005f;
    }
}
