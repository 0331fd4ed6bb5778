using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>A map of a player with its cash. Public properties are saved, everything else lives in memory only.</summary>
sealed partial class Venue
{
    public const long MostCash = 9_000_000_000_000_000;

    Figures? figures;

    public required int Id { get; init; }

    /// <summary>The activity that the map was opened for, 0 on ordinary maps.</summary>
    public int Activity { get; init; }

    public long Cash { get; set; }
    public int ReservedGold { get; set; }

    /// <summary>In the order in which they were built.</summary>
    public List<Area> Areas { get; set; } = [];

    /// <summary>Areas that the tables have lost; they come back when the tables know them again.</summary>
    public List<Area> Retired { get; set; } = [];

    public List<int> FinishedTasks { get; set; } = [];
    public List<int> StarRewards { get; set; } = [0];

    /// <summary>When the player left it; 0 while it is the current map.</summary>
    public long LeftAt { get; set; }

    public int Buff { get; set; }
    public long BuffEnd { get; set; }

    /// <summary>How often each thing was done here, for tasks and achievements.</summary>
    public SortedDictionary<int, long> Counters { get; set; } = [];

    public List<OrderRecord> Orders { get; set; } = [];
    public SortedDictionary<int, ShipmentRecord> Trucks { get; set; } = [];
    public MallRecord Mall { get; set; } = new();

    public long ActivityIncome { get; set; }
    public List<int> ActivityPoints { get; set; } = [];
    public bool IsRankPaid { get; set; }

    public long OpenedAt { get; init; }

    internal long ActivityIncomeSent { get; set; }

    internal long ActivityIncomeSentAt { get; set; }

    internal Player Player { get; set; } = null!;

    internal World World => Player.World;

    internal bool IsActivity => Activity > 0;

    /// <summary>The map was opened for this activity, not for that of another year.</summary>
    internal bool IsOf(Activity activity) => Activity == activity.Id && OpenedAt >= activity.Start;

    internal bool IsCurrent => Player.CurrentMap == Id;

    internal Figures Figures => figures ??= Figures.Of(World.Economy, this);

    internal int Stars => Figures.Stars;

    internal int FreeElectricity => Figures.ElectricitySupply - Figures.ElectricityUse;

    internal IEnumerable<int> Staff => Areas.SelectMany(area => area.Staff);

    internal Area? FindArea(int id) => Areas.Find(area => area.Id == id);

    internal Area GetArea(int id) => FindArea(id) ?? throw Refuse.NotFound;

    /// <summary>To be called after every change of areas and facility levels.</summary>
    internal void FiguresChanged() => figures = null;

    /// <summary>Takes everything that the price asks for, or refuses and takes nothing.</summary>
    internal void Pay(Bundle price)
    {
        if (price.Cash > Cash) throw Refuse.CashShort;
        Player.MustHave(price);
        Cash -= price.Cash;
        Player.Take(price);
    }

    internal void PayCash(long cash) => Pay(new Bundle { Cash = cash });

    internal void PayDiamonds(long diamonds) => Pay(new Bundle { Diamonds = diamonds });

    internal void Grant(Bundle reward)
    {
        GrantCash(reward.Cash);
        Player.Grant(reward);
    }

    internal void GrantCash(long cash) => Cash = Math.Min(MostCash, Cash + cash);

    /// <summary>Something changed by the clock that the client has to hear of.</summary>
    internal bool OwesBalances { get; set; }

    internal Balances Balances()
    {
        OwesBalances = false;
        return new Balances(
            Id, Cash, Stars, Player.Diamonds, Player.Gold, ReservedGold,
            Figures.ElectricityUse, Figures.ElectricitySupply, Figures.Prosperity);
    }

    internal MapChanged Changed() => new(Record(), new RecipesRecord { Owned = Player.Recipes });

    internal MapRecord Record() => new()
    {
        Id = Id,
        Unlocked = 1,
        Activity = Activity,
        Cash = Cash,
        Stars = Stars,
        ReservedGold = ReservedGold,
        ElectricityUsed = Figures.ElectricityUse,
        ElectricityCapacity = Figures.ElectricitySupply,
        Prosperity = Figures.Prosperity,
        FinishedTasks = FinishedTasks,
        StarRewards = StarRewards,
        OfflineSeconds = IsCurrent ? 0 : Math.Min(World.Now - LeftAt, MostOfflineSeconds),
        Buff = BuffRecord(),
        Regions = [.. Areas.Select(area => area.Record())],
        GiftBoxes = GiftBoxes,
        Orders = new OrdersRecord { Orders = Orders, Trucks = Trucks },
        ActivityIncome = ActivityIncome,
        ActivityPoints = ActivityPoints,
    };

    internal int MostOfflineSeconds => World.Economy.OfflineSeconds(Staff, Player);

    internal BuffRecord BuffRecord() =>
        BuffEnd > World.Now ? new BuffRecord { Id = Buff, Seconds = BuffEnd - World.Now } : new BuffRecord();
}
