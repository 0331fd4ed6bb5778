using Quarnel.Engine;

namespace Quarnel.Pack.Sounds;

/// <summary>
/// One layer of a voice: an oscillator with an envelope and filters. Its attributes, with times in seconds:
/// <list type="bullet">
/// <item><c>wave</c> (see <see cref="Wave"/>); <c>ratio</c> of its frequency to the note's, or <c>hz</c> for a fixed one.</item>
/// <item><c>attack</c>; <c>decay</c> to silence or to <c>sustain</c>; <c>release</c> after the note has ended.</item>
/// <item><c>bend</c>: starts that many semitones higher and slides to the pitch within <c>glide</c>.</item>
/// <item><c>fm</c>: modulation index, with <c>fmRatio</c> and <c>fmDecay</c>; <c>vibrato</c> in semitones.</item>
/// <item><c>low</c> and <c>high</c> are the low-pass and high-pass cutoffs; <c>low</c> moves to <c>lowTo</c> within
/// <c>sweep</c>, and <c>ring</c> (0 to 1) is its resonance.</item>
/// <item><c>gain</c>, <c>pan</c> (−1 to 1), <c>wide</c>: stereo detune in cents; <c>tremolo</c> (0 to 1).</item>
/// <item><c>bright</c> (0 to 1), for a string.</item>
/// </list>
/// </summary>
sealed class Tone(TemplateNode node)
{
    /// <summary>ln(1000): an amplitude of one thousandth counts as silence.</summary>
    const float Silence = 6.9f;

    const int ControlStep = 16;

    readonly Wave wave = node.Read("wave", Wave.Sine);
    readonly float ratio = node.Read("ratio", 1f), hz = node.Read("hz", 0f);
    readonly float gain = node.Read("gain", 1f), pan = node.Read("pan", 0f);
    readonly float attack = node.Read("attack", 0.003f), decay = node.Read("decay", 0.5f), sustain = node.Read("sustain", 0f);
    readonly float release = node.Read("release", node.Read("sustain", 0f) > 0 ? 0.12f : node.Read("decay", 0.5f));
    readonly float bend = node.Read("bend", 0f), glide = node.Read("glide", 0.1f), vibrato = node.Read("vibrato", 0f);
    readonly float fm = node.Read("fm", 0f), fmRatio = node.Read("fmRatio", 1f), fmDecay = node.Read("fmDecay", 0.3f);
    readonly float low = node.Read("low", 0f), lowTo = node.Read("lowTo", 0f), sweep = node.Read("sweep", 0.2f);
    readonly float ring = node.Read("ring", 0f);
    readonly float high = node.Read("high", 0f), wide = node.Read("wide", 0f), tremolo = node.Read("tremolo", 0f);
    readonly float bright = node.Read("bright", 0.5f);

    /// <param name="seconds">How long the note is held.</param>
    public void AddTo(Recording recording, float frequency, float seconds)
    {
        var own = hz > 0 ? hz : frequency * ratio;
        if (own >= Recording.Rate * 0.45f) return;
        if (wide == 0)
        {
            recording.Add(Render(own, seconds, 1), gain, pan);
            return;
        }
        recording.Add(Render(own * MathF.Pow(2, -wide / 2400), seconds, 2), gain * 0.7f, pan - 0.7f);
        recording.Add(Render(own * MathF.Pow(2, wide / 2400), seconds, 3), gain * 0.7f, pan + 0.7f);
    }

    float[] Render(float frequency, float seconds, uint seed)
    {
        var length = seconds + release;
        if (sustain == 0) length = MathF.Min(length, attack + decay);
        var samples = new float[(int)(length * Recording.Rate) + 1];
        var noise = new Noise(seed);
        if (wave == Wave.String) PluckedString.Fill(samples, frequency, bright, decay, noise);
        else Oscillate(samples, frequency, noise);
        Shape(samples, seconds);
        return samples;
    }

    void Oscillate(Span<float> samples, float frequency, Noise noise)
    {
        var (phase, step, modulatorPhase, strength) = (InitialPhase(), 0f, 0f, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                var time = (float)i / Recording.Rate;
                var semitones = bend * MathF.Exp(-Silence * time / glide) +
                    vibrato * MathF.Min(1, time * 3) * MathF.Sin(time * 5.3f * MathF.Tau);
                step = frequency * MathF.Pow(2, semitones / 12) / Recording.Rate;
                strength = fm * MathF.Exp(-Silence * time / fmDecay) / MathF.Tau;
            }
            if (wave == Wave.Noise)
            {
                samples[i] = noise.Next();
                continue;
            }
            var modulatedPhase = phase;
            if (fm > 0)
            {
                modulatedPhase += strength * MathF.Sin(modulatorPhase * MathF.Tau);
                modulatedPhase -= MathF.Floor(modulatedPhase);
                modulatorPhase = (modulatorPhase + step * fmRatio) % 1;
            }
            samples[i] = Oscillator.Value(wave, modulatedPhase, step);
            phase += step;
            if (phase >= 1) phase -= 1;
        }

        float InitialPhase() => wide > 0 ? (noise.Next() + 1) / 2 : 0;
    }

    /// <summary>Applies the filters and the amplitude envelope.</summary>
    void Shape(Span<float> samples, float held)
    {
        var (lowPass, highPass, loudness, next) = (new Filter(), new Filter(), 0f, Envelope(0, held));
        highPass.Set(high);
        for (var i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                var time = (float)i / Recording.Rate;
                if (low > 0) lowPass.Set(lowTo == 0 ? low : lowTo * MathF.Pow(low / lowTo, MathF.Exp(-3 * time / sweep)), ring);
                loudness = next;
                next = Envelope(time + (float)ControlStep / Recording.Rate, held);
            }
            var value = samples[i];
            if (low > 0) value = lowPass.Low(value);
            if (high > 0) value = highPass.High(value);
            samples[i] = value * (loudness + (next - loudness) * (i % ControlStep) / ControlStep);
        }
        var end = Math.Min(samples.Length, Recording.Rate / 200);
        for (var i = 1; i <= end; i++) samples[^i] *= (i - 1f) / end;
    }

    float Envelope(float time, float held)
    {
        var value = MathF.Min(1, time / MathF.Max(attack, 0.0005f));
        if (time > attack && wave != Wave.String) value = sustain + (1 - sustain) * MathF.Exp(-Silence * (time - attack) / decay);
        if (time > held) value *= MathF.Exp(-Silence * (time - held) / release);
        return tremolo == 0 ? value : value * (1 - tremolo * (0.5f + 0.5f * MathF.Sin(time * 5.1f * MathF.Tau)));
    }
}
