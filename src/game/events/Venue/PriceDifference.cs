using Quarnel.Rules;

namespace Quarnel;

/// <summary>Offers the cash that is missing for an upgrade or a hire. The player then taps the buy button again.</summary>
/// <param name="purchase">The fields that name the purchase in both requests.</param>
public sealed class PriceDifference(string[] purchase) : EventOffer
{
    const string Ask = "0", Claim = "1", CheckMachine = "1";

    MissingCash? quote;

    public override EventKind Kind => EventKind.PriceDifference;

    public override AdEventId Ad => AdEventId.Reward_makeUpDifference;

    public override string AdLabel => "receive";

    public override EventBenefit Benefit =>
        new("cash", Format.Text("eventPriceDifferenceBenefit"), quote == null ? null : CashText(quote.Cash));

    public override string Footnote => quote == null ? " "
        : quote.Cash > MaxCash ? Format.Text("eventPriceDifferenceLimit", CashText(MaxCash))
        : Format.Text("eventUsesLeft", UsesLeft, makeUpDifferenceMaxSum);

    public override bool CanAccept => quote is { Cash: > 0 } && quote.Cash <= MaxCash && UsesLeft > 0;

    /// <summary>How often per day the current map offers the difference.</summary>
    public static int makeUpDifferenceMaxSum => Tables.Row("SceneNumber", Player.m_mapId).Int("Pr_diff_limit");

    static long MaxCash => GlobalDataManater.Economy.MaxPriceDifference(Map.RegionDatas, Player);

    /// <summary>The quote counts the use that is being asked for.</summary>
    int UsesLeft => quote == null ? 0 : Math.Max(0, makeUpDifferenceMaxSum - quote.Uses + 1);

    static ResendSendSave Resend => SocketManager.instance.Resend;

    public override void OnPromptOpened(PromptDialogBox prompt)
    {
        ServerMessages.Instance.Listen<MissingCash>(prompt, (missing, _) => MakeUpDifferenceUpdate(missing));
        Bus.On(prompt, Msg.UpdateMapValue, CloseOnReply);
        Bus.On(prompt, Msg.RequestRefused, CloseOnReply);
        Resend.Send([SocketMessage.Net_MakeUpDifference, Ask, .. purchase]);
        // A full drinks machine may hold the missing cash.
        if (MapTraits.Current.DrinksArea is { Length: > 0 } area)
            Requests.Post(SocketMessage.Net_OrderAreaDropMoney, CheckMachine, area);

        void MakeUpDifferenceUpdate(MissingCash missing)
        {
            quote = missing;
            prompt.Refresh();
            if (missing.Cash > 0) return;

            // A reward that is still flying to the counter, or has just landed, covers the price.
            Hud.Counters.RollCash();
            prompt.Close();
        }

        void CloseOnReply(object[] args)
        {
            if (args is [SocketMessage.Net_MakeUpDifference]) prompt.Close();
        }
    }

    public override void Accept(PromptDialogBox prompt) => Resend.Send([SocketMessage.Net_MakeUpDifference, Claim, .. purchase]);

    public override void Decline() => Resend.Abandon(SocketMessage.Net_MakeUpDifference);
}
