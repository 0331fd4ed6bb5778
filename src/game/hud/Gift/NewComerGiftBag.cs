/*
 * Requests the offer from the server on opening and treats it as absent until a NewcomerGift reply
 * sets hasOffer and fills in the amounts. From then on Update mirrors the player's remaining
 * seconds and closes the window when they run out. The button only starts the ad; its completion
 * arrives as a HUD message at ClaimAfterAd, which sends the claim, and NewcomerGiftClaimed then
 * closes the window.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Offers a new player cash and diamonds for watching an ad. The server starts the offer's countdown at the first opening.
/// </summary>
public sealed class NewComerGiftBag : Window, IUpdate
{
    const string AskForOffer = "1", Claim = "2";

    public Label rewardText = null!, diamondText = null!, rewardTime = null!;
    public Button getButton = null!;

    bool hasOffer;
    /// <summary>
    /// Starts at −1 so that a first reading of 0 still counts as a change: the label is drawn, and
    /// the window closes.
    /// </summary>
    int countdownTime = -1;

    public static void Open() => Windows.Open<NewComerGiftBag>(window => window.Object.Name = nameof(NewComerGiftBag));

    public void Update()
    {
        var seconds = Player.Time_NewComerGiftBag;
        // Without the hasOffer check, a time still at 0 before the reply would close the window at
        // once.
        if (!hasOffer || !IsOpen || seconds == countdownTime) return;
        countdownTime = seconds;
        rewardTime.Text = Format.Countdown(seconds);
        if (seconds < 1) Close();
    }

    public override void Refresh() => getButton.Interactable = hasOffer;

    protected override void OnOpen()
    {
        getButton.Clicked = WatchVideoReward;
        On<NewcomerGift>(Get_Time_Reward);
        On<NewcomerGiftClaimed>(_ =>
        {
            Cues.Play("xinshoulibaoOpen");
            Close();
        });
        On(Msg.Reconnect, _ =>
        {
            // A request lost with the connection would otherwise leave the window without an offer
            // and its button disabled.
            if (!hasOffer) RequestOffer();
        });
        RequestOffer();
    }

    protected override void OnClosed()
    {
        if (ServiceUpManage.instance is not { isProduction_New: true } hud) return;
        hud.uiMainInterface.TaskTsActive(true);
        hud.RestoreProductionControls();
    }

    [HudAction("NewComerGiftBagShow"), HudRoute(Msg.TutorialFinish)]
    static void OpenFromHud(ServiceUpManage hud) => hud.CreateNewComerGiftBagUI();

    /// <summary>Normally the end of the tutorial brings the gift.</summary>
    [HudRoute(Msg.LoadingMapFinish)]
    static void OfferWithoutTutorial(ServiceUpManage hud)
    {
        if (!TutorialManager.EnableTutorial && !Player.WasNewcomerGiftOffered) hud.CreateNewComerGiftBagUI();
    }

    /// <summary>Static, so that an ad still pays when the countdown has closed the window meanwhile.</summary>
    [HudRoute(Msg.AdDoneCallback, AdEventId.Reward_NewComer)]
    static void ClaimAfterAd() => SocketManager.instance.Resend.Send(SocketMessage.Net_C_NewComerGiftBag, Claim);

    static void WatchVideoReward() => AdManager.Instance.AdButtonClick(AdEventId.Reward_NewComer);

    void RequestOffer() => Send([SocketMessage.Net_C_NewComerGiftBag, AskForOffer]);

    void Get_Time_Reward(NewcomerGift gift)
    {
        hasOffer = true;
        rewardText.Text = $"x{Format.Number(gift.Cash)}";
        diamondText.Text = $"x{gift.Diamonds}";
    }
}
