namespace Quarnel.Rules;

/// <summary>The row ids of "Config", the table of the settings for guests and staff.</summary>
public static class ConfigRow
{
    public const int WakeUpTime = 3;

    /// <summary>The time until which the night can be skipped.</summary>
    public const int EndOfNight = 4;

    public const int OccupiedRoomsPercent = 5;

    /// <summary>The time for which an area page says how many rooms are cleaned in it.</summary>
    public const int RoomCleaningSeconds = 7;

    public const int MaxProductionCustomers = 8;

    /// <summary>A row's clock time as a minute of the day. The cell 702 means 7:02.</summary>
    public static int MinuteOfDay(this ExcelData tables, int row)
    {
        var (hour, minute) = Math.DivRem(tables.Row("Config", row).Int("deploy"), 100);
        return hour * 60 + minute;
    }

    /// <summary>Where a skipped night ends: two minutes before the wake-up time, so that the wake-up event still fires.</summary>
    public static int MorningMinute(this ExcelData tables) => tables.MinuteOfDay(EndOfNight) - 2;
}
