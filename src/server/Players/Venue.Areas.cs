/*
 * Reconciles a map's saved areas with the current tables and opens new ones. Attach splits the
 * areas into known and retired, rebuilds the facility lists of the known ones through Items, and
 * adds missing initially open areas through AddArea. Player has to be set before the rest, since
 * Server is reached through it.
 */
using Quarnel.Rules;

namespace Quarnel.Server;

sealed partial class Venue
{
    internal void Attach(Player player)
    {
        Player = player;
        Area[] owned = [.. Areas, .. Retired];
        Areas = [.. owned.Where(IsKnown)];
        Retired = [.. owned.Except(Areas)];
        foreach (var area in owned) area.Venue = this;
        // Retired areas keep their saved items, so their levels are still there if the tables list
        // them again.
        foreach (var area in Areas) area.Items = Items(area.Id, area.Items);
        foreach (var row in Server.Tables.Rows("SceneArea", "scene_id", Id))
            if (FindArea(row.Int("id")) == null && IsInitiallyOpen(row)) AddArea(row.Int("id"), buildEnd: 0);
        InvalidateTotals();
        Orders.RemoveAll(order => Server.Tables.Row("SceneOrder", order.Id) == null);
        if (Mall.Offers.Count == 0) RefreshMall();
    }

    internal Area AddArea(int id, long buildEnd)
    {
        var places = Server.Tables.Row("SceneAreaNumber", id).Int("staff_max");
        var area = new Area
        {
            Id = id,
            BuildEnd = buildEnd,
            Items = Items(id, []),
            // The last staff place is unlocked by an ad.
            FreePlaces = places > 1 ? places - 1 : places,
            Venue = this,
        };
        // Since starts at 0, so without this the first booking would count income and wages from
        // time 0.
        area.Income.Since = area.Pay.Since = Server.Now;
        Areas.Add(area);
        foreach (var role in StaffRequests.Candidates(area).Take(area.StartingStaff)) area.Hire(role);
        InvalidateTotals();
        return area;
    }

    /// <summary>The area's facilities according to the tables, with the levels that the player has reached.</summary>
    internal List<ItemRecord> Items(int area, List<ItemRecord> owned)
    {
        // Only the levels are taken from the saved list: a facility that the tables dropped
        // disappears, and a new one starts at its table level.
        var levels = owned.ToDictionary(item => item.Id, item => item.Level);
        return
        [
            .. Server.Economy.Facilities.AtStart(area).Select(given => new ItemRecord
            {
                Id = given.Id,
                Item = given.Facility.Item,
                Level = levels.GetValueOrDefault(given.Id, given.Facility.Level),
            }),
        ];
    }

    internal bool IsProductionArea(int area) => Server.Tables.Row("SceneAreaNumber", area)?.GetValue("product_type") == "1";

    bool IsKnown(Area area) => Server.Tables.Row("SceneArea", area.Id).Int("scene_id") == Id;

    /// <summary>
    /// Apart from the office and storehouse, an area without a number row stays closed, and
    /// open_type 1 keeps one closed unless it is a production area.
    /// </summary>
    bool IsInitiallyOpen(RowData area) =>
        area.GetValue("area_id") is AreaName.Office or AreaName.Storehouse
        || Server.Tables.Row("SceneAreaNumber", area.Int("id")) is { } numbers
            && (numbers.GetValue("open_type") != "1" || numbers.GetValue("product_type") == "1");
}
