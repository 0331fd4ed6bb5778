using System.Collections;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>The build list and the staff of every kind of area. The third tab leads to the statistics.</summary>
public sealed class FacilitiesManagement : AreaWindow
{
    const float FingerDelaySeconds = 0.3f, ExtendSeconds = 0.1f;

    /// <summary>The tabs share their bar in these proportions.</summary>
    const float TabWidth = 160, OpenTabWidth = 220;

    public Image areaNameIco = null!;
    public Label areaNameText = null!;
    public RectTransform facts = null!, buildList = null!, staffList = null!;
    public Toggle buildButton = null!, employeeButton = null!, statisticalDataButton = null!;
    public CanvasGroup titlePanel = null!;
    public ScrollView buildScroll = null!, employeeManagerScroll = null!;

    /// <summary>Fixed when the window opens, so that rows do not move under the player's finger.</summary>
    List<PageData> kinds = [];

    List<SingleFacilityItem> buildRows = [];
    EmployeePageManagement staffPanel = null!;
    PageData? unfolded;
    Toggle curTab = null!;
    bool isFingerShown;

    /// <summary>The area whose row is outlined, or "".</summary>
    public string taskToAreaName { get; set; } = "";

    public override void Refresh()
    {
        StaffAllSumRender();
        buildRows = buildList.ShowRows(kinds, (SingleFacilityItem row, PageData kind) =>
        {
            row.SetDataInit(kind);
            row.SetOutlineBorderIcoActive(IsTaskKind(kind));
        });
        ShowStaffRows();
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.LiftCounters();
        Hud.uiMainInterface.SetLowerUiState(false);
        kinds = PageData.OfCurrentMap();
        staffPanel = EmployeePageManagement.Create(staffList);
        var scene = Tables.Row("Scene", Map.MapId.ToInt());
        areaNameIco.ShowSprite(scene.Localized("area_icon_"));
        areaNameText.Text = NameOf(scene.Text("name"));
        curTab = buildButton;
        foreach (var tab in (Toggle[])[buildButton, employeeButton, statisticalDataButton])
            tab.Rect.Grow = tab == curTab ? OpenTabWidth : TabWidth;
        buildButton.Clicked = () => OnClickDown(buildButton);
        employeeButton.Clicked = () => OnClickDown(employeeButton);
        statisticalDataButton.Clicked = Hud.FacilitiesManagementNewInit;
        TutorialManager.Notify(Msg.TutorialOpenBuildUI);
        After(FingerDelaySeconds, FirstOpenBuildPage);
    }

    protected override void OnDismiss() => Hud.NextAreaOnClick();

    protected override void OnClosed()
    {
        if (isFingerShown) TutorialManager.Instance.HideFinger();
    }

    /// <summary>The header: the electricity, staff and wages of the whole map.</summary>
    void StaffAllSumRender() => FactCard.ShowAll(facts,
        new Fact("electricity", "factPower", $"{Map.OxygenNum}/{Map.MaxOxygenNum}", IsShort: Map.OxygenNum > Map.MaxOxygenNum),
        new Fact("staff", "factStaff", $"{Map.TotalEmployNum()}"),
        new Fact("wage", "factWages", PerDay(Map.EmployeePay)));

    bool IsTaskKind(PageData kind) => kind.areaName == AreaName.KindOf(taskToAreaName);

    void OnClickDown(Toggle tab)
    {
        if (tab == curTab) return;
        StartRoutine(ExtendUpdate(curTab.Rect, tab.Rect));
        curTab = tab;
        buildScroll.Object.SetActive(tab == buildButton);
        employeeManagerScroll.Object.SetActive(tab == employeeButton);
    }

    /// <summary>Widens the chosen tab and narrows the one that was left. The tabs ignore taps meanwhile.</summary>
    IEnumerator ExtendUpdate(RectTransform oldRectTf, RectTransform curRectTf)
    {
        titlePanel.IsLocked = true;
        var extend = Tweens.Number(this, 0, OpenTabWidth - TabWidth, ExtendSeconds, moved =>
        {
            oldRectTf.Grow = OpenTabWidth - moved;
            curRectTf.Grow = TabWidth + moved;
        });
        yield return Wait.Until(() => extend.IsDone);
        titlePanel.IsLocked = false;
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
        employeeManagerScroll.ScrollTo(staffPanel.Rect, Align.Center);
    }

    /// <summary>Scrolls to the task's row, or points at the first build button the first time that the window opens.</summary>
    void FirstOpenBuildPage()
    {
        if (kinds.FindIndex(IsTaskKind) is >= 0 and var index)
        {
            buildScroll.ScrollTo(buildRows[index].Rect, Align.Center);
            return;
        }
        if (!Saved.isFirstOpenBuildPage || TutorialManager.IsTutorial) return;
        SaveFirstData();
        FirstAcitve();
    }

    static void SaveFirstData()
    {
        Saved.isFirstOpenBuildPage = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
    }

    /// <summary>Points at the first row's build button, if it has one.</summary>
    void FirstAcitve()
    {
        isFingerShown = buildRows is [{ buildButton.Object.IsActive: true }, ..] && !TutorialManager.Instance.IsShowingFinger;
        if (isFingerShown) TutorialManager.Instance.ShowFinger(buildRows[0].buildButton.Rect);
    }
}
