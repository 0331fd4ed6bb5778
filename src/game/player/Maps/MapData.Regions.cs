using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

public sealed partial class MapData
{
    /// <summary>With so many areas the first map shows a new player how building goes on.</summary>
    const int RegionsForLesson = 7;

    readonly List<RegionData> regions = [];
    readonly Dictionary<string, RegionData> byName = [];

    /// <summary>The areas that the player has, in the order in which they came.</summary>
    public IReadOnlyList<RegionData> RegionDatas => regions;

    /// <summary>What all areas earn in a game day.</summary>
    public double TotalIncome { get; private set; }

    /// <summary>What all people get in a game day.</summary>
    public double EmployeePay { get; private set; }

    /// <summary>The guests that the staff can serve.</summary>
    public int CurrentCapacity { get; private set; }

    /// <summary>The row ids of "StaffList" of everybody employed here.</summary>
    internal IEnumerable<int> Staff => regions.SelectMany(region => region.Staff);

    /// <summary>People of an area and a shift; 0 without such an area.</summary>
    public int CurEmployNum(string areaName, WorkType shift) => FindRegion(areaName)?.CurEmployNum(shift) ?? 0;

    /// <summary>Everybody who works by day.</summary>
    public int TotalEmployNum() => regions.Sum(region => region.m_dayEmployeeNum);

    /// <summary>The income of the areas whose "SceneArea" row has that value in that column.</summary>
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

    /// <summary>Brings areas up to date and adds new ones.</summary>
    internal void UpdateRegions(IReadOnlyList<RegionRecord> records, double now)
    {
        var count = regions.Count;
        var news = records.Select(record => SetRegion(record, now)).OfType<RegionData>().ToList();
        RegionsChanged();
        if (!IsCurrent || count == 0) return;
        foreach (var region in news) region.TellBuilding();
        if (regions.Count == count) return;
        if (TutorialManager.IsTutorial) Bus.Fire("Msg_TutorialNext");
        if (MapId == "1" && regions.Count == RegionsForLesson) Bus.Fire("Msg_TutorialBuildTwice");
    }

    /// <summary>Answers the area when it is new or its building has moved on, else null.</summary>
    RegionData? SetRegion(RegionRecord record, double now)
    {
        var region = FindRegionById(record.Id.ToString());
        if (region is { IsBuilded: true })
        {
            region.SetRecord(record, now);
            return null;
        }
        if (region == null) regions.Add(region = new RegionData(this, record, now));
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

    internal void TellState(int minuteOfDay, WorkType shift)
    {
        foreach (var region in regions)
        {
            Bus.Fire("Msg_updateEmployNum", region.RegionName, region.m_dayEmployeeNum, region.m_nightEmployeeNum, shift);
            Bus.Fire("Msg_RegionOpenState", region.RegionName, region.IsOpenAt(minuteOfDay));
        }
    }

    /// <summary>Opens and closes the areas whose hours begin or end now.</summary>
    internal void OpenAndClose(int minuteOfDay)
    {
        foreach (var region in regions) region.OpenOrClose(minuteOfDay);
    }

    /// <summary>Adds up what the map earns, pays and can serve.</summary>
    internal void UpdateIncomeAndPay()
    {
        TotalIncome = regions.Sum(region => region.TotalIncome());
        EmployeePay = regions.Sum(region => region.TotalPay());
        if (IsCurrent) Bus.Fire("Msg_UpdateProfitRate");
        var capacity = regions.Sum(region => region.CurAccepNum);
        if (CurrentCapacity == capacity) return;
        CurrentCapacity = capacity;
        if (IsCurrent) Bus.Fire("Msg_UpdateCurrentCapacity");
    }
}
