/*
 * Runs two countdowns from Tick: roulette_time until an offer comes up, and roulette_time1 while
 * it stands. When the first runs out, the second starts and the server is told; when the second
 * runs out, the first is scheduled again unless a multiplier is in effect. Taking the offer ends
 * it and sends a request. States from the server overrule the countdowns through Apply.
 */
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
    public RewardedAdButton doubleReward = null!;
    public Button fiveReward = null!;

    /// <summary>Seconds left of the standing offer.</summary>
    float roulette_time1;

    CountdownText countdown;

    /// <summary>Seconds until the next offer; null while none is scheduled.</summary>
    public float? roulette_time { get; private set; }

    /// <summary>The number of draws for which a multiplier is bought.</summary>
    public static int DrawsAt(int multiplier) =>
        multiplier <= 1 ? 0 : Tables.Cost(multiplier == Tables.Cost(CostRow.AdMultiplier) ? CostRow.AdDraws : CostRow.PaidDraws);

    public override void Tick(float seconds)
    {
        if (roulette_time1 > 0)
        {
            roulette_time1 -= seconds;
            if (roulette_time1 <= 0) Expire();
        }
        // Null less a number stays null, and null <= 0 is false, so nothing comes up while no
        // offer is scheduled.
        roulette_time -= seconds;
        if (roulette_time <= 0) RaffleUpBtnFuc();
        Owner.RaffleUpBtn.Object.SetActive(roulette_time1 > 0 && !TutorialManager.IsTutorial);
        if (roulette_time1 > 0) countdown.Show(Owner.RaffleUpTime, roulette_time1);
    }

    protected override void SetUp()
    {
        adTitle.Text = $"{Format.Text("awardTex")} ×{Tables.Cost(CostRow.AdMultiplier)}";
        paidTitle.Text = $"{Format.Text("awardTex")} ×{Tables.Cost(CostRow.PaidMultiplier)}";
        adDraws.Text = Format.Text("raffleOfferDraws", Tables.Cost(CostRow.AdDraws));
        paidDraws.Text = Format.Text("raffleOfferDraws", Tables.Cost(CostRow.PaidDraws));
        priceText.Text = Format.Number(Tables.Cost(CostRow.MultiplierPrice));
        Owner.RaffleUpBtn.Clicked = Open;
        doubleReward.Bind(AdEventId.ProductRollDouble, TakeAfterAd);
        fiveReward.Clicked = TakeForDiamonds;
        Owner.RaffleStatus.StateReceived += Apply;
    }

    void Apply(RaffleState state)
    {
        roulette_time1 = state.OfferSeconds;
        // A raised multiplier or a standing offer cancels the wait, so that no second offer comes
        // up on top of it.
        if (state.Multiplier > 1 || roulette_time1 > 0) roulette_time = null;
        else RaffleUpRefreshFuc();
    }

    /// <summary>
    /// Keeps a wait that is already running; otherwise each further state from the server would
    /// start it over.
    /// </summary>
    void RaffleUpRefreshFuc() =>
        roulette_time ??= Tables.Row("SceneNumber", Player.m_mapId.ToInt()).Int("roulette_time");

    void RaffleUpBtnFuc()
    {
        roulette_time = null;
        roulette_time1 = Tables.Cost(CostRow.MultiplierOfferSeconds);
        Owner.RaffleStatus.Send(RaffleRequest.Raise, Announced);
    }

    void Expire()
    {
        Hide();
        if (Owner.RaffleStatus.Latest.Multiplier <= 1) RaffleUpRefreshFuc();
    }

    void TakeAfterAd()
    {
        Take(TakenAfterAd, doubleReward);
        // Has to follow Take, since the request sent there is the one to record.
        SocketManager.instance.Resend.RecordLastRequest();
    }

    void TakeForDiamonds()
    {
        if (CanPayDiamonds(Tables.Cost(CostRow.MultiplierPrice))) Take(TakenForDiamonds, fiveReward);
    }

    void Take(int flag, Component button)
    {
        Hud.Flights.Fly("EFF_lunpanshuangbei_tuowei", button.Transform.Position, Owner.JinDuQiu.Position, FlightSeconds);
        // At 0 Tick no longer reaches Expire, so taking the offer schedules no new one; that is
        // left to the next state received.
        roulette_time1 = 0;
        Dismiss();
        Owner.RaffleStatus.Send(RaffleRequest.Raise, flag);
    }
}
