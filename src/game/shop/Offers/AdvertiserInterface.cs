/*
 * Leads the player from a finished ad to the sponsor's award. The ad callback sends the claim, and
 * the server's reply to that claim pays out, closes the window and tells the rest of the game that
 * the visit is over.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The sponsor's offer in manual ad mode: an award for an ad on any of its channels. The claim ends the visit.</summary>
public sealed class AdvertiserInterface : Window
{
    static readonly AdAward award = new(ShopRules.AdvertiserAward);

    public Label awardTex = null!, awardGbValTex = null!;

    public override void Refresh()
    {
        awardTex.Text = Format.Number(award.Diamonds);
        awardGbValTex.Text = Format.Number(award.Cash);
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        On(Msg.AdDownloadCallback, args =>
        {
            if (args is [AdEventId.ChoiseAdPlatformEvent, int result]) AdRenturn(isSucceed: result == 1);
        });
        On(Msg.ServerReturn, args =>
        {
            if (args is [SocketMessage.Net_GetAdDownloadAwards, ..]) AdDownAwardsReturn();
        });
    }

    void AdRenturn(bool isSucceed)
    {
        // After a successful ad the window stays open until the server replies; any other result
        // closes it without a claim.
        if (isSucceed) SocketManager.instance.Resend.Send(award.ClaimRequest);
        else Close();
    }

    void AdDownAwardsReturn()
    {
        award.Fly(awardTex.Rect);
        Close();
        Hud.eventManager.SpecialBenefitsGetReturn();
        Bus.Fire(Msg.AIActionEvent, AIActionEventType.SponsorLeave);
    }
}
