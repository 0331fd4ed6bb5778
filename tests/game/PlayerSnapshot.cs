using System.Text.Json;
using System.Text.Json.Nodes;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Server.Tests;

namespace Quarnel.Game.Tests;

/// <summary>Everything that a player state says of a player, as text that can be compared.</summary>
static class PlayerSnapshot
{
    /// <summary>What belongs to this client alone, or tells of the way there.</summary>
    static readonly HashSet<string> Left =
    [
        nameof(GlobalDataManater.addId), nameof(GlobalDataManater.PrevMapId), nameof(GlobalDataManater.CrutCardData),
        nameof(GlobalDataManater.m_curHour), nameof(GlobalDataManater.m_curMinute),
        nameof(GlobalDataManater.IsOpenSmallGame), nameof(GlobalDataManater.Time_NewComerGiftBag),
        nameof(GlobalDataManater.ActivityTotalIncome),
        nameof(GlobalDataManater.ActivityRankData), nameof(GlobalDataManater.ActivityMyRankData),
        nameof(GlobalDataManater.TempDiamond), nameof(MapData.TempCash),
        nameof(Goods.LastChange), nameof(MapData.ProsperityAddNum),
        nameof(OnLineTimePrize.isGet), nameof(OnLineTimePrize.isAdDownloadStateRefresh),
        nameof(MapData.OfflineDatas), nameof(MapData.IsShowOffline), nameof(MapData.OfflineCashNum),
        nameof(MapData.OfflineTimeHour), nameof(MapData.OfflineTimeMinute), nameof(MapData.OfflineTimeSecond),
        // Times of the last word, and the seconds online that no message tells by itself.
        "t", $"{DayKey.OnlineSeconds}", nameof(OnLineTimePrize.fOnlineTime),
    ];

    /// <summary>
    /// The state of this game with its current map. Of other maps the server tells more only when the player goes there.
    /// </summary>
    public static string Take()
    {
        var player = GlobalDataManater.Instance;
        player.ClearTempDiamond();
        player.GetCurMapData().ClearTempCash();
        player.UpdateTime();
        var all = new JsonArray(JsonSerializer.SerializeToNode(player), JsonSerializer.SerializeToNode(player.GetCurMapData()));
        return Sorted(all)!.ToJsonString(new JsonSerializerOptions { WriteIndented = true });
    }

    /// <summary>The state of a game that has just heard everything from the server.</summary>
    public static string TakeFresh(TestGame server)
    {
        var news = server.Visit(player => player.Greeting([]).Select(message => message.ToFields()).ToList());
        var snapshot = "";
        // A game of its own needs a thread of its own.
        var thread = new Thread(() =>
        {
            using var world = new World(new SilentHost());
            _ = new PlayerEars();
            ExcelDataHelper.Instance.Data = server.Tables;
            foreach (var frame in news) ServerMessages.Apply(frame);
            snapshot = Take();
        });
        thread.Start();
        thread.Join();
        return snapshot;
    }

    static JsonNode? Sorted(JsonNode? node) => node switch
    {
        JsonObject record => new JsonObject(record
            .Where(member => !Left.Contains(member.Key))
            .OrderBy(member => member.Key, StringComparer.Ordinal)
            .Select(member => KeyValuePair.Create(member.Key, Sorted(member.Value)))),
        JsonArray list => new JsonArray([.. list.Select(Sorted)]),
        _ => node?.DeepClone(),
    };
}
