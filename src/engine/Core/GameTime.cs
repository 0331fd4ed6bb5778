namespace Quarnel.Engine;

/// <summary>The clock of the game: seconds since the start, with and without the time scale.</summary>
public sealed class GameTime
{
    /// <summary>Length of one fixed step.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>A frame never counts for more than this, so that a pause of the program is no leap in the game.</summary>
    public const float LongestFrame = 0.333f;

    /// <summary>How fast game time runs; 0 holds it while windows and guides go on by <see cref="RealDelta"/>.</summary>
    public float Scale { get; set; } = 1;

    /// <summary>Game seconds of this frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds of this frame whatever the time scale is.</summary>
    public float RealDelta { get; private set; }

    public double Now { get; private set; }

    public double RealNow { get; private set; }

    public int FrameCount { get; private set; }

    double fixedRest;

    internal int Advance(float seconds)
    {
        FrameCount++;
        RealDelta = Math.Clamp(seconds, 0, LongestFrame);
        Delta = RealDelta * Scale;
        RealNow += RealDelta;
        Now += Delta;
        fixedRest += Delta;
        var steps = (int)(fixedRest / FixedStep);
        fixedRest -= steps * FixedStep;
        return steps;
    }
}
