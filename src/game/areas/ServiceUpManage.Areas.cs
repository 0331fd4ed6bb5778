using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

// The records and openers of the area, build and management pages.
public sealed partial class ServiceUpManage
{
    public AreaPages AreaPages => Object.GetOrAdd<AreaPages>();

    public AreaRecords AreaRecords => Object.GetOrAdd<AreaRecords>();

    public GoodsProperty? goodsProperty => Windows.Find<GoodsProperty>();

    public StatisticalDataPage? statisticalDataPage => Windows.Find<StatisticalDataPage>();

    public BuildingAreaPage? buildingAreaPage => Windows.Find<BuildingAreaPage>();

    public JobMarketInterfacaData jobMarketInterfacaData => Object.GetOrAdd<JobMarketInterfacaData>();

    /// <summary>Shows the management window's hire and dismiss panel on the area page, instead of the staff cards.</summary>
    public bool isOldEmployeePageManagInterface
    {
        get => AreaPages.ShowsManagementPanel;
        set => AreaPages.ShowsManagementPanel = value;
    }

    /// <summary>Set to 0 to point at the upgrade button after the next tap on a facility; it then becomes 1.</summary>
    public int TaskHintState
    {
        get => AreaPages.TaskHintState;
        set => AreaPages.TaskHintState = value;
    }

    // Records

    /// <inheritdoc cref="AreaRecords.Find"/>
    public AreaEmployeeAttribute CompareAreaEmployeeAttribute(string name) => AreaRecords.Find(name);

    /// <inheritdoc cref="AreaRecords.Match"/>
    public AreaEmployeeAttribute? GetMatchingAreaEmployeeAttribute(string areaName, bool isNameDirectly) =>
        AreaRecords.Match(areaName, isNameDirectly);

    /// <summary>The sprite name of the area that <see cref="AreaRecords.Match"/> finds. The game does not use it.</summary>
    public string? GetAreaIcoText(string areaName, bool isNameDirectly) => AreaRecords.Match(areaName, isNameDirectly)?.areaIcon;

    /// <summary>The display name of the area that <see cref="AreaRecords.Match"/> finds. The game does not use it.</summary>
    public string? GetAreaText(string areaName, bool isNameDirectly) =>
        AreaRecords.Match(areaName, isNameDirectly)?.areaNameText;

    /// <inheritdoc cref="GoodsUpAttribute.Of(int)"/>
    public GoodsUpAttribute CompareGoodsUpAttribute(int facilitiesId) => GoodsUpAttribute.Of(facilitiesId);

    /// <summary>The layout's facilities of an area, or null.</summary>
    public List<ItemDetails>? GetItemInfo(string name) => DataManager.Instance.MapDetails.MapItemDetails.GetValueOrDefault(name);

    public bool GetIsBuild(string name) => AreaRecords.Find(name).IsBuilt;

    public bool IsProductionArea(string areaName) => AreaRecords.Find(areaName).IsProduction;

    /// <inheritdoc cref="AreaRecords.PowerSupply"/>
    public int OxygenRoomOxygenMax() => AreaRecords.PowerSupply();

    /// <summary>Downloads a package and passes on the template "goodsattribute" in it.</summary>
    /// <param name="path">The package's web address.</param>
    public void LoadPre(string path, Action<Template?>? callback)
    {
        if (callback != null) StartRoutine(Download());

        IEnumerator Download()
        {
            using var web = new HttpClient();
            var file = web.GetByteArrayAsync(path);
            yield return Wait.For(file);
            callback(Package.Read(path, file.Result).Find<Template>("goodsattribute"));
        }
    }

    /// <summary>The player's stock of a material.</summary>
    public int GetMaterialSum(string materialId) => Player.MaterialDic.GetValueOrDefault(materialId).Held;

    // Openers

    /// <summary>Opens the page of a built area, unless one is open.</summary>
    /// <param name="associatId">The row of "SceneAreaItem" to point at, or -1.</param>
    /// <param name="isGotoEmployees">A <see cref="GotoKind"/> that selects the side; by default the page chooses.</param>
    public void GoodsPropertyInit(string areaName, int associatId = -1, int isGotoEmployees = 0) =>
        AreaPages.OpenArea(areaName, associatId, (GotoKind)isGotoEmployees);

    /// <summary>Opens the build page, which shows the requirements or the running construction.</summary>
    public void CreateBuildingOrBuildPage(string areaName) =>
        Pages.Replace<BuildingAreaPage>(ServiceType.only, page => page.EnterInit(AreaRecords.Find(areaName)));

    /// <param name="taskToAreaName">The area whose row is outlined, or "".</param>
    public void FacilitiesManagementInit(bool isDefaultStatistics, string taskToAreaName)
    {
        if (isDefaultStatistics) AreaPages.OpenStatistics();
        else AreaPages.OpenManagement(taskToAreaName);
    }

    /// <summary>Opens the statistics over the view of the whole map.</summary>
    public void FacilitiesManagementNewInit() => AreaPages.OpenStatistics();

    public void FullViewSynopsisItem(string areaName) =>
        Windows.Open<AreaParticularsPage>(page => page.EnterInit(AreaRecords.Find(areaName)));

    public void RecommendPlateInit() => Pages.Open<RecruitingManagerPage>(ServiceType.recommendPlate);

    /// <summary>
    /// Adds the offer of the construction manager (on the task page) or of the advertising manager (elsewhere). Returns null
    /// if the player already has that manager.
    /// </summary>
    public HiringManagersItem? HiringManagersItemInit(bool isTaskInterface, Transform parentTf) =>
        AreaPages.AddManagerOffer(isTaskInterface ? GeneralManager.Construction : GeneralManager.Advertising, parentTf);

    /// <summary>Closes the open page and zooms the camera back out.</summary>
    public void NextAreaOnClick() => AreaPages.CloseAndZoomOut();

    /// <summary>Leaves the page state and the view of an area at once. It closes no window. The game does not use it.</summary>
    public void CloseArea() => AreaPages.LeaveArea();

    // Navigation

    /// <param name="isDelayedOpen">Lets the camera zoom out first.</param>
    public void GoToPowerRoom(bool isDelayedOpen) => AreaPages.GoToPowerStation(isDelayedOpen);

    public void DelayedOpenElectricRoom() => AreaPages.OpenPowerStation();

    /// <summary>Flies to the production view of the map's production area or, on a map without one, of this area.</summary>
    public void GotoProductionArea(string areaName) => AreaPages.GoToProduction(areaName);

    /// <summary>Goes to the weakest earner of a statistics group, or without a group to the car park.</summary>
    public void GetAreaTypeMinimumIncomeArea(AreaGroup areaType) => AreaPages.GoToWeakest(areaType);

    /// <summary>Flies to an area and highlights it for a moment.</summary>
    public void AreaParticularsGoto(string areaName) => AreaPages.ShowArea(areaName);
}
