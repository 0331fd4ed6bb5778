using System.Collections.Concurrent;
using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>A voice that can play notes: all its tones together. A note that comes again is not worked out again.</summary>
sealed class Instrument(TemplateNode node)
{
    readonly Tone[] tones = [.. node.Children.Select(child => new Tone(child))];
    readonly ConcurrentDictionary<(float Frequency, float Seconds), Recording> notes = [];

    public Recording Play(float frequency, float seconds) => notes.GetOrAdd((frequency, seconds), note =>
    {
        var recording = new Recording();
        foreach (var tone in tones) tone.AddTo(recording, note.Frequency, note.Seconds);
        return recording;
    });
}
