namespace Quarnel.Pace;

/// <summary>A play style: when the player plays, how fast, and which features are used.</summary>
sealed record Habits(string Name)
{
    /// <summary>Payments per minute of a staffed area, and of each cook in the production view.</summary>
    const double GuestsPerArea = 1, GuestsPerCook = 3.5;

    const int MaxUsefulCooks = 5;

    /// <summary>Start hour and length in minutes of each session on the first day.</summary>
    public required (double Hour, double Minutes)[] FirstDay { get; init; }
    public required (double Hour, double Minutes)[] LaterDays { get; init; }

    /// <summary>Seconds between two taps that change something.</summary>
    public required double SecondsPerTap { get; init; }

    /// <summary>Share of the time spent in the production view, where guests pay much more often.</summary>
    public required double KitchenShare { get; init; }

    /// <summary>Whether purchases are chosen by payback time. Otherwise the most expensive affordable one is chosen.</summary>
    public required bool WeighsPayback { get; init; }

    /// <summary>For how long the player is willing to buy nothing else in order to afford what the task asks for.</summary>
    public required double SavingMinutes { get; init; }

    /// <summary>Minutes between two accepted sponsors or VIPs; 0 means never.</summary>
    public required double MinutesPerVisitor { get; init; }

    /// <summary>Whether a tourist bus is called as soon as the next one can come.</summary>
    public required bool CallsBuses { get; init; }

    /// <summary>Daily tasks finished per day.</summary>
    public required int DailyTasks { get; init; }

    public static readonly Habits Sensible = new("sensible")
    {
        FirstDay = [(19, 60), (21, 40)], LaterDays = [(8, 10), (13, 15), (20, 35)],
        SecondsPerTap = 5, KitchenShare = 0.35, WeighsPayback = true, SavingMinutes = 8, MinutesPerVisitor = 8,
        CallsBuses = true, DailyTasks = 7,
    };

    public static readonly Habits Lazy = new("lazy")
    {
        FirstDay = [(19, 35)], LaterDays = [(12.5, 5), (21, 10)],
        SecondsPerTap = 12, KitchenShare = 0.1, WeighsPayback = false, SavingMinutes = 2, MinutesPerVisitor = 20,
        CallsBuses = false, DailyTasks = 2,
    };

    /// <summary>A map's share of a session, relative to the other maps.</summary>
    public static double AttentionFor(bool isActivity, bool hasTasks) => isActivity ? 3 : hasTasks ? 1 : 0.3;

    /// <param name="day">Counted from 0.</param>
    public (double Hour, double Minutes)[] SessionsOn(int day) => day == 0 ? FirstDay : LaterDays;

    /// <param name="places">The area's places, of which the last one takes an ad to open.</param>
    public int StaffWanted(int places) => Math.Min(WeighsPayback ? 4 : 1, places - 1);

    /// <summary>An area with staff places serves guests only when it is staffed.</summary>
    public double GuestsPerMinute(bool isKitchen, int staff, int places) =>
        isKitchen ? GuestsPerArea + KitchenShare * GuestsPerCook * Math.Min(MaxUsefulCooks, staff)
        : staff > 0 || places == 0 ? GuestsPerArea
        : 0;

    /// <summary>Whether the pages that a task's recipe still lacks are bought for diamonds.</summary>
    public bool PaysForPages(long price, long diamonds) => WeighsPayback && price <= diamonds / 4;

    /// <summary>Whether the wheel's bigger prizes are bought for diamonds, or else the smaller offer for an ad.</summary>
    public bool PaysForPrizes(long price, long diamonds) => WeighsPayback && price <= diamonds / 10;

    /// <summary>What to buy now or to save for; null if nothing is worth it. The current task's goal comes first.</summary>
    /// <param name="income">Cash per second.</param>
    public Choice? Choose(List<Choice> choices, (int Kind, int Param) goal, double cash, double income)
    {
        var withinReach = cash + income * SavingMinutes * 60;
        if (choices.Find(choice => choice.Goals.Contains(goal) && choice.Price < withinReach) is { } asked) return asked;
        return WeighsPayback
            ? Choice.Best(choices, cash, income)
            : choices.Where(choice => choice.Price < cash).MaxBy(choice => choice.Price);
    }
}
