/*
 * Draws the promotion from the player's current state and sends requests to watch an ad or claim
 * the diamonds. Nothing here changes the ad count, the remaining time or the claim flag; the
 * window only reads them. Refresh redraws everything, also when the SalesPromotion message or a
 * new day comes, while Update redraws just the bonus and its countdown.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Each ad watched today raises a bonus on the earnings by one step and restarts its time. The last step also gives diamonds.
/// </summary>
public sealed class SalesPromotion : Window, IUpdate
{
    const string WatchAd = "1", ClaimDiamonds = "2";
    const float FillSeconds = 0.35f;

    public Label bonusText = null!, earningsTimeText = null!, watchCountText = null!, diamondText = null!;
    public Image earningsTime = null!, watchCount = null!;
    public RectTransform steps = null!;

    /// <summary>Sparkles on the time bar while the promotion runs.</summary>
    public SceneObject runningEffect = null!;

    public Button watchBtn = null!, diamondBtn = null!;
    public SceneObject adIcon = null!, freeText = null!, canReceive_Diamond = null!, select_Diamond = null!;
    public IdleMotion image_Diamond = null!;

    /// <summary>
    /// The whole second drawn last. Update compares it with the remaining time, so the texts are
    /// rebuilt when the second changes and not on each frame.
    /// </summary>
    int earningsTimeValue = -1;

    /// <summary>
    /// The rows must be in order of id, counted from 1: EarningsTime_ET picks a row by position,
    /// but PromotionStep compares its id with the ad count.
    /// </summary>
    static IReadOnlyList<RowData> Ladder => Tables.Rows("ActivityPromo");

    /// <summary>The length of a promotion, in seconds.</summary>
    static float earningsTimeValueMax => Ladder[0].Int("Duration");

    static string[] WatchRequest => [SocketMessage.Net_C_SalesPromotion, WatchAd];

    public void Update()
    {
        if ((int)Player.PromotionRemainTime != earningsTimeValue) EarningsTime_ET();
    }

    public override void Refresh()
    {
        GetPercentage(Player.PromotionTimes);
        GetWatchCount(Player.PromotionTimes);
        DiamondState();
        adIcon.SetActive(!Player.SkipsAds);
        freeText.SetActive(Player.SkipsAds);
        EarningsTime_ET();
    }

    protected override void OnOpen()
    {
        watchBtn.Clicked = WatchVideo;
        diamondBtn.Clicked = GetDiamond;
        // With an ad, the request leaves only once the ad is done. WatchVideo sends the same
        // request at once for players who skip ads.
        AdManager.OnAdDone(this, AdEventId.Sales_Promotion, () => SocketManager.instance.Resend.Send(WatchRequest));
        On(Msg.SalesPromotion, _ => Celebrate());
        On<DayChanged>(_ => Refresh());
    }

    [HudAction("SalesPromotionButton")]
    static void OpenFromHud(ServiceUpManage hud)
    {
        // The tutorial moves on only if the window did open.
        if (hud.Pages.Open<SalesPromotion>() != null && TutorialManager.IsTutorial) Bus.Fire(Msg.TutorialNext);
    }

    [HudDot("SalesPromotionButton")]
    static bool CanTakeDiamonds() => Player.PromotionTimes >= Ladder.Count && !Player.IsGetPromotionDiamond;

    /// <summary>Shows the step that has been reached on the ladder.</summary>
    void GetPercentage(int percentageIndex) =>
        steps.ShowRows(Ladder, (PromotionStep step, RowData row) => step.Show(row, percentageIndex));

    /// <summary>Shows the ads watched today on the bar.</summary>
    void GetWatchCount(int watchCountValue)
    {
        watchCountText.Text = $"{watchCountValue}/{Ladder.Count}";
        // Without the cast, integer division would keep the bar empty until the last ad. With 2 of
        // 5 it fills to 0.4.
        watchCount.FillTo(watchCountValue / (float)Ladder.Count, FillSeconds).Unscaled();
    }

    void DiamondState()
    {
        diamondText.Text = Format.Number(Tables.Cost(CostRow.PromotionDiamonds));
        canReceive_Diamond.SetActive(CanTakeDiamonds());
        image_Diamond.Enabled = CanTakeDiamonds();
        select_Diamond.SetActive(Player.IsGetPromotionDiamond);
    }

    /// <summary>Shows the running bonus and its time.</summary>
    void EarningsTime_ET()
    {
        earningsTimeValue = (int)Player.PromotionRemainTime;
        // After 3 ads the bonus is in the third row, at index 2. Once less than a full second
        // remains, it shows as 0%.
        var percent = earningsTimeValue > 0 ? Ladder.ElementAtOrDefault(Player.PromotionTimes - 1).Int("value") : 0;
        bonusText.Text = $"+{percent}%";
        earningsTimeText.Text = Format.Countdown(earningsTimeValue);
        earningsTime.FillAmount = earningsTimeValue / earningsTimeValueMax;
        runningEffect.SetActive(earningsTimeValue > 0);
    }

    void Celebrate()
    {
        Refresh();
        Cues.Play("getStar");
        OneShotEffects.Play("EFF_VQ_cuxiaohuodong1", bonusText.Transform, seconds: 1);
    }

    void WatchVideo()
    {
        if (Player.SkipsAds) Send(WatchRequest);
        else AdManager.Instance.AdButtonClick(AdEventId.Sales_Promotion);
    }

    void GetDiamond()
    {
        // A tap before the last step, or after the claim, sends nothing.
        if (CanTakeDiamonds()) Send([SocketMessage.Net_C_SalesPromotion, ClaimDiamonds]);
    }
}
