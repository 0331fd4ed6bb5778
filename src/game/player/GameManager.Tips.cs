using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Hints and tutorials that lead the player to the next step.</summary>
public sealed partial class GameManager
{
    const double TaskTipIntervalSeconds = 60;

    readonly HashSet<int> shownManagers = [];
    double nextTaskTip;

    /// <summary>Marks each unbuilt area of the map as buildable or not.</summary>
    /// <param name="withManager">Also shows the hint for the area that the level pass has unlocked.</param>
    public void CheckBuildTips(bool withManager = true)
    {
        if (ModelManager.InstanceOrNull is not { } venue) return;
        var canBuildAny = false;
        foreach (var area in Tables.Rows("SceneArea", "scene_id", Map.MapId))
        {
            if (area.Int("area_type") == 0 || area.GetValue("area_skip") != "" || Map.FindRegionById(area.id) != null) continue;
            var name = area.GetValue("area_id");
            var canBuild = BuildRules.ShortageOf(AreaEmployeeAttribute.Of(name)) == BuildShortage.None;
            venue.ChangeRegionBuildType(name, canBuild ? RegionBuildType.CanBuild : RegionBuildType.CanNotBuild);
            canBuildAny |= canBuild;
        }
        if (!withManager || !Player.isPassportBuildArea) return;
        venue.CreatTips(AreaName.Office, TipsType.Build, canBuildAny);
        ServiceUpManage.instance?.uiMainInterface.Dots.Set(HudButtons.Build, canBuildAny);
    }

    public void ShowTutorial() => OpenTutorial()?.InitForceTutorial();

    public void ShowWeakTutorial(string tutorialId) => OpenTutorial()?.InitWeakTutorial(tutorialId);

    NewTutorialManager? OpenTutorial() =>
        Templates.Create<NewTutorialManager>("Tutorial", World.Scenes.Find("Canvas")?.Transform);

    /// <summary>On the first map, periodically points the player at the next task.</summary>
    void CheckTaskTips()
    {
        if (World.Time.RealNow < nextTaskTip) return;
        nextTaskTip = World.Time.RealNow + TaskTipIntervalSeconds;
        if (Player.m_mapId != Define.HotelMapID || TutorialManager.IsTutorial) return;
        if (TTaskManager.Instance.GetCurrentShowTask() is [var task, ..]) Bus.Fire(Msg.TutorialTaskTips, task);
    }

    /// <summary>Spawns the venue manager and the player's general managers, once each, if the map has an office.</summary>
    void ShowManagers()
    {
        if (!isStarted || MapTables.Area(AreaName.Office) == null) return;
        if (shownManagers.Add(0)) Bus.Fire(Msg.SpecialEmploy, AreaName.Office);
        foreach (var manager in Player.Managers)
            if (shownManagers.Add(manager))
                Bus.Fire(Msg.SpecialEmploy, AreaName.Office + manager);
    }

    /// <summary>Recounts after the server has resent the whole map, which may have changed while disconnected.</summary>
    void RecountTasks(int map)
    {
        if (isStarted && Player.m_mapId == map.ToString()) TTaskManager.Instance.Recount();
    }
}
