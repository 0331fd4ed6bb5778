using System.Collections;
using Quarnel.Asset;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Requests a map change from the server once the map's assets are available.</summary>
public static class UpdateMapManager
{
    /// <summary>Starts a map change. The new scene loads after the server confirms it.</summary>
    public static void ChangeScene(string mapId) => CoroutineManager.Instance.StartRoutine(Prepare(mapId));

    static IEnumerator Prepare(string mapId)
    {
        if (GameConfigs.LoadMode == AssetLoadMode.Bundle && !HasLevel(mapId))
        {
            LoadingHubWindow.Show();
            yield return new ServedPackages(World.Current.Service<ClientSettings>().Resources).Download();
            LoadingHubWindow.Hide();
        }
        if (HasLevel(mapId)) UpdateFinish(mapId);
        else Bus.Fire(Msg.Tips, Format.Text("StayTunedTex"));
    }

    static bool HasLevel(string mapId) => AssetManager.Instance.Has<Template>("Level" + mapId);

    static void UpdateFinish(string mapId)
    {
        // The money on the desks disappears with the map, and the server books payments for the current map only.
        World.Current.ServiceOrNull<AIFactory>()?.Money.CollectAll();
        var isPermanent = MapIds.IsPermanent(mapId.ToInt());
        var isUnlocked = Player.GetMapData(mapId).IsUnLock;
        if (!isUnlocked) AdManager.Instance.TrackEvent("mapUnlock", "");
        var code = (isPermanent, isUnlocked) switch
        {
            (true, true) => SocketMessage.Net_changeMap,
            (true, false) => SocketMessage.Net_unlockMap,
            (false, true) => SocketMessage.Net_activityOpenScene,
            (false, false) => SocketMessage.Net_activityUnlockScene,
        };
        Requests.Post(code, isPermanent ? mapId : $"{ServiceUpManage.instance?.curActivity}");
    }
}
