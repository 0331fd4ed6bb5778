namespace Quarnel.Pace;

/// <summary>How a visit to a map ended. Times are seconds, the income is that of a game day.</summary>
sealed record Visit(int Map, double Now, int Purchases, double LongestWait, double SecondsOfIncome, double Income,
    int Prosperity);

/// <summary>When the player reached what, and how it felt to his purse.</summary>
sealed class Diary
{
    /// <summary>The days whose visits are printed.</summary>
    static readonly int[] shownDays = [1, 2, 3, 4, 7, 10, 14];

    readonly Dictionary<string, (double Now, double Played)> first = [];
    readonly List<Visit> visits = [];
    readonly Dictionary<(int Map, string Area), (double From, double To)> shortOf = [];
    int purchases;
    double longestWait;

    public IEnumerable<string> Milestones => first.Keys;

    public void Note(string what, double now, double played) => first.TryAdd(what, (now, played));

    public void Bought(double wait)
    {
        purchases++;
        longestWait = Math.Max(longestWait, wait);
    }

    /// <summary>He could pay for an area, but materials were missing.</summary>
    public void Short(int map, string area, double now) =>
        shortOf[(map, area)] = (shortOf.TryGetValue((map, area), out var times) ? times.From : now, now);

    public void Left(Visit visit)
    {
        visits.Add(visit with { Purchases = purchases, LongestWait = Math.Max(visit.LongestWait, longestWait) });
        (purchases, longestWait) = (0, 0);
    }

    public string When(string what) => first.TryGetValue(what, out var at) ? $"day {Day(at.Now)}, {Time(at.Played)}" : "-";

    public void PrintPurse()
    {
        Console.WriteLine("(wait in minutes, cash in minutes of income)");
        Console.WriteLine("day  map  purchases  longest wait  cash left  income a day  prosperity");
        foreach (var visit in visits.Where(visit => shownDays.Contains(Day(visit.Now))))
            Console.WriteLine($"{Day(visit.Now),3}{visit.Map,5}{visit.Purchases,11}{visit.LongestWait / 60,14:0.0}"
                + $"{visit.SecondsOfIncome / 60,11:0}{visit.Income,14:#,0}{visit.Prosperity,12}");
        foreach (var ((map, area), (from, to)) in shortOf.Where(times => Day(times.Value.To) > Day(times.Value.From)))
            Console.WriteLine($"On map {map} only materials were missing for {area}, from day {Day(from)} to day {Day(to)}.");
    }

    static int Day(double now) => 1 + (int)(now / 86400);

    static string Time(double played) => $"{(int)played / 3600}:{(int)played / 60 % 60:00}";
}
