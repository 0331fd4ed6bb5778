using System.Text.Json;
using System.Text.Json.Nodes;
using Manager;
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Server.Tests;

namespace Quarnel.Game.Tests;

/// <summary>Serialises the player state to text for comparison.</summary>
static class PlayerSnapshot
{
    /// <summary>Members that are local to the client or depend on its history.</summary>
    static readonly HashSet<string> Ignored =
    [
        nameof(GlobalDataManater.addId), nameof(GlobalDataManater.PrevMapId), nameof(GlobalDataManater.CrutCardData),
        nameof(GlobalDataManater.ReturnMapId),
        nameof(GlobalDataManater.m_curHour), nameof(GlobalDataManater.m_curMinute), nameof(GlobalDataManater.MinuteOfDay),
        nameof(GlobalDataManater.IsOpenSmallGame), nameof(GlobalDataManater.Time_NewComerGiftBag),
        nameof(GlobalDataManater.ActivityTotalIncome),
        nameof(GlobalDataManater.ActivityRankData), nameof(GlobalDataManater.ActivityMyRankData),
        nameof(GlobalDataManater.TempDiamond), nameof(MapData.TempCash),
        nameof(Goods.LastChange), nameof(MapData.ProsperityAddNum),
        nameof(OnLineTimePrize.isGet), nameof(OnLineTimePrize.isAdDownloadStateRefresh),
        nameof(MapData.OfflineDatas), nameof(MapData.IsShowOffline), nameof(MapData.OfflineCashNum),
        nameof(MapData.OfflineTimeHour), nameof(MapData.OfflineTimeMinute), nameof(MapData.OfflineTimeSecond),
        // Timestamps of the last message, and the online time, which the server does not push.
        "t", $"{DayKey.OnlineSeconds}", nameof(OnLineTimePrize.fOnlineTime),
    ];

    /// <summary>
    /// The state of this game and its current map. The server sends the details of other maps only when the player visits them.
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

    /// <summary>The state of a game that has just logged in.</summary>
    public static string TakeFresh(TestGame server)
    {
        var message = server.WithPlayer(player => player.LoginMessages([]).Select(message => message.ToFields()).ToList());
        var snapshot = "";
        // Each game needs its own thread.
        var thread = new Thread(() =>
        {
            using var world = new World(new SilentHost());
            _ = new PlayerRecorder();
            ExcelDataHelper.Instance.Data = server.Tables;
            foreach (var frame in message) ServerMessages.Apply(frame);
            snapshot = Take();
        });
        thread.Start();
        thread.Join();
        return snapshot;
    }

    static JsonNode? Sorted(JsonNode? node) => node switch
    {
        JsonObject record => new JsonObject(record
            .Where(member => !Ignored.Contains(member.Key))
            .OrderBy(member => member.Key, StringComparer.Ordinal)
            .Select(member => KeyValuePair.Create(member.Key, Sorted(member.Value)))),
        JsonArray list => new JsonArray([.. list.Select(Sorted)]),
        _ => node?.DeepClone(),
    };
}
