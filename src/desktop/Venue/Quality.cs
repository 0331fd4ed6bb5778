namespace Quarnel.Desktop.Venue;

/// <summary>How much work goes into a picture.</summary>
sealed record Quality
{
    /// <summary>From the plainest to the full picture.</summary>
    public static readonly Quality[] Steps =
    [
        new()
        {
            Name = "plain", StillSamples = 2, QuickSamples = 1, Samples = 1, ShadowSize = 2048,
            BlurPoints = 8, ShadePoints = (8, 5), PixelsAtOnce = 80_000, ZoomSlack = 1.25f, HasBloom = false, IsLight = true,
            LightsCorners = true, HasRoundShadows = true,
        },
        new()
        {
            Name = "light", StillSamples = 2, QuickSamples = 1, Samples = 1, ShadowSize = 2048,
            BlurPoints = 10, ShadePoints = (12, 8), PixelsAtOnce = 160_000, ZoomSlack = 1.1f, HasBloom = true, IsLight = true,
        },
        new()
        {
            Name = "good", StillSamples = 2, QuickSamples = 2, Samples = 1, ShadowSize = 4096,
            BlurPoints = 12, ShadePoints = (16, 10), PixelsAtOnce = int.MaxValue, ZoomSlack = 1, HasBloom = true, IsLight = true,
        },
        new()
        {
            Name = "full", StillSamples = 2, QuickSamples = 2, Samples = 2, ShadowSize = 4096,
            BlurPoints = 20, ShadePoints = (20, 12), PixelsAtOnce = int.MaxValue, ZoomSlack = 1, HasBloom = true, IsLight = false,
        },
    ];

    public required string Name { get; init; }

    /// <summary>
    /// Samples along each side of a pixel for what rests. It is drawn once and kept, so many of them cost little.
    /// </summary>
    public required int StillSamples { get; init; }

    /// <summary>The same for parts that have just come into view.</summary>
    public required int QuickSamples { get; init; }

    /// <summary>The same for the whole picture, people too, in every frame.</summary>
    public required int Samples { get; init; }

    /// <summary>Width of the shadow pictures.</summary>
    public required int ShadowSize { get; init; }

    /// <summary>Points that make a shadow soft.</summary>
    public required int BlurPoints { get; init; }

    /// <summary>Points that find the shade in corners, widely and closely.</summary>
    public required (int Wide, int Near) ShadePoints { get; init; }

    /// <summary>Pixels of the still picture that may be renewed in one frame when the light or a thing changes.</summary>
    public required int PixelsAtOnce { get; init; }

    /// <summary>How much larger than drawn the still picture may be shown while the camera zooms.</summary>
    public required float ZoomSlack { get; init; }

    /// <summary>Whether bright things shine over their edges.</summary>
    public required bool HasBloom { get; init; }

    /// <summary>Whether moving things are lit at their corners only, not at each pixel.</summary>
    public bool LightsCorners { get; init; }

    /// <summary>Whether moving things throw round shadows instead of their own shape.</summary>
    public bool HasRoundShadows { get; init; }

    /// <summary>Whether round things have fewer corners.</summary>
    public required bool IsLight { get; init; }
}
