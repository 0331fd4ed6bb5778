/*
 * Handles messages about loading, construction and upgrades by updating the venue's labels, sounds
 * and hire markers. ShowBuildProgress serves both ends of a build: seconds left above zero put up
 * a countdown, and zero runs TimeEndSuccessfulBuild.
 */
using Tutorial;

namespace Quarnel;

/// <summary>Makes the venue follow construction and upgrades, whichever window is open.</summary>
static class AreaRoutes
{
    [HudRoute(Msg.LoadingMapFinish)]
    static void LabelConstructionSites()
    {
        // Repeating this is harmless, since BuildResidueTimeUpdate skips an area whose label
        // exists.
        foreach (var region in Map.RegionDatas.Where(region => !region.IsBuilded))
            SuperpositionEarnings.BuildResidueTimeUpdate(region.RegionName);
    }

    /// <summary>Shows the construction site when a build starts, and the area when it ends.</summary>
    [HudRoute(Msg.UnlockRegionSuccess)]
    static void ShowBuildProgress(string areaName, double secondsLeft)
    {
        Cues.Play(secondsLeft > 0 ? "buildSuccess" : "builtSound");
        DataManager.Instance.UnlockRegion(areaName);
        if (secondsLeft > 0) SuperpositionEarnings.BuildResidueTimeUpdate(areaName);
        else TimeEndSuccessfulBuild(areaName);
    }

    static void TimeEndSuccessfulBuild(string areaName)
    {
        TutorialManager.Notify(Msg.TutorialClickBuildBtn);
        AudioMannager.Instance.ButtonClick();
        Hud.EffCaidaiInit();
        HireMarkers.Update(areaName);
    }

    [HudRoute(Msg.UpgradeSuccess)]
    static void ShowUpgrade(string areaName, ItemData item)
    {
        Cues.Play("uiCountResource");
        // The new level goes straight to the facility side only if the open page shows this very
        // area and it is no production area. Otherwise the data manager checks the region.
        if (Hud.goodsProperty is { curAreaData.IsProduction: false } page && page.areaName == areaName)
            page.facilitySide.AddCurLevel(GoodsUpAttribute.Of(item));
        else
            DataManager.Instance.CheckRegionDateByServer(areaName);
        HireMarkers.Update(areaName);
    }
}
