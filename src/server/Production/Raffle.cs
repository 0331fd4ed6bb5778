namespace Quarnel.Server;

/// <summary>A player's energy and rocket, and what draws have won for later.</summary>
sealed class Raffle
{
    public int Energy { get; set; }

    /// <summary>When energy was last restored.</summary>
    public long RestoredAt { get; set; }

    public long LastBallAt { get; set; }

    /// <summary>When the production window was last heard of; from then on energy balls gather by themselves.</summary>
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

    /// <summary>The price of a full rocket that the client was last told.</summary>
    public long RechargePrice { get; set; }
}

/// <summary>The rocket that speeds up the kitchen: it burns while it is on and fills up while it is off.</summary>
sealed class Rocket
{
    /// <summary>From 0 to 1, at the last change.</summary>
    public double Fuel { get; set; } = 1;

    public bool IsOn { get; set; }
    public long Since { get; set; }

    public double FuelAt(long now, double burnSeconds, double fillSeconds)
    {
        var seconds = now - Since;
        return Math.Clamp(IsOn ? Fuel - seconds / burnSeconds : Fuel + seconds / fillSeconds, 0, 1);
    }

    public void Set(double fuel, bool isOn, long now) => (Fuel, IsOn, Since) = (fuel, isOn, now);
}
