namespace Quarnel.Pack.Sounds;

/// <summary>Karplus-Strong synthesis: a noise burst circulates in a damped delay line one period long.</summary>
static class PluckedString
{
    /// <param name="bright">From 0 (a soft thumb) to 1 (a hard pick on a new string).</param>
    /// <param name="seconds">The time until the note is inaudible.</param>
    public static void Fill(Span<float> samples, float frequency, float bright, float seconds, Noise noise)
    {
        var soft = 0.5f * (1 - bright) + 0.02f;
        var period = Recording.Rate / frequency - soft;
        var loop = new float[(int)period];
        var (last, mean) = (0f, 0f);
        for (var i = 0; i < loop.Length; i++)
        {
            loop[i] = last += (noise.Next() - last) * (0.15f + 0.8f * bright);
            mean += last / loop.Length;
        }
        for (var i = 0; i < loop.Length; i++) loop[i] -= mean;

        // The delay line has a whole number of samples; an all-pass filter adds the fractional delay that tunes the pitch.
        var fraction = period - loop.Length;
        var delay = (1 - fraction) / (1 + fraction);
        var feedback = MathF.Pow(0.001f, 1 / (frequency * seconds));
        var (at, before, tuned, tunedBefore) = (0, 0f, 0f, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            var now = loop[at];
            var damped = feedback * (now * (1 - soft) + before * soft);
            tuned = delay * (damped - tuned) + tunedBefore;
            before = now;
            tunedBefore = damped;
            samples[i] = loop[at] = tuned;
            at = (at + 1) % loop.Length;
        }
    }
}
