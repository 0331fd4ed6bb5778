using System.Globalization;

namespace Quarnel;

/// <summary>Writes the "openTime" cell of an area for the player. An area without hours gives "".</summary>
public static class AreaHours
{
    const string AllDay = "24";

    /// <summary>"Closes at 10:30 PM" while the area is open, otherwise when it opens.</summary>
    public static string NextChange(string openTime, int minuteOfDay) => Describe(openTime, hours =>
        minuteOfDay >= hours.Opens && minuteOfDay <= hours.Closes
            ? $"{Format.Text("closingTime")} {AreaColors.Good(Time(hours.Closes))}"
            : $"{Format.Text("openingHours")} {AreaColors.Good(Time(hours.Opens))}");

    /// <summary>"07:00 AM - 10:30 PM".</summary>
    public static string Span(string openTime) => Describe(openTime, hours => $"{Time(hours.Opens)} - {Time(hours.Closes)}");

    /// <summary>"07:00 AM".</summary>
    public static string Time(int minuteOfDay) =>
        TimeOnly.MinValue.AddMinutes(minuteOfDay).ToString("hh:mm tt", CultureInfo.InvariantCulture);

    static string Describe(string openTime, Func<OpeningHours, string> describe)
    {
        if (openTime == AllDay) return Format.Text("Open all day");
        var hours = OpeningHours.Read(openTime);
        return hours == default ? "" : describe(hours);
    }
}
