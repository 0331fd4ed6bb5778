namespace Quarnel.Rules;

/// <summary>Server time is the number of whole seconds since the start of 2010 in the server's local time.</summary>
public static class ServerTime
{
    public static readonly DateTime Epoch = new(2010, 1, 1);

    public const int SecondsPerDay = 86400;

    /// <summary>The length of a game day in real seconds.</summary>
    public const int SecondsPerGameDay = 720;

    public static long Stamp(DateTime wallClock) => (long)Math.Floor((wallClock - Epoch).TotalSeconds);

    public static DateTime WallClock(double stamp) => Epoch.AddSeconds(stamp);

    /// <summary>The day number of a timestamp. Days begin at the server's midnight.</summary>
    public static long Day(long stamp) => stamp / SecondsPerDay;
}
