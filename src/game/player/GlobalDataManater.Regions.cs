/*
 * Applies server changes to areas, their facilities and staff, and to the orders, shipments, gift
 * boxes and finished tasks of a map. Handlers find the area or map by id, skip the change if the
 * player does not own it, and then raise events for the windows and the scene. Staff changes are
 * announced by comparing the list from before the update with the new one.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>Seconds between a facility upgrade and the change of its model.</summary>
    const float ModelDelay = 1.4f;

    /// <summary>Minimum seconds between two notices that staff have quit.</summary>
    const float DismissalNoticeIntervalSeconds = 60;

    /// <summary>
    /// Negative infinity lets the first notice through at any clock value.
    /// </summary>
    double nextDismissalNotice = double.NegativeInfinity;

    /// <summary>
    /// The level of the current map's production area, which is its first facility's level minus one; 0 if there is none.
    /// </summary>
    public int GetProductionAreaMaxLevel()
    {
        var area = Tables.Rows("SceneAreaNumber", "scene", m_mapId).FirstOrDefault(row => row.GetValue("product_type") == "1");
        var region = area == null ? null : GetCurMapData().FindRegionById(area.id);
        // A first facility at level 4 gives 3. Level 0 would give -1, so the result is held at 0.
        return region is { ItemDatas: [var first, ..] } ? Math.Max(0, first.Level - 1) : 0;
    }

    void UpdateRegion(int id, Action<RegionData> change)
    {
        if (FindRegion(id) is { } region) change(region);
    }

    /// <summary>
    /// Searches all the player's maps, because the callers pass only an area id. Null means that no
    /// map holds the area.
    /// </summary>
    RegionData? FindRegion(int id) =>
        maps.Values.Select(map => map.FindRegionById(id.ToString())).FirstOrDefault(region => region != null);

    void UpdateItems(RegionItems message)
    {
        UpdateRegion(message.Region, region =>
        {
            region.SetItems(message.Items);
            region.Map.UpdateIncomeAndPay();
        });
        // Raised even if the area was not found.
        Bus.Fire(Msg.UpdateMapValue, "");
    }

    void UpdateItem(ItemChanged message)
    {
        if (FindRegion(message.Region) is not { } region) return;
        // Without an item from SetLevel, neither the success event nor the later model change is
        // raised.
        if (region.SetLevel(message.Facility.ToString(), message.Level) is not { } item) return;
        Bus.Fire(Msg.UpgradeSuccess, region.RegionName, item);
        CoroutineManager.Instance.After(ModelDelay, () =>
        {
            Bus.Fire(Msg.ModelUpgrade, item.ItemId, item.Level, region.RegionName);
            // Makes vehicles query these areas for their parking spaces again.
            if (region.RegionName is AreaName.Parking or AreaName.Harbor)
                Bus.Fire(Msg.ModelUpgrade, item.ItemId, 0, region.RegionName);
        });
    }

    void UpdateEmploy(StaffChanged message)
    {
        if (FindRegion(message.Region) is not { } region) return;
        // Read before SetStaff, because AnnounceStaff needs the former list to see which places
        // changed.
        var before = region.employeeIdList;
        region.SetStaff(message);
        // Staff on other maps are stored without any event.
        if (!region.Map.IsCurrent) return;
        AnnounceStaff(region, before);
        if (message.Kind != StaffChanged.QuitUnpaid)
            Bus.Fire(Msg.EmploySuccess, region.RegionName, message.DayStaff, message.NightStaff, message.FreePlaces);
        else if (World.Current.Time.RealNow >= nextDismissalNotice)
        {
            // Notices due within the next 60 seconds are dropped, not queued; the staff events
            // above are still raised. With 5 staff before and a DayStaff of 3, the notice reports
            // 2.
            nextDismissalNotice = World.Current.Time.RealNow + DismissalNoticeIntervalSeconds;
            Bus.Fire(Msg.AutoDismissal, new Dictionary<string, int> { [region.RegionId] = before.Count - message.DayStaff });
        }
    }

    void AnnounceStaff(RegionData region, IReadOnlyList<EmployeeAttributes> before)
    {
        // Compares place by place and stops at the shorter list, so places that were added or
        // removed raise no model event; the count event below covers them.
        foreach (var (previous, current) in before.Zip(region.employeeIdList))
            if (previous.roleId != current.roleId)
                Bus.Fire(Msg.ReplaceModelEvent, region.RegionName, current.index, $"{current.roleId}");
        Bus.Fire(Msg.UpdateEmployNum,
            region.RegionName, region.m_dayEmployeeNum, region.m_nightEmployeeNum, clock.Shift, region.m_employeeVacancy);
    }

    internal void UpdateOfflineCash(OfflineEarningsReport message)
    {
        // Each map gets only its own records, and a map without any gets an empty sequence.
        foreach (var map in maps.Values)
            map.SetOffline(message.Records.Where(record => record.Map == map.MapId.ToInt()));
    }

    void UpdateOrder(OrderChanged message, string requestCode)
    {
        var order = new OrderRecord { Id = message.Order, WaitEnd = message.WaitEnd };
        FindMap(message.Map)?.SetOrder(message.Place, order, ServerNow);
        Bus.Fire(Msg.Order, requestCode);
    }

    void UpdateShipment(ShipmentChanged message, string requestCode)
    {
        var shipment = new ShipmentRecord { Place = message.Place, Finish = message.Finish };
        FindMap(message.Map)?.AddShipment(message.Truck, shipment, ServerNow);
        Bus.Fire(Msg.Order, requestCode);
    }

    void UpdateGiftBoxes(GiftBoxesChanged message, string requestCode)
    {
        FindMap(message.GiftBoxes.Map)?.SetGiftBoxes(message.GiftBoxes.Productions, ServerNow);
        Bus.Fire(Msg.Production, requestCode);
    }

    void SetFinishedTasks(IReadOnlyList<int> tasks)
    {
        GetCurMapData().FinishTasks = tasks;
        TTaskManager.Instance.UpdateTaskList(tasks);
    }

    void FinishTask(MainTaskFinished message)
    {
        if (FindMap(message.Map) is not { } map) return;
        // Builds a new list, starting from an empty one if the map has none yet: [3, 4] and task 5
        // give [3, 4, 5].
        map.FinishTasks = [.. map.FinishTasks ?? [], message.Task];
        // The task manager follows the current map only, so tasks finished elsewhere are just
        // stored.
        if (map.IsCurrent) TTaskManager.Instance.UpdateTaskList(map.FinishTasks);
    }
}
