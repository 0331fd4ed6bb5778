using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>
/// The page of one built area. It covers only the lower part of the screen, so that the player sees the area change. Its tabs
/// switch between sides, each of which is a component of its own.
/// </summary>
public sealed class GoodsProperty : AreaWindow
{
    public Label areaNameText = null!, businessHoursTex = null!;
    public SceneObject pageLayout = null!, openToCloseTimeBgRt = null!, earningsStateBgRt = null!, idleBgRt = null!;
    public SceneObject sideTabs = null!, specialDataRt = null!, hireDot = null!;
    public Toggle serviceButton = null!, employeeButton = null!, productionButton = null!;

    /// <summary>The power station's tabs: its own facilities, then the consumers of statistics groups 1 to 3.</summary>
    public Toggle[] specialDataButton = [];

    public FacilitySide facilitySide = null!;
    public RectTransform staffSide = null!, productionSide = null!;
    public PowerConsumerList electricRoomPanel = null!;
    public ProductBrowser productBrowsePageRt = null!;
    public Button promptProductionButton = null!;
    public ProductionShortcut productionBtn = null!;

    /// <summary>The row of "SceneAreaItem" that a task points at, or -1.</summary>
    int taskLine;

    GotoKind side;

    /// <summary>The minute of the day for which the opening hours were written.</summary>
    int hoursMinute;

    /// <summary>The old staff layout, if it is on.</summary>
    EmployeePageManagement? employeePageManagement;

    public AreaEmployeeAttribute curAreaData { get; private set; } = null!;

    public string areaName => curAreaData.areaName;

    /// <summary>Null if the area has no staff places or the old staff layout is on.</summary>
    public NewEmployeePageManagement? newEmployeePageManagement { get; private set; }

    /// <summary>Null unless the area is a production area.</summary>
    public ProductionInterface? productionInterface { get; private set; }

    bool HasStaffPlaces => curAreaData.needDayShiftMaxSum > 0;

    public void EnterRenderDataInit(AreaEmployeeAttribute area, int taskLine, GotoKind side)
    {
        curAreaData = area;
        this.taskLine = taskLine;
        this.side = side;
    }

    public override void Refresh()
    {
        SetBusinessHoursRtRenderState();
        earningsStateBgRt.SetActive(AreaRanking.IsTopOfGroup(curAreaData));
        idleBgRt.SetActive(curAreaData.IsIdle);
        hireDot.SetActive(curAreaData.isOpenHire);
        if (!curAreaData.IsProduction) facilitySide.Refresh();
        newEmployeePageManagement?.Refresh();
        employeePageManagement?.EmployeeSumUpdate();
    }

    public override void Update()
    {
        base.Update();
        if (IsOpen && Player.MinuteOfDay != hoursMinute) SetBusinessHoursRtRenderState();
    }

    public void ServiceOnClick() => ItemAppear(serviceButton, facilitySide.Transform);

    public void EmployeeOnClick()
    {
        ItemAppear(employeeButton, staffSide);
        Refresh();
        TutorialManager.Notify(Msg.TutorialClickStaffeBtn);
    }

    public void ProductionOnClick() => ItemAppear(productionButton, productionSide);

    protected override void OnOpen()
    {
        base.OnOpen();
        this.LiftCounters();
        TutorialManager.Notify(Msg.TutorialNext);

        // The production window decides for itself what the HUD shows.
        if (!Hud.isProduction_New) Hud.SetUiActive(false);
        areaNameText.Text = curAreaData.areaNameText;
        SetServiceType();
        CreateSpecialDataOnClick();
        productionBtn.SetUp(this);
        if (HasStaffPlaces) CreateStaffSide();
        if (curAreaData.IsProduction) OpenProductionItem();
        else facilitySide.SetUp(this, taskLine);

        var lacksStaff = curAreaData.isOpenHire && !facilitySide.isTaskToArea && side != GotoKind.Upgrade;
        if (curAreaData.IsProduction && side == GotoKind.Queue) ProductionOnClick();
        else if (HasStaffPlaces && (side == GotoKind.AreaPage || lacksStaff || curAreaData.IsProduction)) EmployeeOnClick();
        else if (curAreaData.IsProduction) ProductionOnClick();
        else ServiceOnClick();
    }

    protected override void OnDismiss() => Hud.NextAreaOnClick();

    /// <summary>Shows and wires the tabs that this area has.</summary>
    void SetServiceType()
    {
        sideTabs.SetActive(HasStaffPlaces);

        // The facilities of a production area rise together, in the production window.
        serviceButton.Object.SetActive(!curAreaData.IsProduction);
        productionButton.Object.SetActive(curAreaData.IsProduction);
        serviceButton.Clicked = ServiceOnClick;
        employeeButton.Clicked = EmployeeOnClick;
        productionButton.Clicked = ProductionOnClick;
    }

    void SetBusinessHoursRtRenderState()
    {
        hoursMinute = Player.MinuteOfDay;
        var hours = AreaHours.NextChange(curAreaData.openTime, hoursMinute);
        businessHoursTex.Text = hours;
        openToCloseTimeBgRt.SetActive(hours != "");
    }

    void CreateSpecialDataOnClick()
    {
        specialDataRt.SetActive(curAreaData.areaAttributeUiType == AreaUiType.Power);
        foreach (var (group, tab) in specialDataButton.Index()) tab.Clicked = () => SpecialDataOnClick(group);
    }

    void SpecialDataOnClick(int group)
    {
        var tab = specialDataButton[group];
        ItemAppear(tab, group == 0 ? facilitySide.Transform : electricRoomPanel.Transform);
        if (group > 0) electricRoomPanel.FacilitiesInit((AreaGroup)group);
    }

    void OpenProductionItem()
    {
        if (!Hud.isProduction_New) CameraController.Instance.LookRegion(areaName);
        SetPromptProductionIcoActive(curAreaData.Facilities.Sum(facility => facility.productPower));
        productBrowsePageRt.SetUp(curAreaData, promptProductionButton, pageLayout);
        productionInterface = Templates.Create<ProductionInterface>(name: null, productionSide)!;
        productionInterface.Object.Name = nameof(ProductionInterface);
        productionInterface.Transform.SetAsFirstSibling();
        productionInterface.Init(areaName);
    }

    void SetPromptProductionIcoActive(int productPowerVal) => promptProductionButton.Object.SetActive(productPowerVal > 0);

    void CreateStaffSide()
    {
        if (Hud.isOldEmployeePageManagInterface)
        {
            employeePageManagement = EmployeePageManagement.Create(staffSide);
            employeePageManagement.SetRenderData(new StaffGroup([curAreaData]), canGoToArea: false);
            employeePageManagement.employeePage.FirstChipRoomRecruitHint(curAreaData);
            return;
        }
        newEmployeePageManagement = Templates.Create<NewEmployeePageManagement>(name: null, staffSide)!;
        newEmployeePageManagement.Object.Name = nameof(NewEmployeePageManagement);
        newEmployeePageManagement.EmployeePageInit(this);
    }

    /// <summary>Shows one side and hides the others.</summary>
    void ItemAppear(Toggle tab, Transform side)
    {
        tab.Set(true);
        foreach (var each in (Transform[])[facilitySide.Transform, staffSide, productionSide, electricRoomPanel.Transform])
            each.Object.SetActive(each == side);
    }
}
