using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

public sealed partial class MapData
{
    /// <summary>The area count at which the first map shows the second building tutorial.</summary>
    const int RegionsForLesson = 7;

    readonly List<RegionData> regions = [];
    readonly Dictionary<string, RegionData> byName = [];

    /// <summary>The player's areas, in the order in which they were added.</summary>
    public IReadOnlyList<RegionData> RegionDatas => regions;

    /// <summary>The income of all areas per game day.</summary>
    public double TotalIncome { get; private set; }

    /// <summary>The wages of all staff per game day.</summary>
    public double EmployeePay { get; private set; }

    public double NetIncome => TotalIncome - EmployeePay;

    /// <summary>The number of guests that the staff can serve.</summary>
    public int CurrentCapacity { get; private set; }

    /// <summary>The "StaffList" row ids of all staff on this map.</summary>
    internal IEnumerable<int> Staff => regions.SelectMany(region => region.Staff);

    /// <summary>The staff count of an area and shift; 0 if the area does not exist.</summary>
    public int CurEmployNum(string areaName, WorkType shift) => FindRegion(areaName)?.CurEmployNum(shift) ?? 0;

    /// <summary>Counts the day shift only.</summary>
    public int TotalEmployNum() => regions.Sum(region => region.m_dayEmployeeNum);

    /// <summary>Adds to an area's staff counts of both shifts.</summary>
    public void UpdateEmployNum(string regionId, int addDay, int addNight)
    {
        if (FindRegionById(regionId) is not { } region) return;
        region.m_dayEmployeeNum += addDay;
        region.m_nightEmployeeNum += addNight;
        UpdateIncomeAndPay();
    }

    /// <summary>The total income of the areas whose "SceneArea" row has the given value in the given column.</summary>
    public double GetIncomeByType(string type, int targetValue) =>
        regions.Where(region => region.Row.Int(type) == targetValue).Sum(region => region.TotalIncome());

    internal RegionData? FindRegion(string name) => byName.GetValueOrDefault(name);

    internal RegionData? FindRegionById(string id)
    {
        foreach (var region in regions)
            if (region.RegionId == id)
                return region;
        return null;
    }

    void SetRegions(IReadOnlyList<RegionRecord> records, double now)
    {
        regions.RemoveAll(region => !records.Any(record => record.Id.ToString() == region.RegionId));
        UpdateRegions(records, now);
    }

    /// <summary>Updates existing areas and adds new ones.</summary>
    internal void UpdateRegions(IReadOnlyList<RegionRecord> records, double now)
    {
        var count = regions.Count;
        var changed = records.Select(record => SetRegion(record, now)).OfType<RegionData>().ToList();
        RegionsChanged();
        if (!IsCurrent || count == 0) return;
        foreach (var region in changed) region.AnnounceBuilding();
        if (regions.Count == count) return;
        TutorialManager.Notify(Msg.TutorialNext);
        if (MapId == Define.HotelMapID && regions.Count == RegionsForLesson) Bus.Fire(Msg.TutorialBuildTwice);
    }

    /// <summary>Returns the area if it is new or was under construction, otherwise null.</summary>
    RegionData? SetRegion(RegionRecord record, double now)
    {
        var region = FindRegionById(record.Id.ToString());
        if (region is { IsBuilded: true })
        {
            region.SetRecord(record, now);
            return null;
        }
        if (region == null)
        {
            region = new RegionData(this, record, now);
            regions.Add(region);
        }
        else region.SetRecord(record, now);
        return region;
    }

    internal void ReadTables()
    {
        foreach (var region in regions) region.ReadTables();
        FindModules();
        RegionsChanged();
        achieveGroup = null;
    }

    void RegionsChanged()
    {
        byName.Clear();
        foreach (var region in regions) byName.TryAdd(region.RegionName, region);
        UpdateIncomeAndPay();
    }

    internal void PublishState(int minuteOfDay, WorkType shift)
    {
        foreach (var region in regions)
        {
            Bus.Fire(Msg.UpdateEmployNum, region.RegionName, region.m_dayEmployeeNum, region.m_nightEmployeeNum, shift);
            Bus.Fire(Msg.RegionOpenState, region.RegionName, region.IsOpenAt(minuteOfDay));
        }
    }

    /// <summary>Opens and closes the areas whose opening hours start or end at this minute.</summary>
    internal void OpenAndClose(int minuteOfDay)
    {
        foreach (var region in regions) region.OpenOrClose(minuteOfDay);
    }

    /// <summary>Recalculates the map's income, wages and capacity.</summary>
    internal void UpdateIncomeAndPay()
    {
        TotalIncome = regions.Sum(region => region.TotalIncome());
        EmployeePay = regions.Sum(region => region.TotalPay());
        if (IsCurrent) Bus.Fire(Msg.UpdateProfitRate);
        var capacity = regions.Sum(region => region.CurAccepNum);
        if (CurrentCapacity == capacity) return;
        CurrentCapacity = capacity;
        if (IsCurrent) Bus.Fire(Msg.UpdateCurrentCapacity);
    }
}
