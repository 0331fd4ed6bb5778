using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Knows which limited-time activity is open.</summary>
public interface IActivityCalendar
{
    /// <summary>The id of the activity, 0 for none.</summary>
    int curActivity { get; }
}

/// <summary>Asks the server for another map. The map itself changes once the server has agreed.</summary>
public sealed class UpdateMapManager : SceneSingleton<UpdateMapManager>
{
    /// <summary>Maps from here on belong to activities, but for the zoo.</summary>
    const int FirstActivityMap = 100;

    /// <summary>Gets what the map needs, when packages are served, and asks for it.</summary>
    public static void ChangeScene(string mapId) => Instance.StartRoutine(Change(mapId));

    static IEnumerator Change(string mapId)
    {
        if (World.Current.ServiceOrNull<ServedPackages>() is { } packages)
        {
            LoadingHubWindow.Show();
            yield return packages.Download();
            LoadingHubWindow.Hide();
        }
        UpdateFinish(mapId);
    }

    static void UpdateFinish(string mapId)
    {
        var player = GlobalDataManater.Instance;
        player.PrevMapId = player.m_mapId;
        var isActivity = ExtensionString.ToInt(mapId) >= FirstActivityMap && mapId != GlobalDataManater.AnimalMapId;
        var code = (isActivity, player.GetMapData(mapId).IsUnLock) switch
        {
            (true, true) => SocketMessage.Net_activityOpenScene,
            (true, false) => SocketMessage.Net_activityUnlockScene,
            (false, true) => SocketMessage.Net_changeMap,
            (false, false) => SocketMessage.Net_unlockMap,
        };
        var activity = World.Current.ServiceOrNull<IActivityCalendar>()?.curActivity ?? 0;
        SocketManager.instance.SendMsg([code, isActivity ? activity.ToString() : mapId]);
    }
}
