using Quarnel.Rules;

namespace Quarnel;

/// <summary>A sponsor offers cash. The server names the amount, which stays the same until he leaves.</summary>
public sealed class SponsorEvent(EventColumn column) : PromptedEvent(column)
{
    /// <summary>The amount of the claim that awaits its reply, which may come after the prompt has gone.</summary>
    long sponsorVal;

    public override EventKind Kind => EventKind.Sponsor;

    public override AdEventId Ad => AdEventId.Reward_sponsor;

    public override EventIcon Icon { get; } = new("SponsorsArmature", "sjsjSponsor", "eventsZzsAppear");

    public override string AdLabel => "receive";

    public override EventBenefit Benefit =>
        new("cash", Format.Text("eventSponsorBenefit"), sponsorReturnValue > 0 ? CashText(sponsorReturnValue) : null);

    public Visitor Sponsor { get; private set; } = new(null);

    /// <summary>The amount that the present sponsor has offered; 0 before the server is asked.</summary>
    public long sponsorReturnValue { get; private set; }

    public override void OnPromptOpened(PromptDialogBox prompt)
    {
        ServerMessages.Instance.Listen<SponsorReward>(prompt, (reward, _) => SetSponsorVal(reward.Cash));
        Bus.On(prompt, Msg.Reconnect, _ => AskForReward());
        AskForReward();
        Hud.HiringManagersItemInit(isTaskInterface: false, prompt.managerOffer);
        Sponsor.GoToTheLocationArea();
    }

    public void Arrive(Visitor visitor)
    {
        Sponsor = visitor;
        if (promptDialogBox == null) sponsorReturnValue = 0;
    }

    public override void Expire() => Bus.Fire(Msg.AIActionEvent, AIActionEventType.SponsorLeave);

    /// <summary>The server has paid: shows the cash over the sponsor, who then leaves.</summary>
    public void SendSucceed()
    {
        if (Sponsor.Transform is { } sponsor) Hud.EarningsEffectInit(sponsor, sponsorVal);
        Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Cash);
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.SponsorLeave);
    }

    protected override void Begin()
    {
        sponsorVal = sponsorReturnValue;
        sponsorReturnValue = 0;
        SocketManager.instance.Resend.Send(Request(isClaim: true));
    }

    static string[] Request(bool isClaim)
    {
        var step = isClaim ? "1" : "0";
        return Map.IsActivityScene
            ? [SocketMessage.Net_activitySponsor, step, $"{Map.ActivityID}"]
            : [SocketMessage.Net_sponsor, step];
    }

    void AskForReward()
    {
        if (sponsorReturnValue == 0 && promptDialogBox != null) Requests.Post(Request(isClaim: false));
    }

    void SetSponsorVal(long cash)
    {
        sponsorReturnValue = cash;
        promptDialogBox?.Refresh();
    }
}
