namespace Quarnel.Rules.Generation;

static class Prices
{
    /// <summary>Rounds to three significant digits, which makes prices easy to compare.</summary>
    public static long Round(double value)
    {
        var unit = Math.Pow(10, Math.Max(0, Math.Floor(Math.Log10(Math.Max(1, value))) - 2));
        return (long)(Math.Round(value / unit) * unit);
    }
}
