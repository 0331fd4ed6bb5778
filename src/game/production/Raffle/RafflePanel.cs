using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The wheel's panel. It runs a draw from the request, through the spin, to the presentation of the prize.</summary>
public sealed class RafflePanel : ProductionPanel
{
    /// <summary>The setting that counts the draws requested on this device.</summary>
    const string DrawCountSetting = "ProductionRaffle";

    const float BusyTipSeconds = 1.2f, FingerSeconds = 5;

    /// <summary>About how long a cook takes for an order, which earns one ball.</summary>
    const int OrderSeconds = 30;

    public WheelDisc disc = null!;
    public WheelGauges gauges = null!;
    public PrizePresentation presentation = null!;
    public Button drawButton = null!, helpButton = null!;
    public RaffleHelp help = null!;
    public SceneObject busyTip = null!;

    /// <summary>The prize of the running draw; null until the server has answered.</summary>
    WonPrize? prize;

    Routine? busyTipEnd;

    RaffleStatus Status => Owner.RaffleStatus;

    bool IsAwaitingPrize => Status.IsDrawing && prize == null;

    public override void Open()
    {
        if (IsShown) return;
        Cues.PlayClip("vq2_zhizao_choujiangjiemiandakai");
        Owner.recipeList.Fold();
        Object.SetActive(true);
        disc.Reset();
        Bus.Fire(Msg.SetAISound, 0);
    }

    /// <summary>The only way in which the wheel disappears. A running draw is settled without its presentation.</summary>
    public override void Hide()
    {
        if (!IsShown) return;
        base.Hide();
        help.Hide();
        Bus.Fire(Msg.SetAISound, 1);
        foreach (var control in new Component[] { Owner.fabricateBtn, Owner.automaticJiaSuUI, Owner.DoubleEarnings })
            PrizeFlights.Lower(control);
        Owner.ShowTaskTip();
        if (prize != null) TurnTable_StopEffect();
    }

    public override void Dismiss()
    {
        AdvanceTutorial();
        base.Dismiss();
    }

    /// <summary>Cuts the spin or the presentation short and hands the prize out at once.</summary>
    public void TurnTable_StopEffect()
    {
        if (prize == null) return;
        disc.Stop();
        presentation.CutShort(prize);
        EndDraw();
    }

    public override void OnWindowClosing() => Hide();

    protected override void SetUp()
    {
        drawButton.Clicked = Draw;
        helpButton.Clicked = help.Open;
        ServerMessages.Instance.Listen<RafflePrize>(this, (won, _) => StartRaffle(won));
        Bus.On(this, Msg.ConnectionLost, _ => AbandonRequest());
        Bus.On(this, Msg.RequestRefused, args =>
        {
            if (args is [SocketMessage.Net_C_Raffle_Production, ..] && AbandonRequest()) Status.RequestState();
        });
    }

    void Draw()
    {
        if (Status.IsDrawing) SetQueueFullRtTs();
        else if (!Status.CanDraw) Raffle_NengLiangTutorial();
        else IERaffleSend();
    }

    /// <summary>Requests a draw.</summary>
    void IERaffleSend()
    {
        AdvanceTutorial();
        var draws = DeviceSettings.GetInt(DrawCountSetting);
        DeviceSettings.Set(DrawCountSetting, draws + 1);
        if (SocketManager.instance.IsLoggedIn) Status.BeginDraw();
        Status.Send(RaffleRequest.Draw, flag: draws == 0 ? 1 : 0);
    }

    /// <summary>Returns false if no draw was waiting for the server.</summary>
    bool AbandonRequest()
    {
        if (!IsAwaitingPrize) return false;
        Status.EndDraw();
        return true;
    }

    void StartRaffle(RafflePrize won)
    {
        TurnTable_StopEffect();
        Status.BeginDraw();
        var drawn = WonPrize.From(won, Status);
        prize = drawn;
        if (IsShown)
        {
            Status.ShowDrawPaid();
            disc.Spin(drawn.Segment, onStopped: () => presentation.Play(drawn, onEnd: EndPresentation));
        }
        else
        {
            // The balances follow the prize in the same reply, and the fly-ins need them.
            Owner.After(0, TurnTable_StopEffect);
        }
    }

    void EndPresentation()
    {
        EndDraw();
        AdvanceTutorial();
    }

    void EndDraw()
    {
        prize = null;
        Status.EndDraw();
    }

    /// <summary>Says that the wheel is still turning.</summary>
    void SetQueueFullRtTs()
    {
        busyTipEnd?.Stop();
        busyTip.SetActive(true);
        busyTipEnd = Owner.After(BusyTipSeconds, () => busyTip.SetActive(false));
    }

    /// <summary>Leaves the wheel and points at an energy ball, or says where to find one.</summary>
    void Raffle_NengLiangTutorial()
    {
        Hide();
        if (EnergyBall.AllShown.LastOrDefault() is { } ball)
        {
            TutorialManager.Instance.ShowFinger((RectTransform)ball, ball);
            Owner.StartRoutine(TutorialManager.Instance.IEHideFinger(FingerSeconds));
        }
        else
        {
            Owner.warnTips.Show(Format.Text("productText18"), Format.Text("workText", Format.Duration(OrderSeconds)));
        }
    }
}
