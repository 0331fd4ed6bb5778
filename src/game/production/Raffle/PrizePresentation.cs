/*
 * Runs the show after a draw as one routine on the window: highlight the segment, open a card
 * unless the prize is cash, play the part for that prize, hide everything, then call onEnd.
 * CutShort can stop the routine midway and start the deliveries still due. The two share
 * isHandedOut: each part sets it just before its delivery begins, and Finish clears it for the
 * next draw.
 */
using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>Shows the prize of a draw on a card and then hands it out. The server has already paid it.</summary>
public sealed class PrizePresentation : ProductionPart
{
    const float PunchSeconds = 1, CardOpenSeconds = 0.4f, CardSeconds = 1.5f, EndSeconds = 0.5f;
    const float SpraySeconds = 1.1f, ShowerSeconds = 0.8f, ContentIntervalSeconds = 0.2f;
    const float IconPunch = 0.2f;

    public SceneObject cardGroup = null!, coinShower = null!;
    public PrizeView card = null!;

    /// <summary>The two prizes of a gift bag.</summary>
    public PrizeView[] contents = [];

    public Button skipButton = null!;

    PrizeFlights flights = null!;
    Routine? IETurnTableEffect;
    Tween? hintTween2;
    bool isHandedOut;

    WheelDisc Disc => Owner.RaffleGroup.disc;

    public void Play(WonPrize prize, Action onEnd) => IETurnTableEffect = Owner.StartRoutine(TurnTable_RotaeEnd(prize, onEnd));

    /// <summary>Ends the presentation, if it has begun, and hands out what it has not.</summary>
    public void CutShort(WonPrize prize)
    {
        // A routine stopped here does not reach onEnd, so whoever calls CutShort has to carry on
        // without that callback.
        IETurnTableEffect?.Stop();
        // Completing the tween brings the icon to its final scale; merely stopping it could leave
        // the icon enlarged.
        hintTween2?.Complete();
        if (!isHandedOut)
        {
            flights.Clear();
            foreach (var kind in prize.Kinds) flights.HandOut(kind);
        }
        HideCard();
        Finish();
    }

    protected override void SetUp()
    {
        flights = new PrizeFlights(Owner);
        skipButton.Clicked = Owner.RaffleGroup.TurnTable_StopEffect;
    }

    IEnumerator TurnTable_RotaeEnd(WonPrize prize, Action onEnd)
    {
        var segment = Disc[prize.Segment];
        segment.raffleXuanZhong.SetActive(true);
        // Two loops of 0.5 s fill the 1 s that is waited for next.
        hintTween2 = segment.icon.Transform
            .PunchScale(new Vector3(IconPunch), PunchSeconds / 2, vibrato: 1, elasticity: 0).Loops(2);
        yield return PunchSeconds;

        // The tutorial waits for the end of the presentation.
        skipButton.Object.SetActive(!TutorialManager.IsTutorial);
        if (prize.Segment != RaffleSegment.Cash)
        {
            card.Show(prize);
            cardGroup.SetActive(true);
            yield return CardOpenSeconds;
        }
        Cues.PlayClip("vq2_zhizao_jianglizhanshi");
        yield return prize.Segment switch
        {
            RaffleSegment.Cash => SprayCash(),
            RaffleSegment.CashCow => ShowerCoins(),
            RaffleSegment.GiftBag => OpenGiftBag(prize),
            _ => ShowAndHandOut(prize.Segment),
        };
        HideCard();
        yield return EndSeconds;

        // Clears the flag before onEnd, so that a draw started from there begins with nothing
        // handed out.
        Finish();
        onEnd();
    }

    IEnumerator ShowAndHandOut(RaffleSegment segment)
    {
        yield return CardSeconds;
        HideCard();
        // Set before the flight, so that a CutShort during it does not start the same delivery
        // again.
        isHandedOut = true;
        yield return flights.HandOutSlowly(segment);
    }

    IEnumerator SprayCash()
    {
        flights.Show("EFF_zhuanpan_penqian_zhong", Disc.Transform.Position);
        yield return SpraySeconds;
        isHandedOut = true;
        Hud.Counters.RollCash();
    }

    IEnumerator ShowerCoins()
    {
        coinShower.SetActive(true);
        yield return ShowerSeconds;
        isHandedOut = true;
        flights.FlyCoins(card.Transform.Position);
        // Together with the shower, the card stays up for 0.8 + 1.5 + 0.4 = 2.7 s.
        yield return CardSeconds + CardOpenSeconds;
    }

    IEnumerator OpenGiftBag(WonPrize bag)
    {
        card.icon.ShowSprite("prize_GiftBagOpen");
        // Zip stops at the shorter side, so a bag with one item would use one view.
        foreach (var (view, item) in contents.Zip(bag.Contents))
        {
            view.Show(item);
            view.Object.SetActive(true);
            // The resting place is read before the view jumps to the bag's icon, because the tween
            // needs it as its goal.
            var place = view.Transform.LocalPosition;
            view.Transform.Position = card.icon.Transform.Position;
            view.Transform.MoveLocal(place, ContentIntervalSeconds);
            yield return ContentIntervalSeconds;
        }
        isHandedOut = true;
        if (bag.Kinds.Contains(RaffleSegment.Cash)) Hud.Counters.RollCash();
        if (bag.Kinds.Contains(RaffleSegment.Diamonds)) Hud.Counters.RollDiamonds();
        yield return CardSeconds;
    }

    /// <summary>
    /// Only switches things off, so it can run twice: ShowAndHandOut hides the card before the
    /// flight, and the main routine calls this again at the end.
    /// </summary>
    void HideCard()
    {
        cardGroup.SetActive(false);
        coinShower.SetActive(false);
        foreach (var view in contents) view.Object.SetActive(false);
        Disc.ClearHighlight();
    }

    void Finish()
    {
        isHandedOut = false;
        skipButton.Object.SetActive(false);
    }
}
