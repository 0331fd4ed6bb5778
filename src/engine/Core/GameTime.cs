namespace Quarnel.Engine;

/// <summary>The clock of the game: seconds since the start, with and without the time scale.</summary>
public sealed class GameTime
{
    /// <summary>Length of one fixed step, in seconds.</summary>
    public const float FixedStep = 0.02f;

    /// <summary>Longer frames are clamped to this, so that the game does not jump after the process stalls.</summary>
    public const float MaxFrameSeconds = 0.333f;

    /// <summary>
    /// Speed of game time. At 0 the game is paused, while windows and guides continue on <see cref="RealDelta"/>.
    /// </summary>
    public float Scale { get; set; } = 1;

    /// <summary>Game seconds of this frame.</summary>
    public float Delta { get; private set; }

    /// <summary>Seconds of this frame, ignoring <see cref="Scale"/>.</summary>
    public float RealDelta { get; private set; }

    public double Now { get; private set; }

    public double RealNow { get; private set; }

    public int FrameCount { get; private set; }

    double fixedRemainder;

    internal int Advance(float seconds)
    {
        FrameCount++;
        RealDelta = Math.Clamp(seconds, 0, MaxFrameSeconds);
        Delta = RealDelta * Scale;
        RealNow += RealDelta;
        Now += Delta;
        fixedRemainder += Delta;
        var steps = (int)(fixedRemainder / FixedStep);
        fixedRemainder -= steps * FixedStep;
        return steps;
    }
}
