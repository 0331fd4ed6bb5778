using Quarnel.Rules;

namespace Quarnel;

public enum WorkType { daytime, night }

public enum RoomCleanState { Clean, Cleaning, Dirty }

/// <summary>How an area earns: by the clock, by each guest, or both.</summary>
public enum RegionEarnType { None, FixTime, Immediate, Mixed, Accumulate, SecurityCollectOne, SecuritySettleDone }

/// <summary>An area that the player has.</summary>
public sealed partial class RegionData : IArea
{
    /// <summary>The kind of "SceneArea" that guests sleep in.</summary>
    internal const int Room = 2;

    readonly int id;
    ItemData[] items = [];
    Facility[] facilities = [];
    EmployeeAttributes[] employees = [];
    int[] staff = [];
    ProduceData[] productions = [];
    OpeningHours hours;
    double buildEnd;

    /// <summary>Stands for an area that the player does not have.</summary>
    public RegionData() => Map = new MapData();

    internal RegionData(MapData map, RegionRecord record, double now)
    {
        (Map, id, RegionId) = (map, record.Id, record.Id.ToString());
        SetRecord(record, now);
        ReadTables();
    }

    internal MapData Map { get; }

    /// <summary>The row id of "SceneArea".</summary>
    public string RegionId { get; } = "";

    /// <summary>What the layout of the map calls it.</summary>
    public string RegionName { get; private set; } = "";

    internal RowData? Row { get; private set; }

    internal bool IsRoom { get; private set; }

    public bool IsBuilded { get; private set; }

    /// <summary>Real seconds of building left; 0 when it is built.</summary>
    public double SurplusBuildTime { get; private set; }

    public IReadOnlyList<ItemData> ItemDatas => items;

    /// <summary>People who work by day.</summary>
    public int m_dayEmployeeNum { get; private set; }

    public int m_nightEmployeeNum { get; private set; }

    /// <summary>Free places.</summary>
    public int m_employeeVacancy { get; private set; }

    /// <summary>Everybody employed here; the place in the list is their place in the area.</summary>
    public IReadOnlyList<EmployeeAttributes> employeeIdList => employees;

    public RegionEarnType m_earnType { get; private set; }

    /// <summary>Slots bought for the production queue.</summary>
    public int BuyedProduceNum { get; internal set; }

    /// <summary>What is in production, or finished and not collected.</summary>
    public IReadOnlyList<ProduceData> ProduceDatas => productions;

    /// <summary>The recipes that wait for a place.</summary>
    public IReadOnlyList<string> ProduceWaitDatas { get; private set; } = [];

    /// <summary>Of a room: nobody lives in it.</summary>
    public bool IsEmpty { get; internal set; } = true;

    public RoomCleanState RoomCleanState { get; internal set; }

    internal bool IsDirty => RoomCleanState == RoomCleanState.Dirty;

    /// <summary>Guests can move in.</summary>
    public bool IsReady => IsBuilded && IsEmpty && RoomCleanState == RoomCleanState.Clean;

    /// <summary>The guests that the staff can serve.</summary>
    public int CurAccepNum => m_dayEmployeeNum * GlobalDataManater.Tables.Row("SceneAreaNumber", id).Int("customer_num");

    internal IReadOnlyCollection<int> Staff => staff;

    int IArea.AreaId => id;
    bool IArea.IsBuilt => IsBuilded;
    IEnumerable<Facility> IArea.Facilities => facilities;
    IReadOnlyCollection<int> IArea.Staff => staff;

    public int CurEmployNum(WorkType shift) => shift == WorkType.daytime ? m_dayEmployeeNum : m_nightEmployeeNum;

    /// <summary>What it earns in a game day.</summary>
    public double TotalIncome() => GlobalDataManater.Economy.Income(this, GlobalDataManater.Instance);

    /// <summary>What its people get in a game day.</summary>
    public double TotalPay() => GlobalDataManater.Economy.Pay(this);

    internal bool IsOpenAt(int minute) => hours.IsOpenAt(minute);
}
