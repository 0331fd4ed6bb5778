namespace Quarnel.Server;

/// <summary>A player's raffle energy, rocket and active prizes.</summary>
sealed class Raffle
{
    public int Energy { get; set; }

    /// <summary>When energy was last restored.</summary>
    public long RestoredAt { get; set; }

    public long LastBallAt { get; set; }

    /// <summary>The last request from the production window. Offline energy balls accumulate from this time.</summary>
    public long WindowAt { get; set; }

    public bool HasDrawn { get; set; }
    public int FreeDraws { get; set; }
    public int DoubledDraws { get; set; }

    /// <summary>Draws that still have the raised multiplier.</summary>
    public int RaisedDraws { get; set; }
    public int Multiplier { get; set; } = 1;

    /// <summary>When the offer to raise the multiplier ends; 0 when there is none.</summary>
    public long OfferEnd { get; set; }

    public long SpeedUpEnd { get; set; }
    public long DoubleEarningsEnd { get; set; }

    public Rocket Rocket { get; set; } = new();

    /// <summary>The rocket's recharge price as last sent to the client.</summary>
    public long RechargePrice { get; set; }
}

/// <summary>The rocket that speeds up the kitchen. It uses fuel while on and refuels while off.</summary>
sealed class Rocket
{
    /// <summary>From 0 to 1, as of <see cref="Since"/>.</summary>
    public double Fuel { get; set; } = 1;

    public bool IsOn { get; set; }
    public long Since { get; set; }

    public double FuelAt(long now, double burnSeconds, double fillSeconds)
    {
        var seconds = now - Since;
        return Math.Clamp(IsOn ? Fuel - seconds / burnSeconds : Fuel + seconds / fillSeconds, 0, 1);
    }

    public void Set(double fuel, bool isOn, long now)
    {
        Fuel = fuel;
        IsOn = isOn;
        Since = now;
    }
}
