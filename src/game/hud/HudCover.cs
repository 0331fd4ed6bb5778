namespace Quarnel;

static class HudCover
{
    /// <summary>Lifts the HUD's counters over a window until it closes.</summary>
    public static void LiftCounters(this Window window)
    {
        var view = Hud.uiMainInterface;
        view.SelectMapSetCanvas(isMapPage: true);
        window.Closing += () => view.SelectMapSetCanvas(isMapPage: false);
    }

    /// <summary>Lifts the HUD's counters over a window, and hides the dock and the task tip until it closes.</summary>
    public static void CoverHud(this Window window)
    {
        if (ServiceUpManage.instance is not { uiMainInterface: var view } hud) return;
        view.SelectMapSetCanvas(isMapPage: true);
        // The production window and other pages decide for themselves what the HUD shows.
        if (hud.isProduction_New || !view.rightLowerInterface.Object.ActiveSelf) return;
        view.SetLowerUiState(false);
        window.Closing += () => view.SetLowerUiState(true);
    }
}
