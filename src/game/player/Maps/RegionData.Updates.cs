using Quarnel.Rules;

namespace Quarnel;

public sealed partial class RegionData
{
    /// <summary>Replaces this area's state with the server's record. Room occupancy is kept.</summary>
    internal void SetRecord(RegionRecord record, double now)
    {
        SetItems(record.Items);
        SetStaff(record.DayStaff, record.NightStaff, record.FreePlaces, record.Staff);
        BuyedProduceNum = record.BoughtSlots;
        SetProductions(record.Productions, record.Waiting, now);
        // An area that is finished by the client's clock stays finished, even if the server's clock is a second behind.
        if (!IsBuilded) SetBuilding(record.BuildSeconds, now);
    }

    /// <summary>Caches the area's table values. The tables can arrive after the player data.</summary>
    internal void ReadTables()
    {
        Row = Tables.Row("SceneArea", id);
        RegionName = Row.Text("area_id");
        IsRoom = Row.Int("area_type") == Room;
        hours = OpeningHours.Read(Row.Text("openTime"));
        m_earnType = EarnType();
    }

    internal void SetItems(IEnumerable<ItemRecord> records)
    {
        items = [.. records.Select(record => new ItemData(record))];
        ItemsChanged();
    }

    /// <summary>Returns the updated facility, or null if the id is unknown.</summary>
    internal ItemData? SetLevel(string facility, int level)
    {
        var index = Array.FindIndex(items, item => item.Id == facility);
        if (index < 0) return null;
        items[index] = items[index] with { Level = level };
        ItemsChanged();
        Map.UpdateIncomeAndPay();
        return items[index];
    }

    internal void SetStaff(StaffChanged message)
    {
        SetStaff(message.DayStaff, message.NightStaff, message.FreePlaces, message.Staff);
        Map.UpdateIncomeAndPay();
    }

    void SetStaff(int day, int night, int freePlaces, IEnumerable<StaffRecord> records)
    {
        m_dayEmployeeNum = day;
        m_nightEmployeeNum = night;
        m_employeeVacancy = freePlaces;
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
