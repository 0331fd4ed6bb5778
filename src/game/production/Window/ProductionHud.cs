using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Hides the parts of the HUD that belong to the venue while the production window is open.</summary>
sealed class ProductionHud
{
    const int CountersOverPanels = 1, CountersInProduction = -2, CountersInVenue = -1;
    const float OutOfSightY = 100_000;

    readonly ServiceUpManage hud;
    readonly UiMainInterface view;
    readonly RectTransform offers;
    readonly Vector2 NewComerGiftBagPos;

    bool areCountersLifted;

    public ProductionHud(ServiceUpManage hud)
    {
        this.hud = hud;
        view = hud.uiMainInterface;
        offers = view.offers.Rect;
        NewComerGiftBagPos = offers.AnchoredPosition;
    }

    public void UiMainInterfaceShow(bool isShow)
    {
        if (isShow) Restore();
        else Hide();
    }

    /// <summary>Closing pages and the HUD's own rules show its groups again.</summary>
    public void KeepHidden()
    {
        if (view.leftLowerInterface.Object.ActiveSelf || view.selectItem.ActiveSelf || view.dailyLogInBtn.Object.ActiveSelf)
            HideGroups();
    }

    /// <summary>A panel that asks for a price or gives a prize shows the counters above its backdrop.</summary>
    public void LiftCounters(bool isLifted)
    {
        if (isLifted != areCountersLifted) view.SelectMapSetCanvas(isLifted, CountersOverPanels, CountersInProduction);
        areCountersLifted = isLifted;
    }

    void Hide()
    {
        HideGroups();
        offers.Object.SetActive(true);
        offers.AnchoredPosition = ((RectTransform)view.playerInformation.Find("BtnGroupPoint")!).AnchoredPosition;
        view.progressBarParent.AnchoredPosition = new Vector2(0, OutOfSightY);
        view.SelectMapSetCanvas(isMapPage: false, closeSorting: CountersInProduction);
    }

    void Restore()
    {
        offers.AnchoredPosition = NewComerGiftBagPos;
        view.progressBarParent.AnchoredPosition = Vector2.Zero;
        view.SelectMapSetCanvas(isMapPage: false, closeSorting: CountersInVenue);
        view.clock.Object.SetActive(true);
        if (!Player.IsForceTutorial) hud.SetUiActive(true);
    }

    void HideGroups()
    {
        view.Groups.ShowLower(isShown: false, withTaskTip: false);
        view.Groups.ShowUpper(false);
        view.clock.Object.SetActive(false);
    }
}
