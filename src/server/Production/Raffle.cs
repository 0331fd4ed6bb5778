using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>A player's raffle energy, rocket and active prizes.</summary>
sealed class Raffle
{
    int ballsThisSecond;

    public int Energy { get; set; }

    /// <summary>When energy was last restored.</summary>
    [StoredTime] public long RestoredAt { get; set; }

    [StoredTime] public long LastBallAt { get; set; }

    /// <summary>
    /// When the player last used or left the production window. Offline energy balls accumulate from this time.
    /// </summary>
    [StoredTime] public long WindowAt { get; set; }

    public bool HasDrawn { get; set; }
    public int FreeDraws { get; set; }
    public int DoubledDraws { get; set; }

    /// <summary>Draws that still have the raised multiplier.</summary>
    public int RaisedDraws { get; set; }
    public int Multiplier { get; set; } = 1;

    /// <summary>When the offer to raise the multiplier ends; 0 when there is none.</summary>
    [StoredTime] public long OfferEnd { get; set; }

    [StoredTime] public long SpeedUpEnd { get; set; }
    [StoredTime] public long DoubleEarningsEnd { get; set; }

    public Rocket Rocket { get; set; } = new();

    /// <summary>Counts a caught energy ball, unless too many have been caught in this second.</summary>
    public bool TryCatchBall(long now, int maxPerSecond)
    {
        if (LastBallAt < now) ballsThisSecond = 0;
        LastBallAt = now;
        return ++ballsThisSecond <= maxPerSecond;
    }
}

/// <summary>The rocket that speeds up the kitchen. It uses fuel while on and refuels while off.</summary>
sealed class Rocket
{
    /// <summary>From 0 to 1, as of <see cref="Since"/>.</summary>
    public double Fuel { get; set; } = 1;

    public bool IsOn { get; set; }
    [StoredTime] public long Since { get; set; }

    public double FuelAt(long now, double burnSeconds, double fillSeconds)
    {
        var seconds = now - Since;
        if (!IsOn) return Math.Clamp(Fuel + seconds / fillSeconds, 0, 1);

        // An empty rocket refuels even if the client never reported that it stopped.
        var secondsLeft = Fuel * burnSeconds - seconds;
        return Math.Min(1, secondsLeft > 0 ? secondsLeft / burnSeconds : -secondsLeft / fillSeconds);
    }

    public void Set(double fuel, bool isOn, long now)
    {
        Fuel = fuel;
        IsOn = isOn;
        Since = now;
    }
}
