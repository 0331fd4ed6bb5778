using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Utils;

namespace Quarnel;

/// <summary>What a go-to opens at its area. The numbers are those of the task table's "hire_type".</summary>
public enum GotoKind { Area, AreaPage, Raffle, Recipes, Pass, Gather, Orders, Visitor, MiniGame, Queue, Upgrade }

/// <summary>Takes the player to the place where a task can be done: moves the camera and opens the right page.</summary>
public sealed class TaskNavigation(ServiceUpManage hud)
{
    /// <summary>The area name of tasks that belong to no area.</summary>
    const string NoArea = "null";

    const int RafflePanel = 1, RecipePanel = 2;
    const float HighlightSeconds = 2;
    const float ZoomSize = 10, ZoomSeconds = 0.3f, MarkerViewSize = 14;

    static CameraController Camera => CameraController.Instance;

    /// <summary>Goes to an area from the venue or from the production view.</summary>
    /// <param name="associatedId">The facility or item that the page should select, or -1.</param>
    public void GoTo(string area, int associatedId, GotoKind kind)
    {
        if (kind == GotoKind.AreaPage && associatedId < 0) area = HiringArea(area);
        else if (kind == GotoKind.Upgrade) area = UpgradableArea(area);
        if (!hud.isProduction_New || area == NoArea) GoFromVenue(area, associatedId, kind);
        else if (IsProductionArea(area) && kind != GotoKind.Orders) OpenInProduction(area, associatedId, kind);
        else LeaveProduction(() => GoFromVenue(area, associatedId, kind));
    }

    /// <summary>Like <see cref="GoTo"/>, when the production window is not in the way.</summary>
    public void GoFromVenue(string area, int associatedId, GotoKind kind)
    {
        if (area == NoArea)
        {
            if (kind == GotoKind.Pass) hud.TrafficPermitInterfaceInit(-1);
        }
        else if (kind == GotoKind.Orders && hud.isThreeLvUnlock)
        {
            hud.OrderInterfaceInit("");
        }
        else if (kind == GotoKind.Visitor)
        {
            hud.eventManager.OpenAnyVisit();
        }
        else if (kind == GotoKind.MiniGame)
        {
            ShowMiniGame();
        }
        else if (!IsBuilt(area))
        {
            // The build page covers the venue, so the site is centered for the moment when the page closes.
            hud.CreateBuildingOrBuildPage(area);
            Camera.LookRegion(area, showUI: false);
        }
        else if (IsProductionArea(area))
        {
            Camera.EnterProduct(() => OpenInProduction(area, associatedId, kind));
        }
        else
        {
            OpenAreaPage(area, associatedId, kind);
        }
    }

    /// <summary>Opens the page of a built area, or the build list with an unbuilt one marked.</summary>
    public void OpenOrList(string area, int associatedId)
    {
        if (IsBuilt(area))
        {
            OpenAreaPage(area, associatedId, GotoKind.Area);
            return;
        }
        hud.FacilitiesManagementInit(false, area);
        LookAndHighlight(area);
    }

    /// <summary>Flies to an area and highlights it, if the layout has facilities there.</summary>
    public void Highlight(string area)
    {
        if (DataManager.Instance.MapDetails.MapItemDetails.ContainsKey(area)) LookAndHighlight(area);
    }

    /// <summary>A routine that ends the highlight after a moment. A page that is open by then has its own.</summary>
    public IEnumerator EndHighlightLater()
    {
        yield return HighlightSeconds;
        if (hud.IsNullPage()) Pages.ClearHighlights();
    }

    /// <summary>Moves the camera close to a point of the venue. The game does not use it.</summary>
    public void ZoomTo(Vector3 position) => Camera.SetTargetPos(position, ZoomSize, time: ZoomSeconds);

    /// <summary>Destroys the production window at once and returns to the venue.</summary>
    public void LeaveProduction(Action then)
    {
        hud.DestroyProductionWindow();
        Camera.ChangeCamera(CameraType.Main);
        hud.SetUiActive(true);
        then();
    }

    static bool IsProductionArea(string area) => area == MapTraits.Current.SellingArea;

    static bool IsBuilt(string area) =>
        DataManager.Instance.MapDetails.UnlockRegionInfo.Exists(region => region.RegionName == area);

    static bool IsFacilityOf(string area, int line) =>
        AreaEmployeeAttribute.Of(area).Facilities.Exists(facility => facility.Line == line);

    /// <summary>The area itself if it can hire, or else the first one on the map that can.</summary>
    static string HiringArea(string area) => new StaffGroup([.. BuiltAreas(first: area)]).HireTarget?.areaName ?? area;

    /// <summary>
    /// The area itself if a facility is below its top level, or else the first one on the map with such a facility.
    /// </summary>
    static string UpgradableArea(string area)
    {
        return BuiltAreas(first: area).FirstOrDefault(CanUpgrade)?.areaName ?? area;

        static bool CanUpgrade(AreaEmployeeAttribute area) =>
            !area.IsProduction && area.Facilities.Exists(facility => !facility.IsMaxVal);
    }

    static IEnumerable<AreaEmployeeAttribute> BuiltAreas(string first) =>
        AreaEmployeeAttribute.Owned.Prepend(AreaEmployeeAttribute.Of(first)).Where(area => area.IsBuilt);

    static void LookAndHighlight(string area)
    {
        Camera.LookRegion(area);
        SceneHelper.Instance.SetRegionHighLight(area, true);
    }

    /// <summary>Flies to a mini-game's marker, or opens the pass while the level that unlocks them is unclaimed.</summary>
    void ShowMiniGame()
    {
        if (!Player.IsSmallGameTutorialFinish())
        {
            hud.TrafficPermitInterfaceInit(-1);
            Bus.Fire(Msg.Tips, Format.Text("taskGamesLocked", GlobalDataManater.MiniGamesLevel));
            return;
        }
        var venue = ModelManager.Instance;
        if (venue.SmallGameTimeSub && !venue.LastGameTip.IsAlive()) venue.ShowSmallGameInScene();
        if (venue.LastGameTip.OrNull() is { } marker) Camera.Center(marker.Transform.Position, MarkerViewSize);
        else Bus.Fire(Msg.Tips, Format.Text("taskGamesOver"));
    }

    void OpenAreaPage(string area, int associatedId, GotoKind kind) =>
        hud.GoodsPropertyInit(area, associatedId, (int)kind);

    void OpenInProduction(string area, int associatedId, GotoKind kind)
    {
        switch (kind)
        {
            // The facilities of a production area rise only together, with the dining room.
            case GotoKind.AreaPage when IsFacilityOf(area, associatedId): hud.ShowDiningRoomUpgrade(); break;
            case GotoKind.AreaPage or GotoKind.Queue: OpenAreaPage(area, -1, kind); break;
            case GotoKind.Raffle: hud.OpenProductionPanel(RafflePanel); break;
            case GotoKind.Recipes: hud.OpenProductionPanel(RecipePanel); break;
            case GotoKind.Pass: hud.TrafficPermitInterfaceInit(-1); break;
            case GotoKind.Gather: Bus.Fire(Msg.TaskGotoGather, $"{associatedId}"); break;
        }
    }
}
