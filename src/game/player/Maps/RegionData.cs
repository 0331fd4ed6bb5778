using Quarnel.Rules;

namespace Quarnel;

public enum WorkType { daytime, night }

public enum RoomCleanState { Clean, Cleaning, Dirty }

/// <summary>How an area earns: over time, per guest, or both.</summary>
public enum RegionEarnType { None, FixTime, Immediate, Mixed, Accumulate, SecurityCollectOne, SecuritySettleDone }

/// <summary>An area that the player owns.</summary>
public sealed partial class RegionData : IArea
{
    /// <summary>The "SceneArea" type of guest rooms.</summary>
    internal const int Room = 2;

    readonly int id;
    ItemData[] items = [];
    Facility[] facilities = [];
    EmployeeAttributes[] employees = [];
    int[] staff = [];
    ProduceData[] productions = [];
    OpeningHours hours;
    double buildEnd;

    /// <summary>Creates a placeholder for an area that the player does not own.</summary>
    public RegionData() => Map = new MapData();

    internal RegionData(MapData map, RegionRecord record, double now)
    {
        Map = map;
        id = record.Id;
        RegionId = record.Id.ToString();
        SetRecord(record, now);
        ReadTables();
    }

    internal MapData Map { get; }

    /// <summary>The row id of "SceneArea".</summary>
    public string RegionId { get; } = "";

    /// <summary>The area's name in the map layout.</summary>
    public string RegionName { get; private set; } = "";

    internal RowData? Row { get; private set; }

    internal bool IsRoom { get; private set; }

    public bool IsBuilded { get; private set; }

    /// <summary>Real seconds of construction left; 0 when built.</summary>
    public double SurplusBuildTime { get; private set; }

    public IReadOnlyList<ItemData> ItemDatas => items;

    public int m_dayEmployeeNum { get; internal set; }

    public int m_nightEmployeeNum { get; internal set; }

    public int m_employeeVacancy { get; private set; }

    /// <summary>The area's staff, indexed by position.</summary>
    public IReadOnlyList<EmployeeAttributes> employeeIdList => employees;

    public RegionEarnType m_earnType { get; private set; }

    /// <summary>Slots bought for the production queue.</summary>
    public int BuyedProduceNum { get; internal set; }

    /// <summary>Productions that are running, or finished but not yet collected.</summary>
    public IReadOnlyList<ProduceData> ProduceDatas => productions;

    /// <summary>The recipes waiting for a free slot.</summary>
    public IReadOnlyList<string> ProduceWaitDatas { get; private set; } = [];

    /// <summary>For rooms: true if unoccupied.</summary>
    public bool IsEmpty { get; internal set; } = true;

    public RoomCleanState RoomCleanState { get; internal set; }

    internal bool IsDirty => RoomCleanState == RoomCleanState.Dirty;

    /// <summary>True if guests can check in.</summary>
    public bool IsReady => IsBuilded && IsEmpty && RoomCleanState == RoomCleanState.Clean;

    /// <summary>The number of guests that the staff can serve.</summary>
    public int CurAccepNum => m_dayEmployeeNum * Tables.Row("SceneAreaNumber", id).Int("customer_num");

    internal IReadOnlyCollection<int> Staff => staff;

    int IArea.AreaId => id;
    bool IArea.IsBuilt => IsBuilded;
    IEnumerable<Facility> IArea.Facilities => facilities;
    IReadOnlyCollection<int> IArea.Staff => staff;

    public int CurEmployNum(WorkType shift) => shift == WorkType.daytime ? m_dayEmployeeNum : m_nightEmployeeNum;

    /// <summary>Income per game day.</summary>
    public double TotalIncome() => GlobalDataManater.Economy.Income(this, Player);

    /// <summary>Wages per game day.</summary>
    public double TotalPay() => GlobalDataManater.Economy.Pay(this);

    internal bool IsOpenAt(int minute) => hours.IsOpenAt(minute);
}
