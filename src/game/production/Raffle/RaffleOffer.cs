using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The offer to raise the wheel's multiplier for some draws. It comes up at intervals and soon expires.</summary>
public sealed class RaffleOffer : ProductionPanel
{
    /// <summary>The flags of <see cref="RaffleRequest.Raise"/>.</summary>
    const int TakenAfterAd = 0, TakenForDiamonds = 1, Announced = 2;

    const float FlightSeconds = 0.4f;

    public Label adTitle = null!, adDraws = null!, paidTitle = null!, paidDraws = null!, priceText = null!;
    public RewardedAdButton adButton = null!;
    public Button paidButton = null!;

    /// <summary>Seconds until the next offer; null while none is scheduled.</summary>
    float? secondsToOffer;

    float offerSecondsLeft;

    /// <summary>The number of draws for which a multiplier is bought.</summary>
    public static int DrawsAt(int multiplier) => multiplier switch
    {
        <= 1 => 0,
        2 => Cost(CostRow.AdDraws),
        _ => Cost(CostRow.PaidDraws),
    };

    public override void Tick(float seconds)
    {
        if (offerSecondsLeft > 0 && (offerSecondsLeft -= seconds) <= 0) Expire();
        if ((secondsToOffer -= seconds) <= 0) Announce();
        Owner.offerButton.Object.SetActive(offerSecondsLeft > 0 && !TutorialManager.IsTutorial);
        if (offerSecondsLeft > 0) Owner.offerTimeText.Text = ProductionFormat.TimeStringFormat(Math.Ceiling(offerSecondsLeft));
    }

    protected override void SetUp()
    {
        adTitle.Text = $"{Format.Text("awardTex")} ×{Cost(CostRow.AdMultiplier)}";
        paidTitle.Text = $"{Format.Text("awardTex")} ×{Cost(CostRow.PaidMultiplier)}";
        adDraws.Text = Format.Text("raffleOfferDraws", Cost(CostRow.AdDraws));
        paidDraws.Text = Format.Text("raffleOfferDraws", Cost(CostRow.PaidDraws));
        priceText.Text = Format.Number(Cost(CostRow.MultiplierPrice));
        Owner.offerButton.Clicked = Open;
        adButton.Bind(AdEventId.ProductRollDouble, TakeAfterAd);
        paidButton.Clicked = TakeForDiamonds;
        Owner.RaffleStatus.StateReceived += Apply;
    }

    void Apply(RaffleState state)
    {
        offerSecondsLeft = state.OfferSeconds;
        if (state.Multiplier > 1 || offerSecondsLeft > 0) secondsToOffer = null;
        else Schedule();
    }

    void Schedule() =>
        secondsToOffer ??= GlobalDataManater.Tables.Row("SceneNumber", Player.m_mapId.ToInt()).Int("roulette_time");

    void Announce()
    {
        secondsToOffer = null;
        offerSecondsLeft = Cost(CostRow.MultiplierOfferSeconds);
        Owner.RaffleStatus.Send(RaffleRequest.Raise, Announced);
    }

    void Expire()
    {
        Hide();
        if (Owner.RaffleStatus.Latest.Multiplier <= 1) Schedule();
    }

    void TakeAfterAd()
    {
        Take(TakenAfterAd, adButton);
        SocketManager.instance.Resend.RecordLastRequest();
    }

    void TakeForDiamonds()
    {
        if (CanPayDiamonds(Cost(CostRow.MultiplierPrice))) Take(TakenForDiamonds, paidButton);
    }

    void Take(int flag, Component button)
    {
        Hud.Flights.Fly("EFF_lunpanshuangbei_tuowei", button.Transform.Position, Owner.JinDuQiu.Position, FlightSeconds);
        offerSecondsLeft = 0;
        Dismiss();
        Owner.RaffleStatus.Send(RaffleRequest.Raise, flag);
    }
}
