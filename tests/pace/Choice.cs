namespace Quarnel.Pace;

/// <summary>Something that the player can spend cash on. <see cref="Gain"/> is what it adds to the cash of a second.</summary>
sealed record Choice(string What, double Price, double Gain, int Electricity, Action Buy)
{
    /// <summary>Seconds until it is paid for and has paid for itself.</summary>
    public double Worth(double cash, double income) =>
        Math.Max(0, Price - cash) / Math.Max(1, income) + Price / Math.Max(0.001, Gain);
}
