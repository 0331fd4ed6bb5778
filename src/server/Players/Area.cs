using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>An area that the player owns. Public properties are saved; all other members are in-memory only.</summary>
sealed class Area : IArea
{
    public required int Id { get; init; }

    /// <summary>When construction ends; 0 once the area is built.</summary>
    [StoredTime] public long BuildEnd { get; set; }

    public List<ItemRecord> Items { get; set; } = [];

    /// <summary>Role ids of the staff, in hiring order.</summary>
    public List<int> Staff { get; set; } = [];

    public int FreePlaces { get; set; }

    /// <summary>Whether the player has hired staff here, which ends the discount for the first hire.</summary>
    public bool HasHired { get; set; }

    public Accrual Income { get; set; } = new();
    public Accrual Pay { get; set; } = new();

    public int BoughtSlots { get; set; }
    public List<ProduceRecord> Productions { get; set; } = [];
    public List<int> Waiting { get; set; } = [];
    public TalentOffer? Talents { get; set; }

    internal Venue Venue { get; set; } = null!;

    internal PaymentLimiter Payments { get; } = new();

    internal bool IsBuilt => BuildEnd == 0;

    internal RowData? Row => Venue.Server.Tables.Row("SceneArea", Id);

    internal RowData? Numbers => Venue.Server.Tables.Row("SceneAreaNumber", Id);

    int IArea.AreaId => Id;
    bool IArea.IsBuilt => IsBuilt;
    IEnumerable<Facility> IArea.Facilities => Items.Select(item => new Facility(item.Item, item.Level));
    IReadOnlyCollection<int> IArea.Staff => Staff;

    /// <summary>The level of a production area, from 0.</summary>
    internal int DiningRoomLevel => Math.Max(0, (Items.FirstOrDefault()?.Level ?? 0) - 1);

    internal void RequireBuilt()
    {
        if (!IsBuilt) throw Refuse.NotReady;
    }

    internal void FinishBuilding()
    {
        Income.Since = Pay.Since = Math.Min(BuildEnd, Venue.Server.Now);
        BuildEnd = 0;
        Venue.Player.Count(Counter.AreasBuilt, where: Venue);
        Venue.InvalidateTotals();
        Venue.HasUnsentBalances = true;
    }

    internal ItemRecord Item(int facility) => Items.Find(item => item.Id == facility) ?? throw Refuse.NotFound;

    /// <summary>The price of hiring this person from the talent market.</summary>
    internal int TalentPrice(int role) => Venue.Server.Economy.HirePrice(role, isFirst: Talents is { IsInitialPrice: true });

    /// <summary>A production area opens with one cook, because a new player earns the first money there.</summary>
    internal int StartingStaff => Venue.IsProductionArea(Id) ? 1 : 0;

    internal void Hire(int role)
    {
        Staff.Add(role);
        FreePlaces--;
    }

    internal void EndInitialPrice()
    {
        HasHired = true;
        Talents?.IsInitialPrice = false;
    }

    internal void DismissLast()
    {
        Staff.RemoveAt(Staff.Count - 1);
        FreePlaces++;
    }

    internal void SetLevel(int facility, int level)
    {
        var place = Items.FindIndex(item => item.Id == facility);
        Items[place] = Items[place] with { Level = level };
        Venue.InvalidateTotals();
    }

    internal RegionRecord Record() => new()
    {
        Id = Id,
        BuildSeconds = IsBuilt ? 0 : Math.Max(1, BuildEnd - Venue.Server.Now),
        Items = Items,
        DayStaff = Staff.Count,
        NightStaff = Staff.Count,
        FreePlaces = FreePlaces,
        Staff = StaffRecords(),
        BoughtSlots = BoughtSlots,
        Productions = Productions,
        Waiting = Waiting,
    };

    internal RegionChanged Changed() => new(Venue.Id, Record());

    internal ProductionsChanged ProductionsChanged() =>
        new(new ProductionsRecord { Region = Id, Productions = Productions, Waiting = Waiting });

    internal StaffChanged StaffChanged(bool leftByThemselves = false) => new(
        leftByThemselves ? Rules.StaffChanged.QuitUnpaid : 0, Id, 0, Staff.Count, Staff.Count, FreePlaces, StaffRecords());

    List<StaffRecord> StaffRecords() =>
        [.. Staff.Select((role, place) => new StaffRecord { Place = place, Role = role, State = 1 })];
}
