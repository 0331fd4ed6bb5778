/*
 * Runs the facility side of the page and ties the cells, the detail panel, the figures and the
 * camera together. SetUp must come first, since all else reads the area through the page. A tap on
 * a cell stores the selection, Refresh builds new offers and redraws everything, and Preview moves
 * the camera. The upgrade button sends a request through the page, and AddCurLevel plays the
 * effects of a paid upgrade without redrawing the values. Facilities, offers and cells share one
 * order, so curSelectId and a facility's Index address all three.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The facility side of the area page: the area's figures, one cell per facility, and the selected facility.</summary>
public sealed class FacilitySide : Component
{
    const float FingerDelaySeconds = 0.4f;

    public AreaFigures figures = null!;
    public ScrollView cellScroll = null!;
    public FacilityDetails topPanel = null!;

    /// <summary>Describes the area until the player selects a facility.</summary>
    public SceneObject opInitRt = null!;

    public SceneObject upgradeHint = null!;

    public Image areaIco = null!;
    public Label areaTex = null!;

    /// <summary>
    /// Shared by the cells and the upgrade button, so a tap on one also counts for the other.
    /// </summary>
    readonly TapCooldown cooldown = new();
    GoodsProperty page = null!;
    List<GoodsAttribute> cells = [];
    /// <summary>
    /// Set once this side has pointed at something, so that OnDestroy leaves alone a finger it did
    /// not show.
    /// </summary>
    bool isFingersOpen;

    /// <summary>The index of the selected facility, or -1.</summary>
    public int curSelectId { get; private set; } = -1;

    /// <summary>Whether the page was opened for a task that names one of these facilities.</summary>
    public bool isTaskToArea { get; private set; }

    AreaEmployeeAttribute Area => page.curAreaData;

    bool isNoSelect => curSelectId < 0;

    /// <param name="taskLine">The row of "SceneAreaItem" to point at, or -1.</param>
    public void SetUp(GoodsProperty page, int taskLine)
    {
        this.page = page;
        areaIco.ShowSprite(Area.areaIcon);
        areaTex.Text = Area.areaDescribe;
        topPanel.levelUpButton.Clicked = LevelUpOnClick;
        // Has to run before GoodsAcitveTs, which looks up its target in the cells created here.
        Refresh();

        var facilities = Area.Facilities;
        if (facilities.Count == 0) return;
        // Only the camera and the model react. Nothing is selected, so the description of the area
        // stays visible.
        Preview(facilities[0], isEntering: true);
        // FindIndex gives -1 if no facility has this row, and the page then counts as opened
        // without a task.
        var taskIndex = facilities.FindIndex(facility => facility.Line == taskLine);
        isTaskToArea = taskIndex >= 0;
        if (isTaskToArea) GoodsAcitveTs(taskIndex);
        else if (Area.areaAttributeUiType == AreaUiType.Parking) PointAtFirstParkingSpace();
    }

    public void Refresh()
    {
        var offers = Area.Facilities.ConvertAll(facility => new UpgradeOffer(Area, facility));
        figures.AreaAttributeUiTypeRender(Area);
        cells = cellScroll.Content.ShowRows(offers, (GoodsAttribute cell, UpgradeOffer offer) =>
        {
            // Each cell's callback captures its own index, which OnClickGoods then stores as the
            // selection.
            var index = offer.goodsUpData.Index;
            cell.SetDataInit(offer, isSelected: index == curSelectId, () => OnClickGoods(index));
        });
        // Visible as long as at least one facility is not complete; an area without facilities
        // shows no hint.
        upgradeHint.SetActive(offers.Exists(offer => offer.curStateVal != UpgradeState.Complete));
        SelectChangeOpenState();
        if (!isNoSelect) topPanel.SelectGoodsRender(offers[curSelectId]);
    }

    /// <summary>Plays a paid upgrade in the venue and on the page. The facility need not be the selected one.</summary>
    public void AddCurLevel(GoodsUpAttribute facility)
    {
        // The model catches up by the levels it lags behind: a facility at level 5 with its model
        // at 3 passes 2. Nothing happens if the model is level already.
        if (LayoutItem(facility) is { } item && facility.level > item.ModelLevel)
            DataManager.Instance.GetModelUpgradeID(item, upgrade: true, facility.level - item.ModelLevel, doAnim: false);
        CameraController.Instance.LookModel(facility.facilitiesId, enter: false, upgradSuccess: true);
        TutorialManager.Notify(Msg.TutorialClickUpgradeBtn);
        // The model and the camera above are updated even when this side is hidden; the effects
        // below need visible cells.
        if (!Object.IsActive) return;

        cells[facility.Index].Celebrate();
        // The facility already has its new level, so the offer is rebuilt from a copy one level
        // lower. At level 4 it describes the step from 3 to 4, and the facility itself is not
        // changed.
        var addsElectricity = new UpgradeOffer(Area, facility with { level = facility.level - 1 }).addUpOxygenVal > 0;
        figures.AddLevelEffectInit(addsElectricity);
        if (addsElectricity || facility.profitType == FacilityProfit.Electricity)
            Hud.ElectricityUpChangeEffect(topPanel.Transform.Position, Hud.uiMainInterface.electricityIcoRt.Position);
    }

    protected override void OnDestroy()
    {
        // While a tutorial runs, the finger is left to it.
        if (isFingersOpen && !TutorialManager.IsTutorial) TutorialManager.Instance.HideFinger();
    }

    void OnClickGoods(int index)
    {
        if (!cooldown.IsKeyDownUpButton()) return;
        // Must be set before Refresh, which reads it for the frame of the cell and for the panel.
        curSelectId = index;
        Refresh();
        Preview(Area.Facilities[index], isEntering: false);
        TutorialManager.Notify(Msg.TutorialSelectItem);
        // The finger points at the upgrade button only while the hint state is 0, and moving it to
        // 1 keeps later selections from repeating it.
        if (Hud.TaskHintState != 0 || Map.IsActivityScene) return;
        Hud.TaskHintState = 1;
        ShowFinger(topPanel.levelUpButton.Rect);
    }

    void LevelUpOnClick()
    {
        if (!cooldown.IsKeyDownUpButton()) return;
        // Built at the moment of the tap, so the state matches the current facility. The index is
        // valid because the panel with this button is hidden while nothing is selected.
        var offer = new UpgradeOffer(Area, Area.Facilities[curSelectId]);
        switch (offer.curStateVal)
        {
            case UpgradeState.Affordable:
                page.Send(offer.Request);
                break;
            case UpgradeState.NeedsElectricity:
                Hud.GoToPowerRoom(isDelayedOpen: false);
                break;
            case UpgradeState.NeedsCash:
                Hud.eventManager.PriceSpreadPageInit(parent: null, "2", $"{Area.id}", $"{offer.goodsUpData.facilitiesId}");
                break;
            case UpgradeState.NeedsDiamonds:
                page.Close();
                Hud.GotoShopToDiamondsItem();
                break;
        }
    }

    /// <summary>Flies to a facility and highlights it, or shows its ghost if it is not bought.</summary>
    void Preview(GoodsUpAttribute facility, bool isEntering)
    {
        if (LayoutItem(facility) is not { } item) return;
        DataManager.Instance.GetModelUpgradeID(item, upgrade: false, addLevel: 1, doAnim: false);
        CameraController.Instance.LookModel(facility.facilitiesId, isEntering);
    }

    /// <summary>
    /// Null if the area has no layout or the list is shorter than the index; callers then skip the
    /// model.
    /// </summary>
    ItemDetails? LayoutItem(GoodsUpAttribute facility) => Hud.GetItemInfo(Area.areaName)?.ElementAtOrDefault(facility.Index);

    void PointAtFirstParkingSpace()
    {
        // The flag is cleared and saved only when the finger is really due. If a tutorial or
        // another finger is in the way, it stays set for the next opening.
        if (!Saved.isFirstOpenParkingInterface) return;
        if (TutorialManager.IsTutorial || TutorialManager.Instance.IsShowingFinger) return;
        Saved.isFirstOpenParkingInterface = false;
        UiDataManager.Instance.SaveDataToPlayerPrefs();
        GoodsAcitveTs(0);
    }

    /// <summary>Scrolls to a cell and points at it.</summary>
    void GoodsAcitveTs(int index)
    {
        var cell = cells[index].button.Rect;
        cellScroll.ScrollTo(cell, Align.Center);
        After(FingerDelaySeconds, () => ShowFinger(cell));
    }

    void ShowFinger(RectTransform target)
    {
        // Checked here and not only by the callers, because GoodsAcitveTs calls after a delay,
        // when the page may be hidden or a tutorial may have begun.
        if (TutorialManager.IsTutorial || !Object.IsActive) return;
        isFingersOpen = true;
        TutorialManager.Instance.ShowFinger(target);
    }

    /// <summary>Shows the description of the area or the panel of the selected facility.</summary>
    void SelectChangeOpenState()
    {
        opInitRt.SetActive(isNoSelect);
        topPanel.Object.SetActive(!isNoSelect);
    }
}
