using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The maps that the player can travel to, and the window that lists them.</summary>
public sealed class MapChoice : Component
{
    /// <summary>All maps, in the order of the list.</summary>
    public SelectMapData[] Maps => field ??= SelectMapData.LoadSelectMapData();

    /// <summary>
    /// The event's map while it is available, otherwise −1. <see cref="FindEventMap"/> updates it. The game does not read it.
    /// </summary>
    public int EventMap { get; private set; } = -1;

    public int FindEventMap()
    {
        var isOffered = Hud.curActivity != -1
            && Hud.EntranceShowStage is not (ServiceUpManage.ActivityStage.NULL or ServiceUpManage.ActivityStage.RANK);
        return EventMap = isOffered ? Tables.Row("ActivityCasino", Hud.curActivity).Int("open_scene") : -1;
    }

    /// <summary>Travels to the zoo, or shows how many stars that requires.</summary>
    public static void GoToZoo()
    {
        Hud.AudioButtonPlay();
        var stars = GlobalDataManater.Economy.StarsToOpen(GlobalDataManater.AnimalMapId.ToInt());
        if (Map.StarNum < stars) StarHint.Open(stars);
        else UpdateMapManager.ChangeScene(GlobalDataManater.AnimalMapId);
    }

    [HudAction("SelectMapButton"), HudAction("FacilitiesButton")]
    static void OpenMaps(ServiceUpManage hud)
    {
        hud.uiMainInterface.Fingers.Hide(HudFinger.NewMap);
        hud.UiSelectMapInit();
    }

    [HudDot("SelectMapButton")]
    static bool CanOpenNewMap(ServiceUpManage hud)
    {
        var stars = SelectMapData.StarsOn(hud.selectMapDatas);
        return Array.Exists(hud.selectMapDatas, map => map is { IsOrdinary: true, IsAnnouncedOnly: false, State.IsUnLock: false }
            && stars >= GlobalDataManater.Economy.StarsToOpen(map.mapId));
    }
}
