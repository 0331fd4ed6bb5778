using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>Seconds from a facility's new level until its model follows.</summary>
    const float ModelDelay = 1.4f;

    /// <summary>Seconds in which the player is told only once that people have left.</summary>
    const float DismissalPause = 60;

    double nextDismissalNews = double.NegativeInfinity;

    /// <summary>
    /// The level of the current map's production area: one less than that of its first facility. 0 while there is none.
    /// </summary>
    public int GetProductionAreaMaxLevel()
    {
        var area = Tables.Rows("SceneAreaNumber", "scene", m_mapId).FirstOrDefault(row => row.GetValue("product_type") == "1");
        var region = area == null ? null : GetCurMapData().FindRegionById(area.id);
        return region is { ItemDatas: [var first, ..] } ? Math.Max(0, first.Level - 1) : 0;
    }

    void UpdateRegion(int id, Action<RegionData> change)
    {
        if (FindRegion(id) is { } region) change(region);
    }

    RegionData? FindRegion(int id) =>
        maps.Values.Select(map => map.FindRegionById(id.ToString())).FirstOrDefault(region => region != null);

    void UpdateItems(RegionItems news)
    {
        UpdateRegion(news.Region, region =>
        {
            region.SetItems(news.Items);
            region.Map.UpdateIncomeAndPay();
        });
        Bus.Fire("Msg_updateMapValue", "");
    }

    void UpdateItem(ItemChanged news)
    {
        if (FindRegion(news.Region) is not { } region) return;
        if (region.SetLevel(news.Facility.ToString(), news.Level) is not { } item) return;
        Bus.Fire("Msg_upgradeSuccess", region.RegionName, item);
        CoroutineManager.Instance.After(ModelDelay, () =>
        {
            Bus.Fire("Msg_ModelUpgrade", item.ItemId, item.Level, region.RegionName);
            // Vehicles ask these areas for their places anew.
            if (region.RegionName is "parking_area" or "ship_area")
                Bus.Fire("Msg_ModelUpgrade", item.ItemId, 0, region.RegionName);
        });
    }

    void UpdateEmploy(StaffChanged news)
    {
        if (FindRegion(news.Region) is not { } region) return;
        var before = region.m_dayEmployeeNum;
        region.SetStaff(news);
        if (!region.Map.IsCurrent) return;
        Bus.Fire("Msg_updateEmployNum", region.RegionName, news.DayStaff, news.NightStaff, clock.Shift, news.FreePlaces);
        if (news.Kind != StaffChanged.LeftByThemselves)
            Bus.Fire("Msg_employSuccess", region.RegionName, news.DayStaff, news.NightStaff, news.FreePlaces);
        else if (World.Current.Time.RealNow >= nextDismissalNews)
        {
            nextDismissalNews = World.Current.Time.RealNow + DismissalPause;
            Bus.Fire("Msg_autoDismissal", new Dictionary<string, int> { [region.RegionId] = before - news.DayStaff });
        }
    }

    internal void UpdateOfflineCash(OfflineEarnings news)
    {
        foreach (var map in maps.Values)
            map.SetOffline(news.Records.Where(record => record.Map == map.MapId.ToInt()));
    }

    void UpdateOrder(OrderChanged news, string answers)
    {
        FindMap(news.Map)?.SetOrder(news.Place, new OrderRecord { Id = news.Order, WaitEnd = news.WaitEnd }, ServerNow);
        Bus.Fire("Msg_Order", answers);
    }

    void UpdateShipment(ShipmentChanged news, string answers)
    {
        FindMap(news.Map)?.AddShipment(news.Truck, new ShipmentRecord { Place = news.Place, Finish = news.Finish }, ServerNow);
        Bus.Fire("Msg_Order", answers);
    }

    void UpdateGiftBoxes(GiftBoxesChanged news, string answers)
    {
        FindMap(news.GiftBoxes.Map)?.SetGiftBoxes(news.GiftBoxes.Productions, ServerNow);
        Bus.Fire("Msg_Production", answers);
    }

    void SetFinishedTasks(IReadOnlyList<int> tasks)
    {
        GetCurMapData().FinishTasks = tasks;
        MainTasks?.UpdateTaskList(tasks);
    }

    void FinishTask(MainTaskFinished news)
    {
        if (FindMap(news.Map) is not { } map) return;
        map.FinishTasks = [.. map.FinishTasks ?? [], news.Task];
        if (map.IsCurrent) MainTasks?.UpdateTaskList(map.FinishTasks);
    }
}
