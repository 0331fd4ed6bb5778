/*
 * Settles one offline record per request: the claims pick it by map or by id, and Close charges,
 * removes and pays it. Money moves on the venue of the record's map, which need not be the current
 * one.
 */
using Quarnel.Rules;
using static Quarnel.Rules.SocketMessage;

namespace Quarnel.Server;

/// <summary>
/// Offline earnings are booked at login. Claiming them pays only the multiplier's extra, and removes the record.
/// </summary>
sealed class OfflineRequests(ServerState server)
{
    [Request(Net_offlineIncome, "ratio")]
    [Request(Net_offlineIncome, "ratio record")]
    Answer Claim(Player player, int ratio, int? record = null) =>
        Close(player, ratio, player.Offline.Find(open => record == null ? open.Map == player.CurrentMap : open.Id == record));

    [Request(Net_activityAskOfflineReward, "activity ratio")]
    Answer ClaimOnActivityMap(Player player, Venue venue, int ratio) =>
        Close(player, ratio, player.Offline.Find(open => open.Map == venue.Id));

    Answer Close(Player player, int ratio, OfflineRecord? record)
    {
        if (ratio is < 1 or > 3) throw Refuse.BadRequest;
        if (record == null) return [player.Venue.Balances()];
        var venue = player.GetVenue(record.Map);
        if (ratio == 3) venue.PayDiamonds(server.Tables.Row("SceneNumber", record.Map).Int("offline_zuan_num"));
        player.Offline.Remove(record);
        // With 500 booked, ratio 1 adds 0, ratio 2 adds 500 and ratio 3 adds 1000; a negative
        // record counts as 0.
        venue.GrantCash(Math.Max(0, record.Cash) * (ratio - 1));
        return [venue.Balances()];
    }
}
