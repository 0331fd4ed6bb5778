namespace Quarnel.Pace;

/// <summary>How somebody plays: when, how fast, and what he bothers to do.</summary>
sealed record Habits(string Name)
{
    /// <summary>Hours of the first evening and of each later day at which he plays, and for how many minutes.</summary>
    public required (double Hour, double Minutes)[] FirstDay { get; init; }
    public required (double Hour, double Minutes)[] LaterDays { get; init; }

    /// <summary>Seconds between two taps that change something.</summary>
    public required double Pace { get; init; }

    /// <summary>Share of the time that he spends in the kitchen or workshop, where guests pay many times as often.</summary>
    public required double Kitchen { get; init; }

    /// <summary>Weighs what a purchase brings. Otherwise he buys the dearest thing that he can pay.</summary>
    public required bool Reckons { get; init; }

    /// <summary>Minutes between two visits of sponsors, VIPs and buses that he accepts; 0 = he never does.</summary>
    public required double Visits { get; init; }

    /// <summary>Daily tasks that he finishes a day.</summary>
    public required int DailyTasks { get; init; }

    public static readonly Habits Sensible = new("sensible")
    {
        FirstDay = [(19, 60), (21, 40)], LaterDays = [(8, 10), (13, 15), (20, 35)],
        Pace = 5, Kitchen = 0.35, Reckons = true, Visits = 8, DailyTasks = 7,
    };

    public static readonly Habits Lazy = new("lazy")
    {
        FirstDay = [(19, 35)], LaterDays = [(12.5, 5), (21, 10)],
        Pace = 12, Kitchen = 0.1, Reckons = false, Visits = 20, DailyTasks = 2,
    };
}
