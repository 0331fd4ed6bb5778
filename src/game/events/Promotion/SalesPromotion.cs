using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>
/// Each ad watched today raises a bonus on the earnings by one step and restarts its time. The last step also gives diamonds.
/// </summary>
public sealed class SalesPromotion : Window, IUpdate
{
    const float FillSeconds = 0.35f;

    public Label bonusText = null!, earningsTimeText = null!, watchCountText = null!, diamondText = null!;
    public Image earningsTime = null!, watchCount = null!;
    public RectTransform steps = null!;

    /// <summary>Sparkles on the time bar while the promotion runs.</summary>
    public SceneObject runningEffect = null!;

    public Button watchBtn = null!, diamondBtn = null!;
    public SceneObject adIcon = null!, freeText = null!, canReceive_Diamond = null!, select_Diamond = null!;
    public IdleMotion diamondPulse = null!;

    int shownSeconds = -1;

    static IReadOnlyList<RowData> Ladder => Tables.Rows("ActivityPromo");

    static string[] WatchRequest => [SocketMessage.Net_C_SalesPromotion, "1"];

    public void Update()
    {
        if ((int)Player.PromotionRemainTime != shownSeconds) ShowTime();
    }

    public override void Refresh()
    {
        var ads = Player.PromotionTimes;
        steps.ShowRows(Ladder, (PromotionStep step, RowData row) => step.Show(row, ads));
        watchCountText.Text = $"{ads}/{Ladder.Count}";
        watchCount.FillTo(ads / (float)Ladder.Count, FillSeconds).Unscaled();
        diamondText.Text = Format.Number(Tables.Cost(CostRow.PromotionDiamonds));
        canReceive_Diamond.SetActive(CanTakeDiamonds());
        diamondPulse.Enabled = CanTakeDiamonds();
        select_Diamond.SetActive(Player.IsGetPromotionDiamond);
        adIcon.SetActive(!Player.SkipsAds);
        freeText.SetActive(Player.SkipsAds);
        ShowTime();
    }

    protected override void OnOpen()
    {
        watchBtn.Clicked = WatchVideo;
        diamondBtn.Clicked = GetDiamond;
        AdManager.OnAdDone(this, AdEventId.Sales_Promotion, () => SocketManager.instance.Resend.Send(WatchRequest));
        On(Msg.SalesPromotion, _ => Celebrate());
        On<DayChanged>(_ => Refresh());
    }

    [HudAction("SalesPromotionButton")]
    static void OpenFromHud(ServiceUpManage hud)
    {
        if (hud.Pages.Open<SalesPromotion>() != null && TutorialManager.IsTutorial) Bus.Fire(Msg.TutorialNext);
    }

    [HudDot("SalesPromotionButton")]
    static bool CanTakeDiamonds() => Player.PromotionTimes >= Ladder.Count && !Player.IsGetPromotionDiamond;

    void ShowTime()
    {
        shownSeconds = (int)Player.PromotionRemainTime;
        var percent = shownSeconds > 0 ? Ladder.ElementAtOrDefault(Player.PromotionTimes - 1).Int("value") : 0;
        bonusText.Text = $"+{percent}%";
        earningsTimeText.Text = $"{shownSeconds / 60:00}:{shownSeconds % 60:00}";
        earningsTime.FillAmount = shownSeconds / (float)Ladder[0].Int("Duration");
        runningEffect.SetActive(shownSeconds > 0);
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
        if (CanTakeDiamonds()) Send([SocketMessage.Net_C_SalesPromotion, "2"]);
    }
}
