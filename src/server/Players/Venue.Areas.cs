using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    internal void Enter(Player player)
    {
        Player = player;
        Area[] held = [.. Areas, .. Retired];
        Areas = [.. held.Where(IsKnown)];
        Retired = [.. held.Except(Areas)];
        foreach (var area in held) area.Venue = this;
        foreach (var area in Areas) area.Items = Items(area.Id, area.Items);
        foreach (var row in World.Tables.Rows("SceneArea", "scene_id", Id))
            if (FindArea(row.Int("id")) == null && IsOpenFromTheStart(row)) AddArea(row.Int("id"), buildEnd: 0);
        FiguresChanged();
        Orders.RemoveAll(order => World.Tables.Row("SceneOrder", order.Id) == null);
        FillOrders();
        if (Mall.Offers.Count == 0) RefreshMall();
    }

    internal Area AddArea(int id, long buildEnd)
    {
        var places = World.Tables.Row("SceneAreaNumber", id).Int("staff_max");
        var area = new Area
        {
            Id = id,
            BuildEnd = buildEnd,
            Items = Items(id, []),
            // The last place is the one that an ad opens.
            FreePlaces = places > 1 ? places - 1 : places,
            Venue = this,
        };
        area.Income.Since = area.Pay.Since = World.Now;
        Areas.Add(area);
        FiguresChanged();
        return area;
    }

    /// <summary>The facilities of an area as the tables have them, with the levels that the player has reached.</summary>
    internal List<ItemRecord> Items(int area, List<ItemRecord> held)
    {
        var levels = held.ToDictionary(item => item.Id, item => item.Level);
        return
        [
            .. World.Economy.Facilities.AtStart(area).Select(given => new ItemRecord
            {
                Id = given.Id,
                Item = given.Facility.Item,
                Level = levels.GetValueOrDefault(given.Id, given.Facility.Level),
            }),
        ];
    }

    internal bool IsProductionArea(int area) => World.Tables.Row("SceneAreaNumber", area)?.GetValue("product_type") == "1";

    bool IsKnown(Area area) => World.Tables.Row("SceneArea", area.Id).Int("scene_id") == Id;

    bool IsOpenFromTheStart(RowData area) =>
        area.GetValue("area_id") is "manager_area" or "storehouse"
        || World.Tables.Row("SceneAreaNumber", area.Int("id")) is { } numbers
            && (numbers.GetValue("open_type") != "1" || numbers.GetValue("product_type") == "1");
}
