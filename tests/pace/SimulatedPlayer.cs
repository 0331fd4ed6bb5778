using Quarnel.Rules;

namespace Quarnel.Pace;

/// <summary>
/// Plays the economy by the shared rules, one tap at a time, and records milestones. People in the venue are not simulated:
/// guests pay as often as <see cref="Habits"/> assumes.
/// </summary>
sealed partial class SimulatedPlayer(ExcelData tables, Habits habits) : IPerks
{
    /// <summary>A won mini-game pays its level's cash this many times.</summary>
    const int WinFactor = 2;

    readonly Economy economy = new(tables);
    readonly Random random = new(7);
    readonly List<SimulatedMap> venues = [new SimulatedMap(tables, 1)];
    readonly Dictionary<int, int> materials = [];

    /// <summary>Seconds since the midnight before the first day, and seconds played.</summary>
    double now, played;
    double sinceVisitor;

    public PaceLog PaceLog { get; } = new();
    public int Diamonds { get; private set; } = 200;

    IEnumerable<KeyValuePair<int, double>> IPerks.CardEffects => [];
    IEnumerable<int> IPerks.ClaimedPassLevels => claimedLevels;
    bool IPerks.HasManager(GeneralManager manager) => false;

    bool IPerks.HasRecipe(int recipe) =>
        venues.Exists(venue => venue.Recipes.Take(venue.RecipesKnown).Any(known => known.Int("id") == recipe));

    public void Play(int days)
    {
        for (var day = 0; day < days; day++)
        {
            foreach (var (hour, minutes) in habits.SessionsOn(day))
            {
                now = (day * 24 + hour) * 3600;
                FollowActivity();
                PlaySession(end: now + minutes * 60);
            }
            EndDay();
        }
    }

    void PlaySession(double end)
    {
        for (var next = 0; next < venues.Count; next++)
            Visit(venues[next], (end - now) * AttentionFor(venues[next]) / venues.Skip(next).Sum(AttentionFor));
    }

    /// <summary>A map that opens ends the visit, because the player wants to see it.</summary>
    void Visit(SimulatedMap venue, double seconds)
    {
        CollectOffline(venue);
        var (lastPurchase, openMaps) = (now, venues.Count);
        for (var end = now + seconds; now < end && venues.Count == openMaps;)
        {
            Advance(venue, habits.SecondsPerTap);
            foreach (var area in venue.Areas.Where(area => !area.IsBuilt && area.ReadyAt <= now)) Finish(venue, area);
            ClaimTask(venue);
            ShipOrder(venue);
            if (!Buy(venue)) continue;
            PaceLog.NotePurchase(now - lastPurchase);
            lastPurchase = now;
            OpenMaps();
        }
        PaceLog.NoteVisit(new(venue.Map, now, 0, now - lastPurchase, venue.Cash / Math.Max(1, CashPerSecond(venue)),
            economy.Income(venue.Areas, this), economy.Prosperity(venue.Areas)));
        venue.LeftAt = now;
        OpenMaps();
    }

    /// <summary>Advances time on a map while the player is there.</summary>
    void Advance(SimulatedMap venue, double seconds)
    {
        now += seconds;
        played += seconds;
        venue.Earn(CashPerSecond(venue) * seconds);
        var guests = venue.Areas.Where(area => economy.GuestPayment(area, this) > 0).Sum(area => Guests(venue, area));
        venue.Count(Counter.GuestPayments, RoundRandomly(guests * seconds / 60));
        MeetVisitor(venue, seconds);
        CallBus(venue);
        Cook(venue, seconds);
    }

    void CollectOffline(SimulatedMap venue)
    {
        if (venue.LeftAt == 0) return;
        var away = now - venue.LeftAt;
        var net = economy.Income(venue.Areas, this) - economy.Pay(venue.Areas);
        venue.Earn(Math.Max(0, net * Math.Min(away, economy.OfflineSeconds(venue.Staff, this)) / Economy.Day));
        CookOffline(venue, away);
    }

    /// <summary>A sponsor or VIP, and a mini-game.</summary>
    void MeetVisitor(SimulatedMap venue, double seconds)
    {
        sinceVisitor += seconds;
        if (sinceVisitor < habits.MinutesPerVisitor * 60 || !venue.HotelIsOpen) return;
        sinceVisitor = 0;
        venue.Count(Counter.Visits);
        venue.Count(Counter.GamesWon);
        venue.Cash += WinFactor * tables.Rows("GameLevel").Average(level => level.Int("money"));
        venue.Cash += Math.Max(1000, 0.2 * economy.Income(venue.Areas, this));
    }

    /// <summary>Each passenger pays once, in an area with staff.</summary>
    void CallBus(SimulatedMap venue)
    {
        var scene = tables.Row("Scene", venue.Map)!;
        if (!habits.CallsBuses || scene.Int("bus_time") == 0 || now < venue.NextBusAt || !venue.HotelIsOpen) return;
        venue.NextBusAt = now + scene.Int("bus_time");
        venue.Count(Counter.Visits);
        var payments = venue.Areas.Where(area => area.Staff.Count > 0).Select(area => economy.GuestPayment(area, this));
        var cash = scene.GetValue("bus_num").Split('_').Average(int.Parse) * payments.Where(payment => payment > 0).Average();
        venue.Earn(cash);
        NoteOffer("tourist bus", venue, cash);
    }

    void NoteOffer(string offer, SimulatedMap venue, double cash) =>
        PaceLog.NoteOffer(offer, cash / economy.Income(venue.Areas, this));

    double CashPerSecond(SimulatedMap venue)
    {
        var daily = venue.Areas.Sum(area => economy.DailyIncome(area, this)) - economy.Pay(venue.Areas);
        var perMinute = venue.Areas.Sum(area => economy.GuestPayment(area, this) * Guests(venue, area));
        return daily / (double)Economy.Day + perMinute / 60;
    }

    double Guests(SimulatedMap venue, SimulatedArea area) => area == venue.Production || venue.HotelIsOpen
        ? habits.GuestsPerMinute(isKitchen: area == venue.Production, area.Staff.Count, area.Rules.Int("staff_max"))
        : 0;

    /// <summary>Adds a day's other rewards: daily tasks, sign-in, chests and dispatches.</summary>
    void EndDay()
    {
        Gain(habits.DailyTasks * economy.PassExperience(PassTask.DailyTask));
        Diamonds += habits.DailyTasks * 3 + 15;
        foreach (var material in new[] { 5001, 5002, 5003, 5004, 5005, 6001 }) AddMaterial(material, habits.DailyTasks / 2);
    }

    void AddMaterial(int material, int count) => materials[material] = materials.GetValueOrDefault(material) + count;

    /// <summary>Rounds at random, so that the average is exact.</summary>
    int RoundRandomly(double number) => (int)Math.Floor(number + random.NextDouble());
}

/// <summary>The counters that tasks ask for, by their numbers in the tables.</summary>
static class Counter
{
    public const int Upgrades = 1, AreasBuilt = 2, Hires = 3, GoodsMade = 5, Orders = 6, WheelTurns = 8, EnergyBalls = 9,
        Recipes = 10, CardBoxes = 11, GamesWon = 14, Visits = 16, GuestPayments = 17;
}
