using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows and hides the groups of the HUD, and sorts the counters against the windows.</summary>
public sealed class HudGroups(UiMainInterface view)
{
    const int OverWindows = 1, UnderWindows = -1, UnderProduction = -2;

    readonly List<Window> lifters = [];

    /// <summary>Shows or hides the lower groups and the task tip.</summary>
    /// <param name="keepsDock">When hiding, keeps the dock and hides only its task button.</param>
    public void ShowBottom(bool isShown, bool keepsDock)
    {
        ShowLower(isShown, withTaskTip: true);
        if (keepsDock) view.rightLowerInterface.Object.SetActive(true);
        view.taskButton.Object.SetActive(isShown || !keepsDock);
    }

    /// <summary>Shows or hides the small map's group and the dock.</summary>
    public void ShowLower(bool isShown, bool withTaskTip)
    {
        view.leftLowerInterface.Object.SetActive(isShown);
        view.rightLowerInterface.Object.SetActive(isShown);
        if (withTaskTip) ShowTaskTip(isShown);
    }

    /// <summary>
    /// Shows or hides the feature column, the guest counter, the event column, the offers, and the production button. The
    /// production view keeps the offers.
    /// </summary>
    public void ShowUpper(bool isShown)
    {
        view.selectItem.SetActive(isShown);
        view.offers.Object.SetActive(isShown || Hud.isProduction_New);
        view.eventManagerTf.Object.SetActive(isShown);
        view.dailyLogInBtn.Object.SetActive(isShown && HudButtons.CanSignIn);
        view.productionBtn.Object.SetActive(isShown && HudButtons.HasProduction);
    }

    /// <summary>Shows the task tip if there is a task to show, or hides it.</summary>
    public void ShowTaskTip(bool isShown)
    {
        if (!isShown || TTaskManager.Instance.m_tasks.Count > 0) view.taskTipRoot.SetActive(isShown);
    }

    /// <param name="takesTouches">Without touches, the counters also hide their plus signs.</param>
    public void SortCounters(int order, bool takesTouches)
    {
        view.superstratumCanvas.Order = order;
        view.superstratumCanvas.TakesTouches = takesTouches;
        foreach (var plus in view.counters.plusSigns) plus.SetActive(takesTouches);
    }

    /// <inheritdoc cref="HudCover.LiftCounters"/>
    public void LiftCounters(Window window)
    {
        SortCounters(OverWindows, takesTouches: false);
        lifters.Add(window);
        window.Closed += () =>
        {
            lifters.Remove(window);
            if (lifters.Count == 0 && view.IsAlive() && view.World.ServiceOrNull<CameraController>() != null) LowerCounters();
        };
    }

    /// <summary>Puts the counters back under the windows, where they take taps.</summary>
    public void LowerCounters() =>
        SortCounters(CameraController.Instance.IsProductionAreaCamera() ? UnderProduction : UnderWindows, takesTouches: true);
}
