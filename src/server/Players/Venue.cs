using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// One of a player's maps, with its own cash. Public properties are saved; all other members are in-memory only.
/// </summary>
sealed partial class Venue
{
    public const long MaxCash = 9_000_000_000_000_000;

    VenueTotals? totals;

    public required int Id { get; init; }

    /// <summary>The activity that the map was opened for, 0 on ordinary maps.</summary>
    public int Activity { get; init; }

    public long Cash { get; set; }
    public int ReservedGold { get; set; }

    /// <summary>In the order in which they were built.</summary>
    public List<Area> Areas { get; set; } = [];

    /// <summary>Areas that are no longer in the tables. They are restored if the tables list them again.</summary>
    public List<Area> Retired { get; set; } = [];

    public List<int> FinishedTasks { get; set; } = [];
    public List<int> StarRewards { get; set; } = [0];

    /// <summary>When the player left it; 0 while it is the current map.</summary>
    [StoredTime] public long LeftAt { get; set; }

    public int Buff { get; set; }
    [StoredTime] public long BuffEnd { get; set; }

    /// <summary>The promotion that the player left running here: the ads watched for it, and its end.</summary>
    public int PromotionAds { get; set; }
    [StoredTime] public long PromotionEnd { get; set; }

    /// <summary>Progress on this map by <see cref="Counter"/> id.</summary>
    public SortedDictionary<int, long> Counters { get; set; } = [];

    public List<OrderRecord> Orders { get; set; } = [];
    public SortedDictionary<int, ShipmentRecord> Trucks { get; set; } = [];
    public MallRecord Mall { get; set; } = new();

    public long ActivityIncome { get; set; }
    public List<int> ActivityPoints { get; set; } = [];

    /// <summary>Set by earlier builds, which paid only the rank prize at the end of an activity.</summary>
    public bool IsRankPaid { get; set; }

    /// <summary>Whether all that an ended activity owed the player is paid.</summary>
    public bool IsSettled { get; set; }

    public long OpenedAt { get; set; }

    internal long ActivityIncomeSent { get; set; }

    internal long ActivityIncomeSentAt { get; set; }

    internal Player Player { get; set; } = null!;

    internal ServerState Server => Player.Server;

    internal bool IsActivity => Activity > 0;

    /// <summary>Whether the map was opened for this occurrence of the activity, not for that of an earlier year.</summary>
    internal bool IsOf(Activity activity) => Activity == activity.Id && OpenedAt >= activity.Start;

    internal bool IsCurrent => Player.CurrentMap == Id;

    internal VenueTotals Totals => totals ??= VenueTotals.Of(Server.Economy, this);

    internal int Stars => Totals.Stars;

    internal int FreeElectricity => Totals.ElectricitySupply - Totals.ElectricityUse;

    internal IEnumerable<int> Staff => Areas.SelectMany(area => area.Staff);

    internal Area? FindArea(int id) => Areas.Find(area => area.Id == id);

    internal Area GetArea(int id) => FindArea(id) ?? throw Refuse.NotFound;

    /// <summary>Starts the time away from this map.</summary>
    internal void Leave(long at)
    {
        LeftAt = at;
        PromotionAds = (int)Player.Day[DayKey.PromotionAds];
        PromotionEnd = Player.PromotionEnd;
    }

    /// <summary>Call after every change to areas or facility levels.</summary>
    internal void InvalidateTotals() => totals = null;

    /// <summary>Deducts the whole price, or throws a refusal and deducts nothing.</summary>
    internal void Pay(Bundle price)
    {
        if (price.Cash > Cash) throw Refuse.CashShort;
        Player.RequireGoods(price);
        Cash -= price.Cash;
        Player.Deduct(price);
    }

    internal void PayCash(long cash) => Pay(new Bundle { Cash = cash });

    internal void PayDiamonds(long diamonds) => Pay(new Bundle { Diamonds = diamonds });

    internal void Grant(Bundle reward)
    {
        GrantCash(reward.Cash);
        Player.Grant(reward);
    }

    internal void GrantCash(long cash) => Cash = Math.Min(MaxCash, Cash + cash);

    /// <summary>The balances changed outside a request and must be sent to the client.</summary>
    internal bool HasUnsentBalances { get; set; }

    internal Balances Balances()
    {
        HasUnsentBalances = false;
        return new Balances(
            Id, Cash, Stars, Player.Diamonds, Player.Gold, ReservedGold,
            Totals.ElectricityUse, Totals.ElectricitySupply, Totals.Prosperity);
    }

    internal MapChanged Changed() => new(Record(), new RecipesRecord { Owned = Player.Recipes });

    internal MapRecord Record() => new()
    {
        Id = Id,
        Unlocked = 1,
        Activity = Activity,
        OpenedAt = OpenedAt,
        Cash = Cash,
        Stars = Stars,
        ReservedGold = ReservedGold,
        ElectricityUsed = Totals.ElectricityUse,
        ElectricityCapacity = Totals.ElectricitySupply,
        Prosperity = Totals.Prosperity,
        FinishedTasks = FinishedTasks,
        StarRewards = StarRewards,
        OfflineSeconds = IsCurrent ? 0 : Math.Min(Server.Now - LeftAt, MaxOfflineSeconds),
        Buff = BuffRecord(),
        Regions = [.. Areas.Select(area => area.Record())],
        GiftBoxes = GiftBoxes,
        Orders = new OrdersRecord { Orders = Orders, Trucks = Trucks },
        ActivityIncome = ActivityIncome,
        ActivityPoints = ActivityPoints,
    };

    internal int MaxOfflineSeconds => Server.Economy.OfflineSeconds(Staff, Player);

    internal BuffRecord BuffRecord() =>
        BuffEnd > Server.Now ? new BuffRecord { Id = Buff, Seconds = BuffEnd - Server.Now } : new BuffRecord();
}
