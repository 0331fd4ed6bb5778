using System.Collections.Concurrent;
using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>Renders the notes of a voice by summing its tones. Rendered notes are cached.</summary>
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
