using System.Numerics;
using Quarnel.Engine;
using static Quarnel.GameContext;

namespace Quarnel.Play;

/// <summary>Gets from any state of the screen to a view or a page, by taps.</summary>
sealed class Navigator(GameFixture game, Hands hands)
{
    const int MaxWindows = 12, MaxAreaTaps = 3;
    const float AdSeconds = 40;

    /// <summary>A point of the backdrop beside any window, in screen sizes.</summary>
    static readonly Vector2 margin = new(0.01f, 0.5f);

    static Window? FrontWindow => Windows.All.LastOrDefault(window => window is { IsOpen: true, Object.IsActive: true }
        and not Production_New);

    /// <summary>The window, or the panel of the production view, that covers the view.</summary>
    static Component? Cover => FrontWindow ?? (Production_New.Instance is not { } kitchen ? null
        : (Component?)kitchen.Object.GetBelow<ProductionPanel>() ?? (kitchen.recipeList.IsOpen ? kitchen.recipeList : null));

    /// <summary>Follows a running guide, and closes every window and panel.</summary>
    public void ClearScreen()
    {
        for (var closed = 0; closed < MaxWindows; closed++)
        {
            game.FollowTutorial();
            hands.AwaitCamera();
            if (Cover is not { } cover) return;
            Close(cover);
        }
        throw new MishapException($"{Cover?.Name} does not close");
    }

    public void ShowVenue()
    {
        ClearScreen();
        if (Production_New.Instance != null) hands.Tap("Production_New/Controls/Close");
    }

    public Production_New ShowKitchen()
    {
        ClearScreen();
        if (Production_New.Instance == null) hands.Tap(Hud.uiMainInterface.productionBtn);
        return hands.Expect<Production_New>();
    }

    /// <summary>Taps a button of the venue's HUD.</summary>
    public T OpenFromHud<T>(string button) where T : Window
    {
        ShowVenue();
        hands.Tap(button);
        return hands.Expect<T>();
    }

    /// <summary>Unfolds or folds the HUD's tray of less common buttons. Unfolded, it covers a part of the venue.</summary>
    public void SetTray(bool isOpen)
    {
        if (Hud.uiMainInterface.features.IsUnfold != isOpen) hands.Tap("FunctionSelect");
    }

    public GoodsProperty OpenArea(AreaEmployeeAttribute area)
    {
        if (Windows.Find<GoodsProperty>() is { } page && page.areaName == area.areaName && page == FrontWindow) return page;
        if (!area.IsProduction) return TapArea<GoodsProperty>(area, opened => opened.areaName);
        ShowKitchen();
        hands.Tap("BtnGroup/Employee");
        return hands.Expect<GoodsProperty>();
    }

    public BuildingAreaPage OpenSite(AreaEmployeeAttribute area) => TapArea<BuildingAreaPage>(area, page => page.curAreaName);

    /// <summary>Watches the ad that the last tap has started, if it has started one.</summary>
    public void SitThroughAd() => hands.Await(() => Windows.Find<AdDialog>() == null, "the ad to end", AdSeconds);

    public void TapTaskTip()
    {
        ClearScreen();
        hands.Tap(Hud.uiMainInterface.taskTips.ShownButton);
    }

    /// <summary>A marker or a visitor in front of the area can take the tap, so the next one goes a little to the side.</summary>
    T TapArea<T>(AreaEmployeeAttribute area, Func<T, string> nameOf) where T : Window
    {
        for (var tap = 0; tap < MaxAreaTaps; tap++)
        {
            ShowVenue();
            hands.TapInVenue(ModelManager.Instance.GetRegionCentreByName(area.areaName) - new Vector3(tap, 0, 0), area.areaName);
            if (Windows.Find<T>() is { } page && nameOf(page) == area.areaName) return page;
        }
        throw new MishapException($"a tap on {area.areaName} opens {FrontWindow?.Name ?? "nothing"}");
    }

    void Close(Component cover)
    {
        if (WayOutOf(cover) is { } button) hands.Tap(button);
        else hands.Tap(game.World.Host.ScreenSize * margin);
    }

    static Component? WayOutOf(Component cover) => cover switch
    {
        OfflineEarnings earnings => earnings.enterButton,
        SmallGameWindow offer => offer.ForeignAidButton,
        FinishRepairPipesGame result => result.confirmButton,
        RecipeList list => Array.Find(list.closeButtons, Hands.CanReach),
        _ => cover.Object.GetBelow<NewRecipePanel>()?.closeButton
            ?? cover.Object.GetAllBelow<CloseTrigger>().Select(trigger => trigger.Get<Button>())
                .LastOrDefault(button => button != null && Hands.CanReach(button)),
    };
}
