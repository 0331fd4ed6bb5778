/*
 * Shows the map's balance and star progress on one tab and the finished areas of one group on the
 * other. OnOpen sets the camera, the title and the buttons; Refresh then redraws the figures and
 * the list, also when profits change or a region is unlocked. shownGroup decides which areas
 * ShowAreas lists, and SelectGroup changes it. Buttons that lead elsewhere go through LeaveFor,
 * which closes the page first.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.AreaContext;

namespace Quarnel;

/// <summary>
/// The statistics of the map, under the view of the whole venue: a summary, and a list of the finished areas for each statistics
/// group. While it is open, a tap on an area opens its <see cref="AreaParticularsPage"/>.
/// </summary>
public sealed class StatisticalDataPage : Window
{
    /// <summary>The statistics group that each promote button improves; the third leads to the car park.</summary>
    static readonly AreaGroup[] promotedGroups = [AreaGroup.Rooms, AreaGroup.Service, AreaGroup.None];

    public Label titleTex = null!;
    public Image mapIco = null!, starProgressBarIco = null!;
    public RectTransform starIcoRt = null!, facts = null!;

    /// <summary>The tabs of the summary and of the list.</summary>
    public Toggle[] selectiveTypeBtn = [];

    public Toggle roomPageButton = null!, servicePageButton = null!, entertainmentPageButton = null!, manufactureButton = null!;
    public SceneObject summaryOfOperationsPage = null!, roomIncomeRt = null!, lowerPanel = null!, emptyNote = null!;
    public Label[] facilitiesBenefitsText = [];
    public Button[] promoteButton = [];
    public ScrollView areaScroll = null!;

    /// <summary>
    /// Must agree with the group tab that is switched on; HideRooms moves both to Service.
    /// </summary>
    AreaGroup shownGroup = AreaGroup.Rooms;

    public override void Refresh()
    {
        FactCard.ShowAll(facts, Balance());
        // Labels are matched by position: the first shows the income for showCount 1, the second
        // for 2, so their order in the array matters.
        foreach (var (index, text) in facilitiesBenefitsText.Index())
            text.Text = PerDay(Map.GetIncomeByType("showCount", index + 1));
        // Pairs by position too, and a button beyond the list of groups would be left untouched.
        foreach (var (button, group) in promoteButton.Zip(promotedGroups)) button.Interactable = CanPromote(group);
        // The index counts from zero, so an index of 2 shows three stars.
        starIcoRt.ShowFirst(Hud.uiMainInterface.starIndex + 1);
        starProgressBarIco.FillAmount = Hud.uiMainInterface.progressImg.FillAmount;
        ShowAreas();
    }

    public void ClosePage() => Close();

    protected override void OnOpen()
    {
        CameraController.Instance.LookFullScene(showUI: true);
        Hud.SetUiActive(false);
        this.LiftCounters();
        var scene = Tables.Row("Scene", Map.MapId.ToInt());
        titleTex.Text = NameOf(scene.Text("name"));
        mapIco.ShowSprite(scene.Localized("area_icon_"));
        if (Map.GetAllRoomNum() == 0) HideRooms();
        RefreshOn(Msg.UpdateProfitRate, Msg.UnlockRegionSuccess);
        // The first tab is the summary; a tab at any other position shows the list.
        foreach (var (index, tab) in selectiveTypeBtn.Index()) tab.Clicked = () => ShowView(isSummary: index == 0);
        roomPageButton.Clicked = () => SelectGroup(AreaGroup.Rooms);
        servicePageButton.Clicked = () => SelectGroup(AreaGroup.Service);
        entertainmentPageButton.Clicked = () => SelectGroup(AreaGroup.Entertainment);
        manufactureButton.Clicked = () => SelectGroup(AreaGroup.Manufacturing);
        foreach (var (button, group) in promoteButton.Zip(promotedGroups))
            button.Clicked = () => LeaveFor(() => Hud.GetAreaTypeMinimumIncomeArea(group));
    }

    /// <summary>
    /// None stands for the car park, which only has to be built. For the other groups there must be
    /// a weakest area to lead to.
    /// </summary>
    static bool CanPromote(AreaGroup group) =>
        group == AreaGroup.None ? Hud.GetIsBuild(AreaName.Parking) : AreaRanking.Weakest(group) != null;

    static IEnumerable<Fact> Balance()
    {
        var payrollCosts = Map.EmployeePay;
        // Pay is taken off the total income: 1000 earned with 1200 in wages gives -200, which
        // marks the profit as short.
        var dailyEarnings = Map.TotalIncome - payrollCosts;
        if (Map.GetAllRoomNum() > 0) yield return new("function_bed", "factRooms", $"{Map.GetRoomNum()}/{Map.GetAllRoomNum()}");
        yield return new("staff", "factStaff", $"{Map.TotalEmployNum()}");
        yield return new("wage", "factWages", PerDay(payrollCosts));
        yield return new(CashIcon, "factProfit", PerDay(dailyEarnings), IsShort: dailyEarnings < 0);
    }

    void HideRooms()
    {
        roomIncomeRt.SetActive(false);
        roomPageButton.Object.SetActive(false);
        servicePageButton.Set(true);
        // Set directly instead of through SelectGroup, so no list is drawn at this point.
        shownGroup = AreaGroup.Service;
    }

    void ShowView(bool isSummary)
    {
        summaryOfOperationsPage.SetActive(isSummary);
        lowerPanel.SetActive(!isSummary);
    }

    void SelectGroup(AreaGroup group)
    {
        // A tap on the current group keeps the list and its scroll position.
        if (group == shownGroup) return;
        shownGroup = group;
        ShowAreas();
        // Only a change of group goes back to the start. Refresh calls ShowAreas alone, so new
        // profit figures don't move the list under the player.
        areaScroll.Restart();
    }

    /// <summary>The areas with the most levels left to buy come first.</summary>
    void ShowAreas()
    {
        // Sorted by the share of upgrades reached, not by a count: an area at 0.2 stands above one
        // at 0.8, and equal ones keep their order in Owned.
        var areas = AreaEmployeeAttribute.Owned.Where(area => area.IsBuilt && area.statisticsShowType == shownGroup)
            .OrderBy(area => area.goodsUpAllProgress).ToList();
        // Null when no listed area makes a profit, and then no row is marked. On a tie the first
        // in the sorted list wins, so only one row gets the mark. Manufacturing areas are not
        // ranked.
        var topEarner = shownGroup == AreaGroup.Manufacturing
            ? null
            : areas.Where(area => area.NetIncome > 0).MaxBy(area => area.NetIncome);
        areaScroll.Content.ShowRows(areas, (FacilityDataItem row, AreaEmployeeAttribute area) =>
            row.SetDataInit(area, area == topEarner, onGo: () => LeaveFor(() => Hud.TaskToRelevantInterface(area.areaName))));
        emptyNote.SetActive(areas.Count == 0);
    }

    /// <summary>
    /// Takes the move as a delegate so that it starts only after the page has been told to close.
    /// </summary>
    void LeaveFor(Action navigate)
    {
        ClosePage();
        navigate();
    }
}
