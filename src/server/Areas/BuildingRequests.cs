using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

enum BuildPayment { Diamonds, Ad }

/// <summary>Building areas.</summary>
sealed class BuildingRequests(World world)
{
    [Request(Net_unlockRegion, "area")]
    [Request(Net_activityUnlockRegion, "activity area")]
    Answer Build(Player player, Venue venue, [Row("SceneArea")] RowData area)
    {
        var id = area.Int("id");
        if (area.Int("scene_id") != venue.Id) throw Refuse.NotFound;
        if (venue.FindArea(id) != null) throw Refuse.AlreadyDone;
        var facilities = venue.Items(id, []).Select(item => new Facility(item.Item, item.Level));
        if (world.Economy.ElectricityUse(id, facilities) > venue.FreeElectricity) throw Refuse.ElectricityShort;
        venue.Pay(new Bundle
        {
            Cash = world.Economy.BuildPrice(id, player),
            Materials = world.Tables.Row("SceneAreaNumber", id).Pairs("need_material_list", "need_count_list"),
        });
        var seconds = world.Economy.BuildSeconds(id, venue.Staff, player);
        var built = venue.AddArea(id, buildEnd: seconds > 0 ? world.Now + seconds : 0);
        player.Count(Counter.AreasBuilt);
        return [built.Changed(), Answer.AnyUpdates(player.MaterialsChanged()), venue.Balances()];
    }

    [Request(Net_QuickBuild, "payment area")]
    [Request(Net_activityQuickBuild, "activity payment area")]
    Answer SpeedUp(Player player, BuildPayment payment, Area area)
    {
        if (area.IsBuilt) throw Refuse.AlreadyDone;
        if (payment == BuildPayment.Diamonds)
        {
            area.Venue.PayDiamonds(world.Economy.FinishBuildPrice(area.BuildEnd - world.Now));
            area.FinishBuilding();
            return [area.Venue.Balances(), area.Changed()];
        }
        var skipsAds = player.Managers.Contains((int)GeneralManager.Advertising);
        if (skipsAds) player.UseAdSkip();
        area.BuildEnd -= (long)world.Cost(301);
        player.Settle();
        return [skipsAds ? player.DayChanged() : null, area.Changed()];
    }
}
