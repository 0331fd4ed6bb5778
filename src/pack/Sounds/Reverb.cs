/*
 * Turns a sound into its echoes alone, without the dry signal. For each sample, all lines are
 * read, mixed with each other and the input, and written back. The lines keep their contents
 * between calls, so a second sound on the same instance starts with the remains of the first.
 */
namespace Quarnel.Pack.Sounds;

/// <summary>A feedback delay network of eight lines, in which high frequencies decay first.</summary>
sealed class Reverb
{
    static readonly float[] delays = [0.0297f, 0.0371f, 0.0411f, 0.0437f, 0.0533f, 0.0617f, 0.0689f, 0.0797f];

    readonly DelayLine[] lines;

    /// <param name="seconds">The decay time.</param>
    public Reverb(float seconds) =>
        lines = [.. delays.Select(delay => new DelayLine((int)(delay * Recording.Rate), MathF.Pow(0.001f, delay / seconds)))];

    /// <summary>
    /// The feedback multiplies up to 0.001 over the decay time: a 0.08 s line with a decay of 0.8 s
    /// keeps 0.5 per pass, and ten passes leave 0.001.
    /// </summary>
    sealed class DelayLine(int length, float feedback)
    {
        readonly float[] samples = new float[length];
        int at;
        float soft;

        /// <summary>
        /// Must run before Put, which overwrites this slot and moves on.
        /// </summary>
        public float Next() => soft += (samples[at] - soft) * 0.62f;

        public void Put(float value)
        {
            samples[at] = value * feedback;
            at = (at + 1) % length;
        }
    }

    /// <summary>Returns the reverberation of a sound, with the same length as the input.</summary>
    public Recording Process(Recording sound)
    {
        var output = new Recording(sound.Length);
        Span<float> echoes = stackalloc float[delays.Length];
        for (var i = 0; i < sound.Length; i++)
        {
            var sum = 0f;
            for (var n = 0; n < lines.Length; n++) sum += echoes[n] = lines[n].Next();
            // Subtracting a quarter of the sum spreads echoes without adding energy: a lone echo
            // of 1 returns as 0.75 in its own line and −0.25 in the other seven, and the squares
            // still add up to 1.
            for (var n = 0; n < lines.Length; n++)
                lines[n].Put((n % 2 == 0 ? sound.Left[i] : sound.Right[i]) + echoes[n] - sum * 2 / lines.Length);
            output.Left[i] = echoes[0] - echoes[2] + echoes[4] - echoes[6];
            output.Right[i] = echoes[1] - echoes[3] + echoes[5] - echoes[7];
        }
        return output;
    }
}
