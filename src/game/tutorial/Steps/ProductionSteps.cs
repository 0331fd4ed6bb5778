/*
 * Guides the player through the production window: recipes, energy and its lottery, speed-up,
 * upgrades and staff. Paths are relative to the window, and At adds its name in front. Steps whose
 * control may still be hidden call Reveal first, then light and point at it through the shared
 * verbs of StepGroup. The two energy steps share ShowFingerWithOrder, which also raises the
 * control above the mask.
 */
using System.Collections;
using Quarnel;

namespace Tutorial;

/// <summary>Steps in the production window, which must be open.</summary>
public sealed class ProductionSteps : StepGroup
{
    const string Window = "Production_New(Clone)/";
    /// <summary>
    /// Counted from zero, so 2 is the third entry of the recipe list.
    /// </summary>
    const int ThirdRecipe = 2;

    /// <summary>A raised control is drawn over the mask, so the hole only has to let the taps through.</summary>
    const float RaisedHoleSize = 50;

    const float CountersHeight = 300;

    /// <summary>The window with its close button, which sticks out of the corner.</summary>
    static Spot RechargeWindow => At("StepUpUI/Image").Grown(48, 48);

    static Spot At(string path) => Spot.At(Window + path);

    /// <summary>
    /// Does nothing when there is no production window.
    /// </summary>
    static void Reveal(ProductionControl control) => Production_New.Instance?.WeakGuideUISetActive((int)control);

    [Step(NewTutorialType.ShowNewProduct)]
    void ShowNewProduct()
    {
        // A tap anywhere on the page closes it, but the counters above it are buttons of their own.
        var page = At("RecipeDetails/GetUI").Moved(0, -CountersHeight / 2).Grown(0, -CountersHeight);
        // The spot was moved down by 150 and made 300 shorter, so its top edge drops by 300 while
        // its bottom edge stays where it was.
        Point(At("RecipeDetails/GetUI/Text"), within: page, tappable: page, alpha: Clear);
        Reveal(ProductionControl.Recipes);
    }

    [Step(NewTutorialType.ShowProductMenu)]
    void ShowProductMenu()
    {
        // Runs for every step number, but only number 1 waits for a tap; the others move straight
        // on to the next step.
        Reveal(ProductionControl.Recipes);
        if (Step.Number == 1) Point(At("FabricateBtn"), within: At("FabricateBtn").Grown(20, 30));
        else Engine.NextTutorial();
    }

    [Step(NewTutorialType.ShowEnergyProgress)]
    IEnumerator ShowEnergyProgressClick()
    {
        // This method has no yield of its own, so the control is revealed as soon as it is called,
        // and only the pointing is left to the returned routine.
        Reveal(ProductionControl.Energy);
        return ShowFingerWithOrder("RaffleJinDu");
    }

    [Step(NewTutorialType.ShowEnergyLotteryBtn)]
    IEnumerator ShowEnergyLotteryBtn() => ShowFingerWithOrder("Raffle/ChouJiang");

    [Step(NewTutorialType.ShowProductItem)]
    IEnumerator ShowProductBuyItem()
    {
        yield return OpenSeconds;
        Point(Spot.Of(UIHelper.GetUIRTByName(Window + "Recipe/Viewport/Content", ThirdRecipe)));
    }

    [Step(NewTutorialType.ShowProductBuyBtn)]
    IEnumerator ShowProductBuyBtn()
    {
        yield return OpenSeconds;
        Point(At("RecipeDetails/Group/Need/Btn/getBtn"), alpha: Clear);
    }

    [Step(NewTutorialType.ShowSpeedUp)]
    void ShowSpeedUpMenu()
    {
        // Set before the finger appears, and not cleared in this class.
        TutorialManager.IsSpeedUpTutorial = true;
        Reveal(ProductionControl.Rocket);
        Point(At("StepUpBtn"));
    }

    [Step(NewTutorialType.ShowSpeedUpResetBtn)]
    IEnumerator ShowSpeedUpResetBtn()
    {
        yield return OpenSeconds;
        // The whole recharge window is lit, but the tap still belongs to the button alone, because
        // tappable is left at its default.
        Point(At("StepUpUI/DoubleGetBtton"), within: RechargeWindow);
    }

    [Step(NewTutorialType.ShowQuitProduct)]
    void ShowQuitProductMenu()
    {
        Reveal(ProductionControl.Close);
        Point(At("Controls/Close"));
    }

    [Step(NewTutorialType.ShowLotteryCloseBtn)]
    void ShowLotteryCloseBtn() => Point(At("Raffle/Close"), alpha: Clear);

    [Step(NewTutorialType.ShowProductUpgradeMenu)]
    void ShowProductUpgradeMenu()
    {
        Reveal(ProductionControl.DiningRoom);
        Point(At("DiningRoomUpgradeBtn"));
    }

    [Step(NewTutorialType.ShowProductUpgradeBtn)]
    void ShowProductUpgradeBtn() => Point(At("DiningRoomUpgrade/Info/ShengJi/shengji"));

    [Step(NewTutorialType.ShowProductEmployMenu)]
    void ShowProductEmployMenu()
    {
        Reveal(ProductionControl.Employee);
        Point(At("BtnGroup/Employee"), within: At("BtnGroup/Employee").Moved(0, -10).Grown(20, 30));
    }

    [Step(NewTutorialType.ShowLotteryInfo)]
    void ShowLotteryInfo() => Explain(At("Raffle/Wheel").Grown(60, 64).With(At("Raffle/Ribbon").Moved(0, -20)));

    [Step(NewTutorialType.ShowSpeedUpRegion)]
    void ShowSpeedUpRegion() => Explain(RechargeWindow);

    [Step(NewTutorialType.ShowProductNextLevel)]
    void ShowProductNextLevel() => Explain(At("DiningRoomUpgrade/XiaoGuo").With(At("DiningRoomUpgrade/JinduInFo")));

    [Step(NewTutorialType.ShowProductUpgradeInfo)]
    void ShowProductUpgradeInfo() => Explain(At("DiningRoomUpgrade/Info/ShuXin"));

    IEnumerator ShowFingerWithOrder(string path)
    {
        // Lets one frame pass, so that a control revealed just before can be found and measured.
        yield return null;
        var item = UIHelper.GetUIRT(Window + path);
        Point(Spot.Of(item), within: Spot.Of(item).Sized(RaisedHoleSize, RaisedHoleSize));
        // The lookup may find nothing; the step then still awaits its message, but no control is
        // raised.
        if (item != null) Engine.pointer.Raise(item);
    }
}
