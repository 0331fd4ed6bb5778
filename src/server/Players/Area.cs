using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>An area that the player holds. Public properties are saved, everything else lives in memory only.</summary>
sealed class Area : IArea
{
    public required int Id { get; init; }

    /// <summary>When its building ends; 0 once it is built.</summary>
    public long BuildEnd { get; set; }

    public List<ItemRecord> Items { get; set; } = [];

    /// <summary>The people employed here, the last hired last.</summary>
    public List<int> Staff { get; set; } = [];

    public int FreePlaces { get; set; }

    public Share Income { get; set; } = new();
    public Share Pay { get; set; } = new();

    public int BoughtSlots { get; set; }
    public List<ProduceRecord> Productions { get; set; } = [];
    public List<int> Waiting { get; set; } = [];
    public TalentOffer? Talents { get; set; }

    internal Venue Venue { get; set; } = null!;

    internal PaymentRate Payments { get; } = new();

    internal bool IsBuilt => BuildEnd == 0;

    internal RowData? Row => Venue.World.Tables.Row("SceneArea", Id);

    internal RowData? Numbers => Venue.World.Tables.Row("SceneAreaNumber", Id);

    int IArea.AreaId => Id;
    bool IArea.IsBuilt => IsBuilt;
    IEnumerable<Facility> IArea.Facilities => Items.Select(item => new Facility(item.Item, item.Level));
    IReadOnlyCollection<int> IArea.Staff => Staff;

    /// <summary>The level of a production area, from 0.</summary>
    internal int DiningRoomLevel => Math.Max(0, (Items.FirstOrDefault()?.Level ?? 0) - 1);

    internal void MustBeBuilt()
    {
        if (!IsBuilt) throw Refuse.NotReady;
    }

    internal void FinishBuilding()
    {
        Income.Since = Pay.Since = Math.Min(BuildEnd, Venue.World.Now);
        BuildEnd = 0;
        Venue.FiguresChanged();
        Venue.OwesBalances = true;
    }

    internal ItemRecord Item(int facility) => Items.Find(item => item.Id == facility) ?? throw Refuse.NotFound;

    /// <summary>What a person of the talent market costs here.</summary>
    internal long TalentPrice(int role) => Talents is { IsInitialPrice: true }
        ? (long)Venue.World.Cost(1023)
        : Venue.World.Tables.Row("StaffList", role).Int("employ_price");

    internal void Hire(int role)
    {
        Staff.Add(role);
        FreePlaces--;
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
        Venue.FiguresChanged();
    }

    internal RegionRecord Record() => new()
    {
        Id = Id,
        BuildSeconds = IsBuilt ? 0 : Math.Max(1, BuildEnd - Venue.World.Now),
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

    internal StaffChanged StaffChanged(bool leftByThemselves = false) =>
        new(leftByThemselves ? Rules.StaffChanged.LeftByThemselves : 0, Id, 0, Staff.Count, Staff.Count, FreePlaces, StaffRecords());

    List<StaffRecord> StaffRecords() =>
        [.. Staff.Select((role, place) => new StaffRecord { Place = place, Role = role, State = 1 })];
}
