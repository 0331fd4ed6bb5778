namespace Quarnel.Pace;

/// <summary>How a visit to a map ended. Times are seconds, the income is that of a game day.</summary>
sealed record Visit(int Map, double Now, int Purchases, double LongestWait, double SecondsOfIncome, double Income, int Prosperity);

/// <summary>When the player reached what, and how it felt to his purse.</summary>
sealed class Diary
{
    readonly Dictionary<string, (double Now, double Played)> first = [];
    readonly List<Visit> visits = [];
    readonly Dictionary<(int Map, string Area), (double From, double To)> shortOf = [];
    int purchases;
    double longestWait;

    public IEnumerable<string> Milestones => first.Keys;

    public void Note(string what, double now, double played) => first.TryAdd(what, (now, played));

    public void Bought(int map, double now, double wait)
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
        Console.WriteLine($"{"day",4} {"map",4} {"purchases",10} {"longest wait",13} {"cash left",10} {"income a day",13} {"prosperity",11}"
            + "   (wait in minutes, cash in minutes of income)");
        foreach (var visit in visits.Where(visit => Day(visit.Now) is <= 4 or 7 or 10 or 14))
            Console.WriteLine($"{Day(visit.Now),4} {visit.Map,4} {visit.Purchases,10} {visit.LongestWait / 60,13:0.0} {visit.SecondsOfIncome / 60,10:0}"
                + $" {visit.Income,13:#,0} {visit.Prosperity,11}");
        foreach (var ((map, area), (from, to)) in shortOf.Where(pair => pair.Value.To - pair.Value.From > 600))
            Console.WriteLine($"  only materials were missing for {area} on map {map}: day {Day(from)} to {Day(to)}");
    }

    static int Day(double now) => 1 + (int)(now / 86400);

    static string Time(double played) => $"{(int)played / 3600}:{(int)played / 60 % 60:00}";
}
