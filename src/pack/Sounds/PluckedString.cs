namespace Quarnel.Pack.Sounds;

/// <summary>A string that is plucked and dies away: a burst of noise runs round in a loop as long as one swing.</summary>
static class PluckedString
{
    /// <param name="bright">From 0, a soft thumb, to 1, a hard pick on a new string.</param>
    /// <param name="seconds">Until it can no longer be heard.</param>
    public static void Fill(Span<float> samples, float frequency, float bright, float seconds, Noise noise)
    {
        var soft = 0.5f * (1 - bright) + 0.02f;
        var swing = Recording.Rate / frequency - soft;
        var loop = new float[(int)swing];
        var (last, mean) = (0f, 0f);
        for (var i = 0; i < loop.Length; i++)
        {
            loop[i] = last += (noise.Next() - last) * (0.15f + 0.8f * bright);
            mean += last / loop.Length;
        }
        for (var i = 0; i < loop.Length; i++) loop[i] -= mean;

        // The loop is a whole number of samples long; what is missing to the right pitch is delayed by an all-pass.
        var missing = swing - loop.Length;
        var delay = (1 - missing) / (1 + missing);
        var keep = MathF.Pow(0.001f, 1 / (frequency * seconds));
        var (at, before, tuned, tunedBefore) = (0, 0f, 0f, 0f);
        for (var i = 0; i < samples.Length; i++)
        {
            var now = loop[at];
            var damped = keep * (now * (1 - soft) + before * soft);
            tuned = delay * (damped - tuned) + tunedBefore;
            (before, tunedBefore) = (now, damped);
            samples[i] = loop[at] = tuned;
            at = (at + 1) % loop.Length;
        }
    }
}
