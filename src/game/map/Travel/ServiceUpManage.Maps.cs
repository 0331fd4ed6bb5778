using Quarnel.Rules;

namespace Quarnel;

/// <summary>The maps that the player can travel to.</summary>
public sealed partial class ServiceUpManage
{
    /// <summary>All maps, in the order of the list.</summary>
    public SelectMapData[] selectMapDatas => field ??= SelectMapData.LoadSelectMapData();

    /// <summary>The open window, or null.</summary>
    public SelectMapProperty? selectMapProperty => Windows.Find<SelectMapProperty>();

    /// <summary>The event's map while it is available, otherwise −1.</summary>
    public int GetActivitySceneId { get; private set; } = -1;

    public SelectMapData GetSelectMapData(int place) => selectMapDatas[place];

    /// <summary>Updates and returns <see cref="GetActivitySceneId"/>.</summary>
    public int IsActivitySceneOpen()
    {
        var isOffered = curActivity != -1 && EntranceShowStage is not (ActivityStage.NULL or ActivityStage.RANK);
        var activity = GlobalDataManater.Tables.Row("ActivityCasino", curActivity);
        return GetActivitySceneId = isOffered ? activity.Int("open_scene") : -1;
    }

    /// <summary>Opens the map window unless another page is open.</summary>
    public void UiSelectMapInit()
    {
        if (IsNullPage()) SelectMapProperty.Open(selectMapDatas, IsActivitySceneOpen());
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

    /// <summary>Travels to the zoo, or shows how many stars that requires.</summary>
    public void OnClickGoToAnimal()
    {
        AudioButtonPlay();
        var stars = GlobalDataManater.Tables.Row("SceneNumber", GlobalDataManater.AnimalMapId).Int("pre_scene_star");
        if (GlobalDataManater.Instance.GetCurMapData().StarNum < stars) StarHint.Open(stars);
        else UpdateMapManager.ChangeScene(GlobalDataManater.AnimalMapId);
    }
}
