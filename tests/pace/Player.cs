using Quarnel.Rules;

namespace Quarnel.Pace;

/// <summary>
/// Plays the economy by the rules that client and server share, one tap after the other, and writes down when what is reached.
/// People in the venue are not simulated: how often guests pay is what DESIGN.md plans for.
/// </summary>
sealed partial class Player(ExcelData tables, Habits habits) : IPerks
{
    const double GuestsAMinute = 1, GuestsOfACook = 2;

    readonly Economy economy = new(tables);
    readonly Random random = new(7);
    readonly List<House> houses = [new House(tables, 1)];
    readonly Dictionary<int, int> materials = [];

    /// <summary>Seconds since the midnight before the first day, and seconds played.</summary>
    double now, played;
    double sinceVisitor;

    public Diary Diary { get; } = new();
    public int Diamonds { get; private set; } = 200;

    IEnumerable<KeyValuePair<int, double>> IPerks.CardEffects => [];
    IEnumerable<int> IPerks.ClaimedPassLevels => claimedLevels;
    bool IPerks.HasManager(GeneralManager manager) => false;

    public void Play(int days)
    {
        for (var day = 0; day < days; day++)
        {
            foreach (var (hour, minutes) in day == 0 ? habits.FirstDay : habits.LaterDays)
            {
                now = (day * 24 + hour) * 3600;
                foreach (var house in houses.ToList()) Visit(house, minutes * 60 / houses.Count);
            }
            EndDay();
        }
    }

    void Visit(House house, double seconds)
    {
        WelcomeBack(house);
        var lastPurchase = now;
        for (var end = now + seconds; now < end;)
        {
            Pass(house, habits.Pace);
            foreach (var area in house.Areas.Where(area => !area.IsBuilt && area.ReadyAt <= now)) Finish(house, area);
            ClaimTask(house);
            ShipOrder(house);
            if (!Buy(house)) continue;
            Diary.Bought(now - lastPurchase);
            lastPurchase = now;
        }
        Diary.Left(new(house.Map, now, 0, now - lastPurchase, house.Cash / Math.Max(1, CashASecond(house)),
            economy.Income(house.Areas, this), economy.Prosperity(house.Areas)));
        house.LeftAt = now;
    }

    /// <summary>Time goes by in a house while he is there.</summary>
    void Pass(House house, double seconds)
    {
        now += seconds;
        played += seconds;
        house.Cash += CashASecond(house) * seconds;
        var guests = house.Areas.Where(area => economy.GuestPayment(area, this) > 0).Sum(area => Guests(house, area));
        house.Count(Counter.GuestPayments, Roughly(guests * seconds / 60));
        MeetVisitor(house, seconds);
        Cook(house, seconds);
    }

    void WelcomeBack(House house)
    {
        if (house.LeftAt == 0) return;
        var away = now - house.LeftAt;
        var net = economy.Income(house.Areas, this) - economy.Pay(house.Areas);
        house.Cash += Math.Max(0, net * Math.Min(away, economy.OfflineSeconds(house.Staff, this)) / Economy.Day);
        CookAlone(house, away);
    }

    /// <summary>Sponsors, VIPs and buses; now and then somebody wants to play.</summary>
    void MeetVisitor(House house, double seconds)
    {
        sinceVisitor += seconds;
        if (sinceVisitor < habits.Visits * 60 || !house.HotelIsOpen) return;
        sinceVisitor = 0;
        house.Count(Counter.Visits);
        house.Count(Counter.GamesWon);
        house.Cash += Math.Max(1000, 0.2 * economy.Income(house.Areas, this));
    }

    double CashASecond(House house)
    {
        var daily = house.Areas.Sum(area => economy.DailyIncome(area, this)) - economy.Pay(house.Areas);
        var aMinute = house.Areas.Sum(area => economy.GuestPayment(area, this) * Guests(house, area));
        return daily / (double)Economy.Day + aMinute / 60;
    }

    /// <summary>Guests who pay in a minute. Nobody serves himself, except where the player cooks.</summary>
    double Guests(House house, Area area)
    {
        if (area == house.Production) return GuestsAMinute + habits.Kitchen * GuestsOfACook * (1 + Math.Min(4, area.Staff.Count));
        return house.HotelIsOpen && (area.Staff.Count > 0 || area.Rules.Int("staff_max") == 0) ? GuestsAMinute : 0;
    }

    /// <summary>What other sources bring a day: daily tasks, sign-in, chests and trips of the staff.</summary>
    void EndDay()
    {
        Gain(habits.DailyTasks * ExperienceFor(2002));
        Diamonds += habits.DailyTasks * 3 + 15;
        foreach (var material in new[] { 5001, 5002, 5003, 5004, 5005, 6001 }) Take(material, habits.DailyTasks / 2);
    }

    void Take(int material, int count) => materials[material] = materials.GetValueOrDefault(material) + count;

    /// <summary>A whole number that is right on average.</summary>
    int Roughly(double number) => (int)Math.Floor(number + random.NextDouble());
}

/// <summary>The counters that tasks ask for, by their numbers in the tables.</summary>
static class Counter
{
    public const int Upgrades = 1, AreasBuilt = 2, Hires = 3, Productions = 5, Orders = 6, WheelTurns = 8, EnergyBalls = 9,
        Recipes = 10, CardBoxes = 11, GamesWon = 14, Visits = 16, GuestPayments = 17;
}
