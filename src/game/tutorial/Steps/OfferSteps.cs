/*
 * Points the player to the staff cards, the card boxes and the sales promotion. Steps opened from
 * the venue first leave the production view, while steps inside a page wait for it to open before
 * they look up its controls. Each step then either explains a spot or puts the finger on a
 * control, and the message it awaits ends it.
 */
using System.Collections;
using Quarnel;

namespace Tutorial;

/// <summary>Steps for the staff cards, their boxes and the sales promotion.</summary>
public sealed class OfferSteps : StepGroup
{
    const float CardsDelaySeconds = 0.2f;

    /// <summary>The width of the shop's row of boxes.</summary>
    const float BoxRowWidth = 940;

    /// <summary>
    /// Built on each read, so the path follows the current value of Player.AnimalCardShow.
    /// </summary>
    static string CardPage => $"FunctionInterface/{Player.AnimalCardShow}(Clone)/MainUI/";

    [Step(NewTutorialType.ShowCardMenu)]
    IEnumerator ShowCardMenu()
    {
        if (!Hud.IsNullPage()) Hud.NextAreaOnClick();
        // Ends without a delay when production is not open; otherwise it closes the view and waits
        // 0.6 seconds.
        yield return LeaveProduction();
        Point(Spot.At("UiMainInterface/RightLowerInterface/ContributingStaffButton"), Msg.TutorialOpenCardPage);
    }

    [Step(NewTutorialType.ShowAllCard)]
    IEnumerator ShowAllCard()
    {
        yield return CardsDelaySeconds;
        Explain(Spot.At(CardPage + "CardScrollView"));
    }

    [Step(NewTutorialType.ShowCardPieceBtn)]
    void ShowCardPieceBtn() => Point(Spot.At(CardPage + "GetCardButton"), Msg.TutorialOpenCardShop, alpha: Clear);

    [Step(NewTutorialType.ShowZooEntrance)]
    IEnumerator ShowZooEntrance()
    {
        yield return OpenSeconds;
        Explain(Spot.At(CardPage + "EnterAnimal_ParadiseBtn"));
    }

    [Step(NewTutorialType.ShowAllCardBox)]
    IEnumerator ShowAllCardBox()
    {
        yield return OpenSeconds;
        Explain(Spot.Item<BuyBoxItem>(1).Band(BoxRowWidth));
    }

    [Step(NewTutorialType.ShowCardBoxBtn)]
    IEnumerator ShowCardBoxBtn()
    {
        yield return OpenSeconds;
        // With until null this method awaits no message, so the step's dialog must end the step.
        Point(Spot.Item<BuyBoxItem>(0, "buyButton"), until: null, within: Spot.Item<BuyBoxItem>(0));
    }

    [Step(NewTutorialType.ShowHornMenu)]
    IEnumerator ShowHornMenu()
    {
        yield return LeaveProduction();
        Hud.SalesPromotionBtnShow();
        Point(Spot.Of(Hud.uiMainInterface.SalesPromotionButton.Rect));
    }

    [Step(NewTutorialType.ShowHornADBtn)]
    void ShowHornADBtn() => Point(Spot.At("FunctionInterface/SalesPromotion(Clone)/Bg/WatchTheVideo/WatchBtn"), until: null);
}
