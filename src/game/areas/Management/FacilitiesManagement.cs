using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The build list and the staff of every kind of area. The third tab leads to the statistics.</summary>
public sealed class FacilitiesManagement : AreaWindow
{
    const float FingerDelaySeconds = 0.3f;

    public Image areaNameIco = null!;
    public Label areaNameText = null!;
    public RectTransform facts = null!, buildList = null!, staffList = null!;
    public Toggle buildButton = null!, employeeButton = null!, statisticalDataButton = null!;
    public ScrollView buildScroll = null!, employeeManagerScroll = null!;

    /// <summary>Fixed when the window opens, so that rows do not move under the player's finger.</summary>
    List<PageData> kinds = [];

    List<SingleFacilityItem> buildRows = [];
    EmployeePageManagement staffPanel = null!;
    PageData? unfolded;
    bool isFingerShown;

    /// <summary>The area whose row is outlined, or "".</summary>
    public string taskToAreaName { get; set; } = "";

    public override void Refresh()
    {
        FactCard.ShowAll(facts,
            new Fact("electricity", "factPower", $"{Map.OxygenNum}/{Map.MaxOxygenNum}"),
            new Fact("staff", "factStaff", $"{Map.TotalEmployNum()}"),
            new Fact("wage", "factWages", PerDay(Map.EmployeePay)));
        buildRows = buildList.ShowRows(kinds, (SingleFacilityItem row, PageData kind) => row.SetDataInit(kind, IsTaskKind(kind)));
        ShowStaffRows();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        RaiseCounters();
        Hud.uiMainInterface.SetLowerUiState(false);
        kinds = PageData.OfCurrentMap();
        staffPanel = EmployeePageManagement.Create(staffList);
        var scene = Tables.Row("Scene", Map.MapId.ToInt());
        areaNameIco.Sprite = FindSprite(scene.Localized("area_icon_"));
        areaNameText.Text = NameOf(scene.Text("name"));
        buildButton.Clicked = () => ShowList(buildScroll);
        employeeButton.Clicked = () => ShowList(employeeManagerScroll);
        statisticalDataButton.Clicked = Hud.FacilitiesManagementNewInit;
        FireInTutorial(Msg.TutorialOpenBuildUI);
        After(FingerDelaySeconds, FirstOpenBuildPage);
    }

    protected override void OnDismiss() => Hud.NextAreaOnClick();

    protected override void OnClosed()
    {
        if (isFingerShown) TutorialManager.Instance.HideFinger();
    }

    bool IsTaskKind(PageData kind) => kind.areaName == AreaName.KindOf(taskToAreaName);

    void ShowList(ScrollView list)
    {
        buildScroll.Object.SetActive(list == buildScroll);
        employeeManagerScroll.Object.SetActive(list == employeeManagerScroll);
    }

    /// <summary>The panel takes the place of the unfolded row.</summary>
    void ShowStaffRows()
    {
        var staffed = kinds.FindAll(kind => StaffGroup.Of(kind).curAskSum > 0);
        staffPanel.Transform.SetAsLastSibling();
        staffPanel.Object.SetActive(unfolded != null);
        staffList.ShowRows(staffed, (EmployeeInformationItem row, PageData kind) =>
        {
            row.SetDataInit(kind, onTap: () => EmployeeInformationClick(kind));
            row.Object.SetActive(kind != unfolded);
        });
        if (unfolded == null) return;
        staffPanel.Transform.SiblingIndex = staffed.IndexOf(unfolded);
        staffPanel.SetRenderData(StaffGroup.Of(unfolded), canGoToArea: true);
    }

    void EmployeeInformationClick(PageData kind)
    {
        unfolded = kind;

        // Showing the panel again replays its opening animation.
        staffPanel.Object.SetActive(false);
        ShowStaffRows();
        employeeManagerScroll.ScrollTo((RectTransform)staffPanel.Transform, Align.Center);
    }

    /// <summary>Scrolls to the task's row, or points at the first build button the first time that the window opens.</summary>
    void FirstOpenBuildPage()
    {
        if (kinds.FindIndex(IsTaskKind) is >= 0 and var index)
        {
            buildScroll.ScrollTo((RectTransform)buildRows[index].Transform, Align.Center);
            return;
        }
        var saved = UiDataManager.Instance;
        if (!saved.playerSaveData.isFirstOpenBuildPage || TutorialManager.IsTutorial) return;
        saved.playerSaveData.isFirstOpenBuildPage = false;
        saved.SaveDataToPlayerPrefs();
        isFingerShown = buildRows is [{ buildButton.Object.IsActive: true }, ..] && !TutorialManager.Instance.IsShowingFinger;
        if (isFingerShown) TutorialManager.Instance.ShowFinger(buildRows[0].buildButton.Rect);
    }
}
