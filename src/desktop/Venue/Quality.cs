namespace Quarnel.Desktop.Venue;

/// <summary>A rendering quality preset.</summary>
sealed record Quality
{
    /// <summary>Ordered from lowest to highest.</summary>
    public static readonly Quality[] Steps =
    [
        new()
        {
            Name = "plain", StaticSamples = 2, QuickSamples = 1, Samples = 1, ShadowSize = 2048,
            BlurPoints = 8, ShadePoints = (8, 5), PixelsPerFrame = 80_000, ZoomSlack = 1.6f, HasBloom = false,
            IsLowDetail = true, SunStepDegrees = 10, SoftenRadius = 3,
            LightsPerVertex = true, HasRoundShadows = true,
        },
        new()
        {
            Name = "light", StaticSamples = 2, QuickSamples = 1, Samples = 1, ShadowSize = 2048,
            BlurPoints = 10, ShadePoints = (12, 8), PixelsPerFrame = 80_000, ZoomSlack = 1.4f, HasBloom = true,
            IsLowDetail = true, SunStepDegrees = 8, SoftenRadius = 3,
        },
        new()
        {
            Name = "good", StaticSamples = 2, QuickSamples = 2, Samples = 1, ShadowSize = 4096,
            BlurPoints = 12, ShadePoints = (16, 10), PixelsPerFrame = int.MaxValue, ZoomSlack = 1, HasBloom = true,
            IsLowDetail = true,
        },
        new()
        {
            Name = "full", StaticSamples = 2, QuickSamples = 2, Samples = 2, ShadowSize = 4096,
            BlurPoints = 20, ShadePoints = (20, 12), PixelsPerFrame = int.MaxValue, ZoomSlack = 1, HasBloom = true,
            IsLowDetail = false,
        },
    ];

    public required string Name { get; init; }

    /// <summary>Supersampling factor per axis for the static layer. The layer is cached, so high values are cheap.</summary>
    public required int StaticSamples { get; init; }

    /// <summary>Supersampling factor for static regions that have just scrolled into view.</summary>
    public required int QuickSamples { get; init; }

    /// <summary>Supersampling factor for the whole frame, including moving objects.</summary>
    public required int Samples { get; init; }

    /// <summary>Shadow map resolution.</summary>
    public required int ShadowSize { get; init; }

    /// <summary>Sample count for soft shadows.</summary>
    public required int BlurPoints { get; init; }

    /// <summary>Sample counts for wide and near ambient occlusion.</summary>
    public required (int Wide, int Near) ShadePoints { get; init; }

    /// <summary>How many pixels of the static layer may be redrawn per frame after the light or an object changed.</summary>
    public required int PixelsPerFrame { get; init; }

    /// <summary>How far the static layer may be magnified while the camera zooms.</summary>
    public required float ZoomSlack { get; init; }

    /// <summary>The shadows follow the sun in steps of this angle. Each step redraws the whole static layer.</summary>
    public float SunStepDegrees { get; init; } = 0.5f;

    /// <summary>The radius in pixels of the blur that smooths ambient occlusion.</summary>
    public int SoftenRadius { get; init; } = 5;

    public required bool HasBloom { get; init; }

    /// <summary>Lights moving objects per vertex instead of per pixel.</summary>
    public bool LightsPerVertex { get; init; }

    /// <summary>Moving objects cast blob shadows instead of using a shadow map.</summary>
    public bool HasRoundShadows { get; init; }

    public required bool IsLowDetail { get; init; }
}
