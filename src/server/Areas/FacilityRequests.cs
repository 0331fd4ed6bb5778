using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>Buying and upgrading facilities.</summary>
sealed class FacilityRequests(ServerState server)
{
    [Request(Net_upgrade, "area facility")]
    [Request(Net_activityUpgradeItem, "_ activity area facility")]
    Answer Upgrade(Player player, Area area, int facility)
    {
        area.RequireBuilt();

        // The facilities of a production area rise together, with the dining room.
        if (area.Venue.IsProductionArea(area.Id)) throw Refuse.NotReady;
        var item = area.Item(facility);
        var next = server.Economy.Facilities.At(item.Item, item.Level + 1) ?? throw Refuse.LimitReached;
        var now = server.Economy.Facilities.At(item.Item, item.Level);
        var isPower = area.Row?.GetValue("area_id") == AreaName.Power;

        // A dining-room upgrade can leave the free electricity negative, which must not block levels that use none.
        if (!isPower && next.Consume - (now?.Consume ?? 0) > Math.Max(0, area.Venue.FreeElectricity))
            throw Refuse.ElectricityShort;
        var price = server.Economy.UpgradePrice(area, next, player);
        area.Venue.Pay(next.CostsDiamonds ? new Bundle { Diamonds = price } : new Bundle { Cash = price });
        area.SetLevel(facility, next.Level);
        player.Count(Counter.LevelsBought);
        return [new ItemChanged(area.Id, facility, next.LevelItem, next.Level), area.Venue.Balances()];
    }

    /// <summary>
    /// Upgrades every facility of the dining room by one level, for the price of the room's next level. Facilities that are
    /// already above that level are skipped; otherwise a cheap room upgrade would buy an expensive stove level.
    /// </summary>
    [Request(Net_upgrade, "area 0")]
    Answer UpgradeDiningRoom(Player player, Area area)
    {
        var venue = area.Venue;
        if (!venue.IsProductionArea(area.Id)) throw Refuse.NotFound;
        var level = area.DiningRoomLevel + 1;
        var row = server.Tables.Row("RecipeProductLevel", "scene", venue.Id, "lv", level) ?? throw Refuse.LimitReached;
        venue.PayCash((long)row.Number("price"));
        foreach (var item in area.Items.Where(item => item.Level > 0 && item.Level <= level).ToList())
            if (server.Economy.Facilities.At(item.Item, item.Level + 1) != null)
                area.SetLevel(item.Id, item.Level + 1);
        player.Count(Counter.LevelsBought);
        var pass = player.GainExperience(row.Int("exp"));
        return [area.Changed(), Answer.Primary(venue.Balances()), .. pass];
    }
}
