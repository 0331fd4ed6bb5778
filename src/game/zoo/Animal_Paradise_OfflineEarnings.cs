/*
 * Lets the player pick a multiplier first and settles it on closing. The diamond button, the ad
 * button or a finished ad leads to EarningsOnClick, which only stores the ratio and redraws;
 * CloseUI then posts it to the server through Settle. Dismissing the window takes the same path,
 * so a ratio already chosen is not lost.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>
/// A compact window for the love earned during an absence, with a multiplier for diamonds or an ad. The game itself opens
/// <see cref="OfflineEarnings"/> on the zoo map too, because this window leaves the record open if no multiplier is chosen.
/// </summary>
public sealed class Animal_Paradise_OfflineEarnings : Window
{
    const int Plain = 1, Double = 2, Triple = 3;
    const string BonusColor = "147A33";

    public Label operating = null!, offlineEarnings = null!, diamondText = null!;
    public Button diamondGetBtn = null!, videoGetBtn = null!, enterBtn = null!;

    int curRewardRatio = Plain;

    static int needDiamond => Tables.Row("SceneNumber", Player.m_mapId).Int("offline_zuan_num");

    public override void Refresh()
    {
        var love = Map.OfflineCashNum;
        var isChosen = curRewardRatio != Plain;
        operating.Text = $"{Map.OfflineTimeHour:00}:{Map.OfflineTimeMinute:00}:{Map.OfflineTimeSecond:00}";
        // The colored part is only what comes on top: 500 love at Triple shows 500 and a bonus of
        // 500 * (3 - 1) = 1000.
        offlineEarnings.Text = Format.Number(love)
            + (isChosen ? Format.Colored(Format.Signed(love * (curRewardRatio - 1)), BonusColor) : "");
        diamondText.Text = Format.Number(needDiamond);
        diamondGetBtn.Interactable = love > 0 && Player.m_diamondNum >= needDiamond;
        videoGetBtn.Interactable = love > 0;
        diamondGetBtn.Object.SetActive(!isChosen);
        videoGetBtn.Object.SetActive(!isChosen);
        // With no love both multiplier buttons are disabled, so the enter button has to appear
        // without a choice too.
        enterBtn.Object.SetActive(isChosen || love <= 0);
    }

    public void DiamondGet() => EarningsOnClick(Triple);

    public void VideoGet()
    {
        // Players who skip ads get Double at once; for others the handler set in OnOpen applies it
        // when the ad is done.
        if (Player.SkipsAds) EarningsOnClick(Double);
        else AdManager.Instance.AdButtonClick(AdEventId.Reward_offline);
    }

    public void CloseUI()
    {
        if (curRewardRatio != Plain) Settle();
        Close();
    }

    protected override void OnOpen()
    {
        diamondGetBtn.Get<Label>()!.Text = $"{Format.Text("profitsText")} x{Triple}";
        videoGetBtn.Get<Label>()!.Text = $"{Format.Text("profitsText")} x{Double}";
        diamondGetBtn.Clicked = DiamondGet;
        videoGetBtn.Clicked = VideoGet;
        enterBtn.Clicked = CloseUI;
        AdManager.OnAdDone(this, AdEventId.Reward_offline, () => EarningsOnClick(Double));
    }

    protected override void OnDismiss() => CloseUI();

    void EarningsOnClick(int ratio)
    {
        curRewardRatio = ratio;
        Refresh();
    }

    void Settle()
    {
        Requests.Post(AreaContext.MapRequest(
            SocketMessage.Net_offlineIncome, SocketMessage.Net_activityAskOfflineReward, $"{curRewardRatio}"));
        // Triple is reported as paid with diamonds. Double needs an extra message only if the
        // player skips ads; otherwise nothing more is sent from here.
        if (curRewardRatio == Triple) Requests.Post(AdReports.PaidWithDiamonds(AdEventId.Reward_offline));
        else if (Player.SkipsAds) Requests.Post(SocketMessage.Net_RandomEvent, "0", nameof(AdEventId.Reward_offline));
    }
}
