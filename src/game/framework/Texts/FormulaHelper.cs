using System.Globalization;

namespace Quarnel;

public static class FormulaHelper
{
    static readonly string[] units = ["", "K", "M", "B", "T"];

    /// <summary>Abbreviates an amount to at most five digits and a unit, such as "100K" for 100000.</summary>
    public static string ToUnitString(long value)
    {
        var unit = 0;
        for (; value >= 100000; value /= 1000) unit++;
        return value.ToString(CultureInfo.InvariantCulture) + (unit < units.Length ? units[unit] : Letters(unit - units.Length));
    }

    static string Letters(int number) => $"{(char)('A' + number / 26)}{(char)('A' + number % 26)}";
}
