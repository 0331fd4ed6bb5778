/*
 * Binds each HUD button to a condition and switches the button's object on or off as the condition
 * changes. The constructor builds the rules and sets captions and icons once, from the map that is
 * current then. Refresh asks every rule again, so a new level or a finished tutorial takes effect
 * at the next call.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// Decides which buttons the player has on the current map. A rule is applied only when its result changes, so that the
/// production window and the tutorial can hide and show buttons in between.
/// </summary>
sealed class HudButtons
{
    public const string Build = "StatisticsButton", Cards = "ContributingStaffButton";

    public const int MaxLevelWithoutMainTaskList = 12;

    const int MinVaultLevel = 4, MinPromotionLevel = 12;
    const int SignInDays = 7;

    readonly Rule[] rules;

    public HudButtons(ServiceUpManage hud, UiMainInterface view)
    {
        var scene = Tables.Row("Scene", Player.m_mapId);
        // The conditions run at each Refresh, but the scene row they capture is read once. Some
        // rules exclude each other and must change together: a map with trucks has either
        // selectMapButton3 or lockedTrucks, depending on isThreeLvUnlock, and one without has
        // dockMarketButton.
        rules =
        [
            new(view.dailyLogInBtn, () => hud.isKeyDown && CanSignIn && !Player.IsForceTutorial),
            new(view.productionBtn, () => HasProduction && !Player.IsForceTutorial),
            new(view.handlerButton, () => HasProduction),
            new(view.dockHandlerButton, () => !HasProduction),
            new(view.selectMapButton1, () => IsRouletteOpen),
            new(view.selectMapButton2, () => Player.PassportLevel >= MinVaultLevel),
            new(view.selectMapButton3, () => hud.isThreeLvUnlock && HasTrucks),
            new(view.lockedTrucks, () => !hud.isThreeLvUnlock && HasTrucks),
            new(view.dockMarketButton, () => !HasTrucks),
            new(view.SalesPromotionButton, () => Player.PassportLevel >= MinPromotionLevel && !Player.IsForceTutorial),
            new(view.adButton, () => scene.Int("bus_time") > 0 && Player.ModuleActive(ModuleType.Hotel)),
            new(view.vipButton, () => Map.IsActivityScene),
            new(view.starsButton, () => !Map.IsActivityScene),
            new(view.offers.rapidChangeButton, () => !Map.IsActivityScene && !Player.IsForceTutorial),
        ];
        view.facilitiesButton.Get<Label>()!.Text = NameOf(scene.Text("name"));
        view.features.marketIcon.ShowSprite(scene.Text("market_icon"));
        ShowProductionKind(hud, view.productionBtn);
        if (Map.IsActivityScene) hud.VipButtonEffectInit(view.vipButton.Transform);

        // The zoo has a HUD of its own.
        if (Player.IsAnimalMap)
            foreach (var group in new[] { view.playerInformation, view.leftLowerInterface, view.rightLowerInterface })
                group.LocalScale = Vector3.Zero;
    }

    /// <summary>
    /// Holds while SignIn_JinDu is 0 to 6 and SignIn_current is false. The sign-in button and its
    /// red dot share this test, so they agree on it.
    /// </summary>
    public static bool CanSignIn => Player.SignIn_JinDu < SignInDays && !Player.SignIn_current;

    public static bool HasProduction => MapTraits.Current.SellingArea != "";

    static bool HasTrucks => StarLevels.HasTrucks(Player.m_mapId);

    /// <summary>The gold above which the roulette opens by itself.</summary>
    static int initialGoldVal => Tables.Cost(CostRow.RouletteMinGold);

    /// <summary>
    /// The saved flag keeps the roulette open whatever the gold. Otherwise held and chest gold
    /// count together and must exceed the limit: with a limit of 100, 60 + 40 is not enough, 60 +
    /// 41 is.
    /// </summary>
    static bool IsRouletteOpen => Saved.isRouletteOpen || Player.m_goldNum + Map.ChestGoldNum > initialGoldVal;

    public void Refresh()
    {
        foreach (var rule in rules) rule.Apply();
    }

    [HudAction("DockHandlerButton")]
    static void OpenManagers(ServiceUpManage hud) => hud.RecommendPlateInit();

    static void ShowProductionKind(ServiceUpManage hud, Button button)
    {
        var isRestaurant = Player.m_mapId == Define.HotelMapID;
        button.Get<Label>()!.Text = hud.GetLanguageContent(isRestaurant ? "productText40" : "productText41");
        button.Transform.Find("Icon")!.Object.Get<Image>()!.Sprite = FindSprite(isRestaurant ? "plate" : "box");
    }

    sealed class Rule(Button button, Func<bool> isAvailable)
    {
        /// <summary>
        /// Null until the first Apply, which therefore sets the button even when the result is
        /// false. After that it holds the last result, not the button's real state.
        /// </summary>
        bool? last;

        public void Apply()
        {
            var now = isAvailable();
            if (now != last) button.Object.SetActive(now);
            last = now;
        }
    }
}
