using System.Collections;
using Quarnel;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>Steps on the HUD and in the level pass.</summary>
public sealed class HudSteps : StepGroup
{
    const string Counters = "UiMainInterface/PlayerInformation/GoadAndDiamondlcoBg/bg";
    const string Pass = "FunctionInterface/TrafficPermitInterface(Clone)/";
    const float PassDelaySeconds = 0.2f;

    /// <summary>An event's icon has its caption on the right.</summary>
    const float EventOffset = 20;

    // No tutorial step points at these four.

    public void ShowSponsorBtn() => PointAtEvent(UIHelper.GetUIRT("UiMainInterface/EventManager/TriggerEvent(Clone)"));

    public void ShowBusBtn() => PointAtEvent(Hud.eventManager.GetEventTf(EventKind.Bus));

    public void ShowVIPBtn() => PointAtEvent(Hud.eventManager.GetEventTf(EventKind.Vip));

    public void ShowSponsorRewardBtn() => Point(Spot.At("PromptDialogBox(Clone)/icobg/RightButton"));

    void PointAtEvent(Transform? icon) => Point(Spot.Of(icon as RectTransform).Moved(EventOffset, 0));

    [Step(NewTutorialType.ShowStepReward)]
    void ShowStepReward()
    {
        var bar = Spot.Of(Engine.m_stepReward.Rect);
        Point(Spot.Of(Engine.m_stepReward.Offer(Step.Number)), within: bar, tappable: bar);
    }

    [Step(NewTutorialType.ShowTask)]
    IEnumerator ShowTask()
    {
        var view = Hud.uiMainInterface;
        // The finger is for the claim, so it waits for a running construction or for the server's count.
        if (Step.Number == 1) yield return Wait.Until(() => view.taskTips.tTask is { CanClaim: true });
        view.TaskTsActive(true);
        // The helper's head and the task's name rise above the panel.
        var panel = Spot.Of(view.taskTips.TaskTsBgRt);
        var tip = panel.Moved(0, 20).Grown(0, 40);
        if (Step.Number == 1) Point(Spot.Of(view.taskTips.getButton.Rect), within: tip, tappable: panel);
        else Explain(tip);
    }

    [Step(NewTutorialType.ShowMoneyValue)]
    void ShowMoneyValue() => Light(Spot.At(Counters));

    [Step(NewTutorialType.ShowPassport)]
    void ShowPassport() =>
        Point(Spot.At(Counters + "/experienceLevelBgRt/experienceLevelIcoBtn"), Msg.WeakTutorialNext, within: Spot.At(Counters));

    [Step(NewTutorialType.ShowPassportAward)]
    IEnumerator ShowPassportAward()
    {
        yield return PassDelaySeconds;
        Hud.trafficPermitInterface?.MoveGetPos(PassLevel.OfMap(Player.m_mapId)[Step.Number].Level, force: true);
        yield return null;
        var row = Spot.Item<TrafficPermitItem>(Step.Number, "BgBtn");
        // The lit row also shows "Claim", and a tap anywhere on it claims.
        Point(Spot.Item<TrafficPermitItem>(Step.Number, "awardOneIco"), Msg.WeakTutorialNext, within: row, tappable: row);
    }

    [Step(NewTutorialType.ShowPassportAwardPage)]
    void ShowPassportAwardPage() =>
        Point(Spot.At(Pass + "OtherPage/SuccessReceivePage/Page/OkButton"), Msg.WeakTutorialNext, alpha: Clear);

    [Step(NewTutorialType.ShowClosePassport)]
    void ShowClosePassport() => Point(Spot.At(Pass + "TopContent/cloceBtn"), Msg.WeakTutorialNext);

    [Step(NewTutorialType.ShowPassportExp)]
    IEnumerator ShowPassportExp()
    {
        yield return PassDelaySeconds;
        Explain(Spot.At(Pass + "TopContent/Header"), Msg.WeakTutorialNext);
    }
}
