namespace Quarnel;

static class HudCover
{
    /// <summary>Lifts the HUD's counters over the windows until this window and all others that lifted them are gone.</summary>
    public static void LiftCounters(this Window window) => ServiceUpManage.instance?.uiMainInterface.Groups.LiftCounters(window);

    /// <summary>Lifts the HUD's counters over a window, and hides the dock and the task tip until it closes.</summary>
    public static void CoverHud(this Window window)
    {
        if (ServiceUpManage.instance is not { uiMainInterface: var view } hud) return;
        window.LiftCounters();
        // The production window and other pages decide for themselves what the HUD shows.
        if (hud.isProduction_New || !view.rightLowerInterface.Object.ActiveSelf) return;
        view.SetLowerUiState(false);
        window.Closing += () => view.SetLowerUiState(true);
    }
}
