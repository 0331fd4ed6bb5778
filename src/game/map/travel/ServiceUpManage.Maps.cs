using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The maps that the player can travel to.</summary>
public sealed partial class ServiceUpManage
{
    /// <summary>How far the activity of these days is.</summary>
    public enum ActivityStage
    {
        NULL,
        YURE,
        NOSCENE,
        OPEN,
        RANK,
    }

    /// <summary>All maps, in the order of the list.</summary>
    public SelectMapData[] selectMapDatas => field ??= SelectMapData.ReadAll();

    /// <summary>The open window, or null.</summary>
    public SelectMapProperty? selectMapProperty { get; private set; }

    /// <summary>The row of the present activity in "ActivityCasino"; −1 when there is none.</summary>
    public int curActivity { get; set; } = -1;

    public ActivityStage EntranceShowStage { get; set; }

    /// <summary>The map of the activity while it is offered, else −1.</summary>
    public int GetActivitySceneId { get; private set; } = -1;

    /// <summary>The map at that place of the list.</summary>
    public SelectMapData GetSelectMapData(int place) => selectMapDatas[place];

    /// <summary>Finds out which map the activity offers now.</summary>
    public int IsActivitySceneOpen()
    {
        var isOffered = curActivity != -1 && EntranceShowStage is not (ActivityStage.NULL or ActivityStage.RANK);
        var activity = GlobalDataManater.Tables.Row("ActivityCasino", curActivity);
        return GetActivitySceneId = isOffered ? activity.Int("open_scene") : -1;
    }

    /// <summary>Opens the window with the maps, unless there is a page in the way.</summary>
    public void UiSelectMapInit()
    {
        if (selectMapProperty.IsAlive() || serviceType != ServiceType.nullPage) return;
        AudioPlay(isOpen: true);
        selectMapProperty = Open<SelectMapProperty>("selectmapproperty");
        selectMapProperty?.Show(this, IsActivitySceneOpen());
    }

    /// <summary>Takes the player to the zoo, or tells how many stars the present map must have for that.</summary>
    public void OnClickGoToAnimal()
    {
        AudioButtonPlay();
        var stars = GlobalDataManater.Tables.Row("SceneNumber", GlobalDataManater.AnimalMapId).Int("pre_scene_star");
        if (GlobalDataManater.Instance.GetCurMapData().StarNum < stars) Open<StarHint>("Animal_Paradise_Hint")?.Show(stars);
        else UpdateMapManager.ChangeScene(GlobalDataManater.AnimalMapId);
    }
}
