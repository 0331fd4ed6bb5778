using Quarnel.Engine;
using Quarnel.Rules;
using Quarnel.Utils;
using Tutorial;

namespace Quarnel;

// The records and openers of the area, build and management pages.
public sealed partial class ServiceUpManage
{
    /// <summary>The time that the camera needs to zoom back out.</summary>
    const float CameraResetSeconds = 0.51f;

    readonly Dictionary<string, AreaEmployeeAttribute> areaEmployeeAttribute = [];

    /// <summary>Shows the management window's hire and dismiss panel on the area page, instead of the staff cards.</summary>
    public bool isOldEmployeePageManagInterface { get; set; }

    /// <summary>Set to 0 to point at the upgrade button after the next tap on a facility; it then becomes 1.</summary>
    public int TaskHintState { get; set; } = -1;

    public GoodsProperty? goodsProperty => Windows.Find<GoodsProperty>();

    public StatisticalDataPage? statisticalDataPage => Windows.Find<StatisticalDataPage>();

    public BuildingAreaPage? buildingAreaPage => Windows.Find<BuildingAreaPage>();

    public JobMarketInterfacaData jobMarketInterfacaData => Object.GetOrAdd<JobMarketInterfacaData>();

    // Records

    /// <summary>The record of an area of the current map. The same name always gives the same instance.</summary>
    public AreaEmployeeAttribute CompareAreaEmployeeAttribute(string name) =>
        areaEmployeeAttribute.TryGetValue(name, out var area) ? area : areaEmployeeAttribute[name] = new(name);

    /// <summary>The record with this exact name, or else that of the first area of this kind.</summary>
    public AreaEmployeeAttribute? GetMatchingAreaEmployeeAttribute(string areaName, bool isNameDirectly) => isNameDirectly
        ? CompareAreaEmployeeAttribute(areaName)
        : PageData.OfCurrentMap().Find(kind => kind.areaName == areaName)?.Areas[0];

    /// <summary>The sprite name of the area that <see cref="GetMatchingAreaEmployeeAttribute"/> finds.</summary>
    public string? GetAreaIcoText(string areaName, bool isNameDirectly) =>
        GetMatchingAreaEmployeeAttribute(areaName, isNameDirectly)?.areaIcon;

    /// <summary>The display name of the area that <see cref="GetMatchingAreaEmployeeAttribute"/> finds.</summary>
    public string? GetAreaText(string areaName, bool isNameDirectly) =>
        GetMatchingAreaEmployeeAttribute(areaName, isNameDirectly)?.areaNameText;

    /// <inheritdoc cref="GoodsUpAttribute.Of(int)"/>
    public GoodsUpAttribute CompareGoodsUpAttribute(int facilitiesId) => GoodsUpAttribute.Of(facilitiesId);

    /// <summary>The layout's facilities of an area, or null.</summary>
    public List<ItemDetails>? GetItemInfo(string name) => DataManager.Instance.MapDetails.MapItemDetails.GetValueOrDefault(name);

    public bool GetIsBuild(string name) => CompareAreaEmployeeAttribute(name).IsBuilt;

    public bool IsProductionArea(string areaName) => CompareAreaEmployeeAttribute(areaName).IsProduction;

    /// <summary>The electricity that the power station's facilities supply.</summary>
    public int OxygenRoomOxygenMax() => CompareAreaEmployeeAttribute(AreaName.Power).Facilities
        .Where(facility => facility is { IsBought: true, profitType: FacilityProfit.Electricity })
        .Sum(facility => (int)facility.profit);

    /// <summary>The player's stock of a material.</summary>
    public int GetMaterialSum(string materialId) => Player.MaterialDic.GetValueOrDefault(materialId).Held;

    // Openers

    /// <summary>Opens the page of a built area, unless one is open.</summary>
    /// <param name="associatId">The row of "SceneAreaItem" to point at, or -1.</param>
    /// <param name="isGotoEmployees">A <see cref="GotoKind"/> that selects the side; by default the page chooses.</param>
    public void GoodsPropertyInit(string areaName, int associatId = -1, int isGotoEmployees = 0)
    {
        if (goodsProperty != null && !Pages.isDisappear) return;
        Pages.Replace<GoodsProperty>(ServiceType.multielement,
            page => page.EnterRenderDataInit(CompareAreaEmployeeAttribute(areaName), associatId, (GotoKind)isGotoEmployees));
    }

    /// <summary>Opens the build page, which shows the requirements or the running construction.</summary>
    public void CreateBuildingOrBuildPage(string areaName) =>
        Pages.Replace<BuildingAreaPage>(ServiceType.only, page => page.EnterInit(CompareAreaEmployeeAttribute(areaName)));

    /// <param name="taskToAreaName">The area whose row is outlined, or "".</param>
    public void FacilitiesManagementInit(bool isDefaultStatistics, string taskToAreaName)
    {
        if (isDefaultStatistics) FacilitiesManagementNewInit();
        else if (Windows.Find<FacilitiesManagement>() == null)
            Pages.Replace<FacilitiesManagement>(ServiceType.facilitiesManagement, page => page.taskToAreaName = taskToAreaName);
    }

    /// <summary>Opens the statistics over the view of the whole map.</summary>
    public void FacilitiesManagementNewInit()
    {
        if (statisticalDataPage == null)
            Pages.Replace<StatisticalDataPage>(ServiceType.fullViewManagementPage, template: "facilitiesManagementNew");
    }

    public void FullViewSynopsisItem(string areaName) =>
        Windows.Open<AreaParticularsPage>(page => page.EnterInit(CompareAreaEmployeeAttribute(areaName)));

    public void RecommendPlateInit() => Pages.Open<RecruitingManagerPage>(ServiceType.recommendPlate);

    /// <summary>
    /// Adds the offer of the construction manager (on the task page) or of the advertising manager (elsewhere). Returns null
    /// if the player already has that manager.
    /// </summary>
    public HiringManagersItem? HiringManagersItemInit(bool isTaskInterface, Transform parentTf)
    {
        var manager = new ManagerOffer(isTaskInterface ? GeneralManager.Construction : GeneralManager.Advertising);
        if (manager.IsHired) return null;
        var card = Templates.Create<HiringManagersItem>(name: null, parentTf);
        card?.GetManagerProperty(manager);
        return card;
    }

    /// <summary>Closes the open page and zooms the camera back out.</summary>
    public void NextAreaOnClick()
    {
        if (Pages.HasWindows)
        {
            if (Windows.Find<WarehouseInterface>() != null) TutorialManager.Notify(Msg.WeakTutorialNext);
            Pages.CloseAndResetView();
        }
        else if (TutorialManager.IsTutorial && serviceType == ServiceType.eventPromptPage)
        {
            // The event prompt is a page outside the window layer.
            Windows.Find<PromptDialogBox>()?.Close();
        }
        production_New?.TutorialCloseUI();
        RestoreProductionControls();
    }

    /// <summary>Leaves the page state and the view of an area at once. It closes no window.</summary>
    public void CloseArea()
    {
        if (!Pages.HasWindows) return;
        serviceType = ServiceType.nullPage;
        CameraController.Instance.ResetPos();
        SceneHelper.Instance.SetRegionHighLight("", false);
    }

    // Navigation

    /// <param name="isDelayedOpen">Lets the camera zoom out first.</param>
    public void GoToPowerRoom(bool isDelayedOpen)
    {
        Pages.Leave(serviceType);
        if (isDelayedOpen)
        {
            CameraController.Instance.ResetPos();
            After(CameraResetSeconds, DelayedOpenElectricRoom);
        }
        else
        {
            DelayedOpenElectricRoom();
        }
    }

    public void DelayedOpenElectricRoom()
    {
        if (IsNullPage()) GoodsPropertyInit(AreaName.Power);
    }

    /// <summary>Flies to the production view of the map's production area or, on a map without one, of this area.</summary>
    public void GotoProductionArea(string areaName)
    {
        var name = MapTraits.Current.SellingArea is { Length: > 0 } own ? own : areaName;
        CameraController.Instance.ChangeCamera(CameraType.Product, $"{CompareAreaEmployeeAttribute(name).id}", name);
    }

    /// <summary>Goes to the weakest earner of a statistics group, or without a group to the car park.</summary>
    public void GetAreaTypeMinimumIncomeArea(AreaGroup areaType)
    {
        var target = areaType == AreaGroup.None ? AreaName.Parking : AreaRanking.Weakest(areaType)?.areaName;
        if (target != null) TaskToRelevantInterface(target);
    }

    /// <summary>Flies to an area and highlights it for a moment.</summary>
    public void AreaParticularsGoto(string areaName)
    {
        SceneHelper.Instance.SetRegionHighLight(areaName, true);
        CameraController.Instance.LookRegion(areaName, showUI: false);
        StartRoutine(AreaTwinkleStop());
    }

    [HudAction(HudButtons.Build)]
    static void OpenManagement(ServiceUpManage hud) => hud.FacilitiesManagementInit(isDefaultStatistics: false, "");

    [HudAction("HandlerButton")]
    static void OpenManagers(ServiceUpManage hud) => hud.RecommendPlateInit();
}
