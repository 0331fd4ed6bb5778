namespace Quarnel.Rules;

/// <summary>Server time is a number of whole seconds since the start of 2010, on the server's own wall clock.</summary>
public static class ServerTime
{
    public static readonly DateTime Epoch = new(2010, 1, 1);

    public const int SecondsADay = 86400;

    /// <summary>Real seconds that a day of the game's own clock lasts.</summary>
    public const int SecondsAGameDay = 720;

    public static long Stamp(DateTime wallClock) => (long)Math.Floor((wallClock - Epoch).TotalSeconds);

    public static DateTime WallClock(double stamp) => Epoch.AddSeconds(stamp);

    /// <summary>The number of the day on which a stamp lies. Days begin at the server's midnight.</summary>
    public static long Day(long stamp) => stamp / SecondsADay;
}
