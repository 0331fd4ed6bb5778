namespace Quarnel.Pace;

/// <summary>The result of one visit to a map. Times are in seconds; the income is per game day.</summary>
sealed record Visit(int Map, double Now, int Purchases, double LongestWait, double SecondsOfIncome, double Income,
    int Prosperity);

/// <summary>Records when the simulated player reached each milestone, and how long purchases took.</summary>
sealed class PaceLog
{
    /// <summary>The days whose visits are printed.</summary>
    static readonly int[] shownDays = [1, 2, 3, 4, 7, 14, 21, 42];

    readonly Dictionary<string, (double Now, double Played)> first = [];
    readonly List<Visit> visits = [];
    readonly List<string> activities = [];
    readonly Dictionary<string, List<double>> offers = [];
    readonly Dictionary<(int Map, string SimulatedArea), (double From, double To)> shortOf = [];
    int purchases;
    double longestWait;

    public IEnumerable<string> Milestones => first.Keys;

    public void Note(string what, double now, double played) => first.TryAdd(what, (now, played));

    public void NotePurchase(double wait)
    {
        purchases++;
        longestWait = Math.Max(longestWait, wait);
    }

    /// <summary>Records that an area was affordable but materials were missing.</summary>
    public void NoteMissingMaterials(int map, string area, double now) =>
        shortOf[(map, area)] = (shortOf.TryGetValue((map, area), out var times) ? times.From : now, now);

    public void NoteActivity(double earned, int reached, int points) =>
        activities.Add($"An activity earned {earned:#,0} and reached {reached} of {points} rewards.");

    /// <param name="days">The cash that the offer brought, in game days of the map's income.</param>
    public void NoteOffer(string offer, double days)
    {
        if (!offers.TryGetValue(offer, out var taken)) taken = offers[offer] = [];
        taken.Add(days);
    }

    public void NoteVisit(Visit visit)
    {
        visits.Add(visit with { Purchases = purchases, LongestWait = Math.Max(visit.LongestWait, longestWait) });
        purchases = 0;
        longestWait = 0;
    }

    /// <summary>The seconds played until a milestone; null if it was not reached.</summary>
    public double? PlayedUntil(string what) => first.TryGetValue(what, out var at) ? at.Played : null;

    public string When(string what) => first.TryGetValue(what, out var at) ? $"day {Day(at.Now)}, {Time(at.Played)}" : "-";

    public void PrintCashFlow()
    {
        Console.WriteLine("(wait in minutes, cash in minutes of income)");
        Console.WriteLine("day  map  purchases  longest wait  cash left  income a day  prosperity");
        foreach (var visit in visits.Where(visit => shownDays.Contains(Day(visit.Now))))
            Console.WriteLine($"{Day(visit.Now),3}{visit.Map,5}{visit.Purchases,11}{visit.LongestWait / 60,14:0.0}"
                + $"{visit.SecondsOfIncome / 60,11:0}{visit.Income,14:#,0}{visit.Prosperity,12}");
        foreach (var ((map, area), (from, to)) in shortOf.Where(times => Day(times.Value.To) > Day(times.Value.From)))
            Console.WriteLine($"On map {map} only materials were missing for {area}, from day {Day(from)} to day {Day(to)}.");
        foreach (var (offer, taken) in offers)
            Console.WriteLine($"{offer}: taken {taken.Count} times, {taken.Average():0.00} days' income each");
        activities.ForEach(Console.WriteLine);
    }

    static int Day(double now) => 1 + (int)(now / 86400);

    static string Time(double played) => $"{(int)played / 3600}:{(int)played / 60 % 60:00}";
}
