/*
 * Leads the player through the order window and then through the gift-box page of the warehouse.
 * Controls are found by their path in the interface, so a renamed object breaks the step that
 * points at it. Steps that end on TutorialOpenUI or TutorialCloseUI follow a window as it opens or
 * closes, and the gift-box buttons end on WeakTutorialNext.
 */
using System.Collections;
using Quarnel;

namespace Tutorial;

/// <summary>Steps in the order window and on the warehouse's gift-box page.</summary>
public sealed class OrderSteps : StepGroup
{
    const string Orders = "FunctionInterface/OrderInterface(Clone)/";
    const string Warehouse = "FunctionInterface/WarehouseAndProductionInterface(Clone)/Interface/";
    /// <summary>
    /// Extends Warehouse, so a change to that prefix moves the gift-box steps and the close button
    /// together.
    /// </summary>
    const string GiftPage = Warehouse + "bg/GiftBoxItemPage/";

    [Step(NewTutorialType.ShowOrderMenu)]
    IEnumerator ShowOrderMenu()
    {
        yield return LeaveProduction();
        // Shows the lower group before the finger is placed, because the button to tap sits in it.
        Hud.uiMainInterface.Groups.ShowLower(isShown: true, withTaskTip: false);
        Point(Spot.At("UiMainInterface/RightLowerInterface/TrucksButton"), Msg.TutorialOpenUI);
    }

    [Step(NewTutorialType.ShowOrderInfo1)]
    void ShowOrderInfo1() => Explain(Spot.At(Orders + "Board"));

    [Step(NewTutorialType.ShowOrderInfo2)]
    void ShowOrderInfo2() => Explain(Spot.At(Orders + "halfBottomData/OrderBg"));

    /// <summary>
    /// The clear mask darkens nothing here, so only the finger marks the button.
    /// </summary>
    [Step(NewTutorialType.ShowOrderSend)]
    void ShowOrderSend() => Point(Spot.At(Orders + "halfBottomData/OrderBg/SendButton"), Msg.TutorialCloseUI, alpha: Clear);

    [Step(NewTutorialType.ShowQuickProducts)]
    IEnumerator ShowQuickProducts()
    {
        // Gives the page half a second to open and fill before its area is measured.
        yield return OpenSeconds;
        Explain(Spot.At(GiftPage + "giftBoxArea"));
    }

    [Step(NewTutorialType.ShowQuickProduct)]
    IEnumerator ShowQuickProduct()
    {
        yield return OpenSeconds;
        Point(Spot.At(GiftPage + "giftBoxStateArea/AdUnlockOrProductionBtn"), Msg.WeakTutorialNext);
    }

    [Step(NewTutorialType.ShowQuickProducting)]
    IEnumerator ShowQuickProducting()
    {
        yield return OpenSeconds;
        Explain(Spot.At(GiftPage + "productionArea"));
    }

    [Step(NewTutorialType.ShowQuickProductAdBtn)]
    void ShowQuickProductAdBtn() =>
        Point(Spot.At(GiftPage + "giftBoxStateArea/productionIngRt/adProductionBtn"), Msg.WeakTutorialNext);

    [Step(NewTutorialType.ShowQuickProductCloseBtn)]
    void ShowQuickProductCloseBtn() => Point(Spot.At(Warehouse + "LabelPage/exitBut"), Msg.WeakTutorialNext, alpha: Clear);
}
