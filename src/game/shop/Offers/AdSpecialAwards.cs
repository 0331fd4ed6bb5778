using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The card below the time chests. Its ad shortens the wait for the current chest and unlocks an award.</summary>
public sealed class AdSpecialAwards : Component
{
    const string ShortenWait = "2";

    static readonly AdAward award = new(ShopRules.ChestAdAward);

    public RectTransform awardsRt = null!;
    public ShopButton adBtn = null!;
    public Button getBtn = null!;
    public Label hintText = null!;
    public SceneObject termsNotMetTexRt = null!;

    /// <summary>The chest for which today's last ad was watched. The card offers one ad per chest.</summary>
    int curGetId;

    bool isReportPending;

    public void Refresh()
    {
        var canClaim = Player.isAdDownloadState;
        var chest = OnlineChest.Current;
        var canWatch = chest?.State == ChestState.Waiting && chest.Id != curGetId;
        Object.SetActive(canClaim || !Player.SkipsAds);
        awardsRt.ShowRows(award.Parts, (RewardSlot slot, ChestAward part) => slot.Show(part.Icon, part.Amount), "AdAwardSlot");
        adBtn.Show("film", $"-{Tables.Cost(CostRow.ChestAdMinutes)} {Format.Text("minTex")}", canWatch);
        adBtn.Object.SetActive(!canClaim);
        getBtn.Object.SetActive(canClaim);
        hintText.Text = Format.Text((canClaim, canWatch, chest) switch
        {
            (true, _, _) => "shopAdAwardReady",
            (_, true, _) => "shopAdAwardOffer",
            (_, _, null) => "shopAdAwardOver",
            _ => "shopAdAwardLater",
        });
    }

    /// <summary>Shows or hides the ad button until the next refresh.</summary>
    public void SetAdBtnActive(bool isActive) => adBtn.Object.SetActive(isActive);

    protected override void Start()
    {
        adBtn.Clicked = AdOnlineDeductOnClick;
        getBtn.Clicked = () => Requests.Send(this, award.ClaimRequest, onAccepted: GetDownloadAwardsReturn);
        AdManager.OnAdDone(this, AdEventId.OnlineDeductAd, AdRenturn);
        Bus.On(this, Msg.AdDownloadCallback, args =>
        {
            if (args is [AdEventId.OnlineDeductAd, int result]) SetAdDownloadState(areTermsMet: result == 1);
        });
        ServerMessages.Instance.Listen<Midnight>(this, (_, _) => curGetId = 0);
        Bus.On(this, Msg.Reconnect, _ =>
        {
            if (isReportPending) ReportAd();
        });
    }

    static void AdOnlineDeductOnClick() => AdManager.Instance.AdButtonClick(AdEventId.OnlineDeductAd);

    void GetDownloadAwardsReturn() => award.Fly(awardsRt);

    /// <summary>Shortens the wait for the current chest after the ad.</summary>
    void AdRenturn()
    {
        if (OnlineChest.Current is not { } chest) return;
        curGetId = chest.Id;
        SocketManager.instance.Resend.Send(SocketMessage.Net_OnlinePrize, ShortenWait, $"{chest.Id}");
    }

    void SetAdDownloadState(bool areTermsMet)
    {
        termsNotMetTexRt.SetActive(!areTermsMet);
        if (areTermsMet) ReportAd();
    }

    /// <summary>The resend record holds the chest's request, so the card repeats this one itself.</summary>
    void ReportAd()
    {
        isReportPending = true;
        Requests.Send(this, award.ReportRequest, onAccepted: () => isReportPending = false);
    }
}
