using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>The special awards for ads. A request names the row of "AdsReward", then 1 to report the ad or 2 to claim.</summary>
sealed class AdAwardRequests(ServerState server)
{
    const int MinAdvertiserIntervalSeconds = 60;

    /// <summary>The advertiser's page claims right after its ad, without a report.</summary>
    [Request(Net_GetAdDownloadAwards, "1 2")]
    Answer ClaimAdvertiserAward(Player player)
    {
        if (server.Now < player.AdvertiserPaidAt + MinAdvertiserIntervalSeconds) throw Refuse.NotReady;
        player.AdvertiserPaidAt = server.Now;
        return Pay(player, ShopRules.AdvertiserAward);
    }

    [Request(Net_GetAdDownloadAwards, "2 1")]
    Answer ReportChestAd(Player player)
    {
        player.Day[DayKey.AdAward] = 1;
        return [player.DayChanged()];
    }

    [Request(Net_GetAdDownloadAwards, "2 2")]
    Answer ClaimChestAdAward(Player player)
    {
        if (player.Day[DayKey.AdAward] != 1) throw Refuse.NotReady;
        player.Day[DayKey.AdAward] = 0;
        return Pay(player, ShopRules.ChestAdAward);
    }

    Answer Pay(Player player, int row)
    {
        var award = server.Tables.Row("AdsReward", row);
        player.Venue.Grant(new Bundle
        {
            Cash = award.Int("money"),
            Diamonds = award.Int("diamonds"),
            Materials = award.IdAndCount("material_list"),
        });
        return [Answer.AnyUpdates(player.MaterialsChanged()), Answer.Primary(player.Venue.Balances()), player.DayChanged()];
    }
}
