namespace Quarnel.Pace;

/// <summary>A play style: when the player plays, how fast, and which features are used.</summary>
sealed record Habits(string Name)
{
    /// <summary>Start hour and length in minutes of each session on the first day.</summary>
    public required (double Hour, double Minutes)[] FirstDay { get; init; }
    public required (double Hour, double Minutes)[] LaterDays { get; init; }

    /// <summary>Seconds between two taps that change something.</summary>
    public required double SecondsPerTap { get; init; }

    /// <summary>Share of the time spent in the production view, where guests pay much more often.</summary>
    public required double KitchenShare { get; init; }

    /// <summary>Whether purchases are chosen by payback time. Otherwise the most expensive affordable one is chosen.</summary>
    public required bool WeighsPayback { get; init; }

    /// <summary>Minutes between two accepted sponsors, VIPs or buses; 0 means never.</summary>
    public required double MinutesPerVisitor { get; init; }

    /// <summary>Daily tasks finished per day.</summary>
    public required int DailyTasks { get; init; }

    public static readonly Habits Sensible = new("sensible")
    {
        FirstDay = [(19, 60), (21, 40)], LaterDays = [(8, 10), (13, 15), (20, 35)],
        SecondsPerTap = 5, KitchenShare = 0.35, WeighsPayback = true, MinutesPerVisitor = 8, DailyTasks = 7,
    };

    public static readonly Habits Lazy = new("lazy")
    {
        FirstDay = [(19, 35)], LaterDays = [(12.5, 5), (21, 10)],
        SecondsPerTap = 12, KitchenShare = 0.1, WeighsPayback = false, MinutesPerVisitor = 20, DailyTasks = 2,
    };
}
