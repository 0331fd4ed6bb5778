/*
 * Gives the HUD one place to switch between area windows and camera positions. The Open methods go
 * through Hud.Pages.Replace, guarded by Windows.Find so that a window that is already open is not
 * replaced by itself. The closing and moving methods work on shared state, mainly Hud.serviceType,
 * the camera and the region highlight. The static handlers at the end tie HUD buttons to methods
 * of the hud.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

/// <summary>Opens and closes the area, build and management pages, and moves the camera to the areas that they show.</summary>
public sealed class AreaPages : Component
{
    /// <summary>The time that the camera needs to zoom back out.</summary>
    const float CameraResetSeconds = 0.51f;

    /// <inheritdoc cref="ServiceUpManage.isOldEmployeePageManagInterface"/>
    public bool ShowsManagementPanel { get; set; }

    /// <inheritdoc cref="ServiceUpManage.TaskHintState"/>
    public int TaskHintState { get; set; } = -1;

    public void OpenArea(string name, int facility, GotoKind side)
    {
        // An open property page stays as it is, and the request is dropped, unless
        // Hud.Pages.isDisappear is set.
        if (Windows.Find<GoodsProperty>() != null && !Hud.Pages.isDisappear) return;
        Hud.Pages.Replace<GoodsProperty>(ServiceType.multielement,
            page => page.EnterRenderDataInit(AreaEmployeeAttribute.Of(name), facility, side));
    }

    public void OpenManagement(string outlinedArea)
    {
        // The outlined area reaches only a newly opened window; if one is open, the argument has
        // no effect.
        if (Windows.Find<FacilitiesManagement>() == null)
            Hud.Pages.Replace<FacilitiesManagement>(ServiceType.facilitiesManagement, page => page.taskToAreaName = outlinedArea);
    }

    public void OpenStatistics()
    {
        if (Windows.Find<StatisticalDataPage>() == null)
            Hud.Pages.Replace<StatisticalDataPage>(ServiceType.fullViewManagementPage, template: "facilitiesManagementNew");
    }

    /// <summary>
    /// Returns null in two cases: the manager is already hired, or the template yields no card.
    /// Callers must handle both.
    /// </summary>
    public HiringManagersItem? AddManagerOffer(GeneralManager kind, Transform parent)
    {
        var manager = new ManagerOffer(kind);
        if (manager.IsHired) return null;
        var card = Templates.Create<HiringManagersItem>(name: null, parent);
        card?.GetManagerProperty(manager);
        return card;
    }

    public void CloseAndZoomOut()
    {
        if (Hud.Pages.HasWindows)
        {
            // Checked before the close, while the warehouse window can still be found.
            if (Windows.Find<WarehouseInterface>() != null) TutorialManager.Notify(Msg.WeakTutorialNext);
            Hud.Pages.CloseAndResetView();
        }
        else if (TutorialManager.IsTutorial && Hud.serviceType == ServiceType.eventPromptPage)
        {
            // The event prompt is a page outside the window layer.
            Windows.Find<PromptDialogBox>()?.Close();
        }
        // These two calls run in every case, even if no window was open.
        Production_New.Instance?.TutorialCloseUI();
        Hud.RestoreProductionControls();
    }

    /// <summary>
    /// Resets the page type, camera and highlight without closing a window itself; with no window
    /// open it changes nothing.
    /// </summary>
    public void LeaveArea()
    {
        if (!Hud.Pages.HasWindows) return;
        Hud.serviceType = ServiceType.nullPage;
        CameraController.Instance.ResetPos();
        SceneHelper.Instance.SetRegionHighLight("", false);
    }

    public void GoToPowerStation(bool zoomsOutFirst)
    {
        Hud.Pages.Leave(Hud.serviceType);
        if (!zoomsOutFirst)
        {
            OpenPowerStation();
            return;
        }
        CameraController.Instance.ResetPos();
        After(CameraResetSeconds, OpenPowerStation);
    }

    /// <summary>
    /// GoToPowerStation may call this 0.51 seconds late, so the page state is tested again here: a
    /// page opened during the wait is kept, and the power station does not open.
    /// </summary>
    public void OpenPowerStation()
    {
        if (Hud.IsNullPage()) Hud.GoodsPropertyInit(AreaName.Power);
    }

    public void GoToProduction(string fallbackArea)
    {
        // The fallback counts when the map's selling area is null or empty.
        var name = MapTraits.Current.SellingArea is { Length: > 0 } own ? own : fallbackArea;
        CameraController.Instance.ChangeCamera(CameraType.Product, $"{AreaEmployeeAttribute.Of(name).id}", name);
    }

    public void GoToWeakest(AreaGroup group)
    {
        // No group means the parking area. Otherwise the ranking may find no area, and then
        // nothing happens.
        var target = group == AreaGroup.None ? AreaName.Parking : AreaRanking.Weakest(group)?.areaName;
        if (target != null) Hud.TaskToRelevantInterface(target);
    }

    public void ShowArea(string name)
    {
        SceneHelper.Instance.SetRegionHighLight(name, true);
        CameraController.Instance.LookRegion(name, showUI: false);
        Hud.StartRoutine(Hud.AreaTwinkleStop());
    }

    [HudAction(HudButtons.Build)]
    static void OpenManagement(ServiceUpManage hud) => hud.FacilitiesManagementInit(isDefaultStatistics: false, "");

    [HudAction("HandlerButton")]
    static void OpenManagers(ServiceUpManage hud) => hud.RecommendPlateInit();
}
