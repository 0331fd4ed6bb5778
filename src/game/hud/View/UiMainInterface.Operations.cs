using Quarnel.Engine;

namespace Quarnel;

// Operations on the view's own parts.
public sealed partial class UiMainInterface
{
    // Anchors for effects

    public RectTransform cashIco => counters.cashIco;

    public RectTransform diamondIco => counters.diamondIco;

    public RectTransform goldIco => counters.goldIco;

    public RectTransform electricityIcoRt => counters.electricityIcoRt;

    public Label greenBackSumText => counters.greenBackSumText;

    public Label diamondSumText => counters.diamondSumText;

    public Label receptionValText => guests.receptionValText;

    public Button experienceLevelIcoBtn => pass.experienceLevelIcoBtn;

    public Image experienceLevelProgressIco => pass.experienceLevelProgressIco;

    public RectTransform bufRtTf => offers.bufRtTf;

    /// <summary>The prosperity bar.</summary>
    public Image progressImg => stars.progressImg;

    /// <summary>The index of the highest lit star, or -1.</summary>
    public int starIndex => stars.LitStars - 1;

    /// <inheritdoc cref="CounterBar.Text"/>
    public static void SetFormatOut(Label text, double value, bool isDayEarnings = false) =>
        text.Text = CounterBar.Text(value, isDayEarnings);

    // Groups

    /// <inheritdoc cref="HudGroups.ShowBottom"/>
    public void ConcealBottomUi(bool isActive, bool isBuildInterface) => Groups.ShowBottom(isActive, isBuildInterface);

    /// <summary>Shows or hides the lower groups, the task tip and the event column.</summary>
    public void BottomUiActive(bool isActive)
    {
        Groups.ShowBottom(isActive, keepsDock: false);
        eventManagerTf.Object.SetActive(isActive);
    }

    /// <inheritdoc cref="HudGroups.ShowLower"/>
    public void SetLowerUiState(bool isActive) => Groups.ShowLower(isActive, withTaskTip: !hud.IsRecipeListOpen);

    /// <inheritdoc cref="HudGroups.ShowUpper"/>
    public void SetUpUI(bool isActive) => Groups.ShowUpper(isActive);

    /// <inheritdoc cref="HudGroups.ShowTaskTip"/>
    public void TaskTsActive(bool isActive) => Groups.ShowTaskTip(isActive);

    /// <summary>Lifts the counters over a page that opens, where they take no taps, or puts them back.</summary>
    public void SelectMapSetCanvas(bool isMapPage, int openSorting = 1, int closeSorting = -1) =>
        Groups.SortCounters(isMapPage ? openSorting : closeSorting, takesTouches: !isMapPage);

    // Red dots. Prefer a HudDotAttribute method, which cannot go stale.

    /// <summary>The dot for tasks (type 0) or for an area that can be built (type 1). The game does not use it.</summary>
    public void SetRedDotActive(bool isActive, int type) => Dots.Set(type == 0 ? taskButton.Name : HudButtons.Build, isActive);

    public void SetTaskRedDotIcoActive(bool isActive) => Dots.Set(taskButton.Name, isActive);

    public void CardRedIcoActive(bool isActive) => Dots.Set(HudButtons.Cards, isActive);

    // Hints

    /// <summary>
    /// Hides the hint finger if it points at that item (see <see cref="HudFinger"/>). The game does not use it.
    /// </summary>
    public void SetFingersHide(int item) => Fingers.Hide((HudFinger)item);

    /// <inheritdoc cref="HudFingers.Resume"/>
    public void SetFingerHintRecover() => Fingers.Resume();

    /// <inheritdoc cref="HudFingers.PointAtNewMap"/>
    public void UnlockMapHintUpdate() => Fingers.PointAtNewMap();

    /// <summary>Shows or hides the bubble over the task button: a new task (type 0) or a waiting one.</summary>
    public void TaskHintBox(bool isActive, int hintType) =>
        Fingers.ShowTaskBubble(isActive, hintType == 0 ? "newTask" : "toBeCompleted");

    /// <inheritdoc cref="ResourceTag.EndHighlight"/>
    public void ClosedResourceTagGoToHighlight() => resourceTag.EndHighlight();

    /// <inheritdoc cref="ResourceTag.SortBelow"/>
    public void SetResourceTagLayer(int layer) => resourceTag.SortBelow(layer);

    // Status

    /// <inheritdoc cref="HudClock.Show"/>
    public void SetAMTime(string sTime) => clock.Show(sTime);

    /// <summary>False grays the bus button out and true restores it, despite the name.</summary>
    public void SetAdButtonIcoIsGray(bool isGray)
    {
        adButton.Interactable = isGray;
        adButton.Transform.Find("Icon")!.Object.SetGray(!isGray);
    }
}
