using Quarnel.Rules;

namespace Quarnel;

public sealed partial class RegionData
{
    /// <summary>Makes everything here as the server has it. Guests in rooms stay.</summary>
    internal void SetRecord(RegionRecord record, double now)
    {
        SetItems(record.Items);
        SetStaff(record.DayStaff, record.NightStaff, record.FreePlaces, record.Staff);
        BuyedProduceNum = record.BoughtSlots;
        SetProductions(record.Productions, record.Waiting, now);
        // What was finished by our clock stays so, though the server's may still have a second to go.
        if (!IsBuilded) SetBuilding(record.BuildSeconds, now);
    }

    /// <summary>Reads what the tables say of the area; they may have come only after the player's data.</summary>
    internal void ReadTables()
    {
        Row = GlobalDataManater.Tables.Row("SceneArea", id);
        RegionName = Row?.GetValue("area_id") ?? "";
        IsRoom = Row.Int("area_type") == Room;
        hours = OpeningHours.Read(Row?.GetValue("openTime") ?? "");
        m_earnType = EarnType();
    }

    internal void SetItems(IEnumerable<ItemRecord> records)
    {
        items = [.. records.Select(record => new ItemData(record))];
        ItemsChanged();
    }

    /// <summary>Sets a facility's level, and answers the facility; null when there is none of that id.</summary>
    internal ItemData? SetLevel(string facility, int level)
    {
        var place = Array.FindIndex(items, item => item.Id == facility);
        if (place < 0) return null;
        items[place] = items[place] with { Level = level };
        ItemsChanged();
        Map.UpdateIncomeAndPay();
        return items[place];
    }

    internal void SetStaff(StaffChanged news)
    {
        SetStaff(news.DayStaff, news.NightStaff, news.FreePlaces, news.Staff);
        Map.UpdateIncomeAndPay();
    }

    void SetStaff(int day, int night, int freePlaces, IEnumerable<StaffRecord> records)
    {
        (m_dayEmployeeNum, m_nightEmployeeNum, m_employeeVacancy) = (day, night, freePlaces);
        employees = [.. records.Select(record => new EmployeeAttributes(record))];
        staff = [.. employees.Select(employee => employee.roleId)];
    }

    internal void SetProductions(IEnumerable<ProduceRecord> records, IEnumerable<int> waiting, double now)
    {
        productions = [.. records.Select(produce => new ProduceData(produce, now))];
        ProduceWaitDatas = [.. waiting.Select(recipe => recipe.ToString())];
    }

    void ItemsChanged() => facilities = [.. items.Select(item => item.Facility)];

    RegionEarnType EarnType()
    {
        var steps = facilities.SelectMany(facility => GlobalDataManater.Economy.Facilities.Line(facility.Item))
            .Where(step => step.Kind == FacilityProfit.Earnings).ToList();
        var (byGuest, byClock) = (steps.Exists(step => step.Profit > 0), steps.Exists(step => step.DailyProfit > 0));
        return byGuest && byClock ? RegionEarnType.Mixed
            : byGuest ? RegionEarnType.Immediate
            : byClock ? RegionEarnType.FixTime
            : RegionEarnType.None;
    }
}
