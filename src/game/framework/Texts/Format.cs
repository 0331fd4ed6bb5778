using System.Globalization;

namespace Quarnel;

/// <summary>Formats numbers, times and texts for the player. Negative times show as zero.</summary>
public static class Format
{
    const int Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
    const double MinAbbreviated = 100_000;
    const string GoodColor = "147A33", ShortColor = "D2323C";

    static readonly string[] units = ["", "K", "M", "B", "T"];

    static CultureInfo Culture => CultureInfo.InvariantCulture;

    /// <summary>A UI text with "{0}", "{1}" and so on replaced by the values.</summary>
    public static string Text(string key, params ReadOnlySpan<object?> values) =>
        string.Format(Culture, LocalizationManager.GetUIText(key), values);

    /// <summary>"12,345", with at most one decimal: "1,234.5".</summary>
    public static string Number(double value) => value.ToString("#,0.#", Culture);

    /// <summary>A number in a .NET custom format, with the game's separators.</summary>
    public static string Number(double value, string pattern) => value.ToString(pattern, Culture);

    /// <summary>"+1,200" or "-300".</summary>
    public static string Signed(double value) => value.ToString("+#,0.#;-#,0.#;0", Culture);

    /// <summary>"99,999", then "128.4K" and "1.2M", rounded towards zero. Use <see cref="Number"/> for prices.</summary>
    public static string Abbreviated(double value)
    {
        if (Math.Abs(value) < MinAbbreviated) return Number(Math.Truncate(value));
        var unit = Math.Min((int)Math.Log10(Math.Abs(value)) / 3, units.Length - 1);
        return Number(Math.Truncate(value * 10 / Math.Pow(1000, unit)) / 10) + units[unit];
    }

    /// <summary>"25%" for 0.25.</summary>
    public static string Percent(double fraction) => fraction.ToString("0.#%", Culture);

    /// <summary>"24/20", with the first number green if it is enough and red otherwise.</summary>
    public static string Stock(long owned, long needed) =>
        $"{Colored(Number(owned), owned >= needed ? GoodColor : ShortColor)}/{Number(needed)}";

    /// <summary>Wraps a text in a color tag. The color is hexadecimal, without "#".</summary>
    public static string Colored(string text, string color) => $"<color=#{color}>{text}</color>";

    /// <summary>"01:05:09". The hours do not wrap at 24.</summary>
    public static string Clock(double seconds)
    {
        var whole = WholeSeconds(seconds);
        return $"{whole / Hour:00}:{whole % Hour / Minute:00}:{whole % Minute:00}";
    }

    /// <summary>"05:09" below an hour, otherwise like <see cref="Clock"/>.</summary>
    public static string Countdown(double seconds) => seconds < Hour ? Clock(seconds)["00:".Length..] : Clock(seconds);

    /// <summary>The two largest units: "2d 4h", "2h 30m", "5m", "45s".</summary>
    public static string Duration(double seconds)
    {
        var whole = WholeSeconds(seconds);
        return whole switch
        {
            >= Day => Pair(whole / Day, 'd', whole % Day / Hour, 'h'),
            >= Hour => Pair(whole / Hour, 'h', whole % Hour / Minute, 'm'),
            >= Minute => Pair(whole / Minute, 'm', whole % Minute, 's'),
            _ => $"{whole}s",
        };

        static string Pair(long large, char largeUnit, long small, char smallUnit) =>
            small == 0 ? $"{large}{largeUnit}" : $"{large}{largeUnit} {small}{smallUnit}";
    }

    static long WholeSeconds(double seconds) => (long)Math.Max(seconds, 0);
}
