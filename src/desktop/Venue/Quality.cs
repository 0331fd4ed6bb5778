namespace Quarnel.Desktop.Venue;

/// <summary>How much work goes into a picture.</summary>
/// <param name="StillSamples">Samples along each side of a pixel for what rests. It is drawn once and kept, so this costs little.</param>
/// <param name="Samples">The same for the whole picture, people too, in every frame.</param>
/// <param name="ShadowSize">Width of the shadow pictures.</param>
/// <param name="BlurPoints">Points that make a shadow soft.</param>
/// <param name="ShadePoints">Points that find the shade in corners, widely and closely.</param>
/// <param name="HasBloom">Whether bright things shine over their edges.</param>
/// <param name="IsLight">Takes meshes with fewer corners.</param>
sealed record Quality(
    string Name, int StillSamples, int Samples, int ShadowSize, int BlurPoints, (int Wide, int Near) ShadePoints, bool HasBloom, bool IsLight)
{
    /// <summary>From the plainest to the full picture.</summary>
    public static readonly Quality[] Steps =
    [
        new("plain", 1, 1, 2048, 6, (8, 4), false, true),
        new("light", 1, 1, 2048, 10, (12, 8), true, true),
        new("good", 2, 1, 4096, 12, (16, 10), true, true),
        new("full", 2, 2, 4096, 20, (20, 12), true, false),
    ];
}
