namespace Quarnel.Server;

/// <summary>A player's energy, the rocket and what his draws have won for later.</summary>
sealed class Raffle
{
    public int Energy { get; set; }

    /// <summary>When energy was last restored.</summary>
    public long RestoredAt { get; set; }

    public int FreeDraws { get; set; }
    public int DoubledDraws { get; set; }

    /// <summary>Draws that still have the raised multiplier.</summary>
    public int RaisedDraws { get; set; }
    public int Multiplier { get; set; } = 1;

    public long SpeedUpEnd { get; set; }
    public long DoubleEarningsEnd { get; set; }
    public long OfferEnd { get; set; }
}
