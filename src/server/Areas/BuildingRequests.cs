/*
 * Handles starting the construction of an area and shortening its wait. Build checks the area,
 * then the electricity, takes the payment and only then adds the area, with an end time if
 * construction takes any. SpeedUp later works on that end time: diamonds finish the area at once,
 * while an ad only moves the end closer. Ordinary and activity venues share both methods.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

enum BuildPayment { Diamonds, Ad }

sealed class BuildingRequests(ServerState server)
{
    [Request(Net_unlockRegion, "area")]
    [Request(Net_activityUnlockRegion, "activity area")]
    Answer Build(Player player, Venue venue, [Row("SceneArea")] RowData area)
    {
        var id = area.Int("id");
        if (area.Int("scene_id") != venue.Id) throw Refuse.NotFound;
        if (venue.FindArea(id) != null) throw Refuse.AlreadyDone;
        // The area does not exist yet, so its electricity use is worked out from the facilities it
        // would start with.
        var facilities = venue.Items(id, []).Select(item => new Facility(item.Item, item.Level));
        if (server.Economy.ElectricityUse(id, facilities) > venue.FreeElectricity) throw Refuse.ElectricityShort;
        venue.Pay(new Bundle
        {
            Cash = server.Economy.BuildPrice(id, player),
            Materials = server.Tables.Row("SceneAreaNumber", id).Pairs("need_material_list", "need_count_list"),
        });
        var seconds = server.Economy.BuildSeconds(id, venue.Staff, player);
        // An end of 0 means nothing is left to wait for, so the area is counted as built right
        // away. With 60 seconds at time 1000 the end is 1060, and it is not counted here.
        var built = venue.AddArea(id, buildEnd: seconds > 0 ? server.Now + seconds : 0);
        if (built.IsBuilt) player.Count(Counter.AreasBuilt);
        return [built.Changed(), Answer.AnyUpdates(player.MaterialsChanged()), venue.Balances()];
    }

    [Request(Net_QuickBuild, "payment area")]
    [Request(Net_activityQuickBuild, "activity payment area")]
    Answer SpeedUp(Player player, BuildPayment payment, Area area)
    {
        if (area.IsBuilt) throw Refuse.AlreadyDone;
        if (payment == BuildPayment.Diamonds)
        {
            area.Venue.PayDiamonds(server.Economy.FinishBuildPrice(area.BuildEnd - server.Now));
            area.FinishBuilding();
            return [area.Venue.Balances(), area.Changed()];
        }
        var skipsAd = player.TryUseAdSkip();
        area.BuildEnd -= (long)server.Cost(CostRow.BuildAdSeconds);
        // Has to follow the new end time and precede area.Changed(), so that an area whose wait
        // has just run out is reported as finished.
        player.FinishDueBuildings();
        return [skipsAd ? player.DayChanged() : null, area.Changed()];
    }
}
