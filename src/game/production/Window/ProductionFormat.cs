using System.Globalization;

namespace Quarnel;

/// <summary>The number and time formats of the production window.</summary>
public static class ProductionFormat
{
    const int MinThousands = 10_000;

    /// <summary>Rounds to some decimals; halves go up.</summary>
    public static double Round(double value, int digit) => Math.Floor(0.5 + value * Math.Pow(10, digit)) / Math.Pow(10, digit);

    /// <summary>
    /// Rounds to some decimals, with halves away from zero, and then drops the fraction. The game does not use it.
    /// </summary>
    public static int Rounded(float num, int count) => (int)Math.Round((decimal)num, count, MidpointRounding.AwayFromZero);

    /// <summary>"57%" for 0.57.</summary>
    public static string Percent(double fraction) => Format.Percent(Round(fraction, 2));

    /// <summary>"9,999", then "10k", rounded down.</summary>
    public static string SetFormatOut(long val) => val < MinThousands ? Format.Number(val) : $"{val / 1000}k";

    /// <summary>"01h02m05s", "02m05s" or "09s". Whole days are dropped.</summary>
    public static string TimeStringFormat(double seconds)
    {
        var time = TimeSpan.FromMilliseconds(Math.Round(Math.Max(0, seconds) * 1000, MidpointRounding.AwayFromZero));
        var pattern = time.Hours > 0 ? @"hh\hmm\mss\s" : time.Minutes > 0 ? @"mm\mss\s" : @"ss\s";
        return time.ToString(pattern, CultureInfo.InvariantCulture);
    }
}
