/*
 * Shows the player's progress through the activity and claims its rewards. OnOpen takes the
 * current activity, builds its track once and subscribes to the messages that trigger Refresh,
 * which redraws the texts, track and packs from the player state. A tap on a track point goes
 * through GetAwardBtnClick, which sends the claim and presents the award only once it is accepted.
 * The activity must be set before Refresh runs, because the pack list depends on it.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The activity's main window on its own map: the reward track, the packs, and the way home.</summary>
public sealed class UILimitGamble : Window, IUpdate
{
    const float ArrowSwing = 6, ArrowSeconds = 0.3f, ScrolledToEnd = 0.99f;

    public Label overtimeTxt = null!, earningTxt = null!, rankTxt = null!;
    public RectTransform topContent = null!, bottomContent = null!, arrowImg = null!;
    public ScrollView scroll = null!;
    public Button ReturnNormalSceneBtn = null!, rankBtn = null!;

    Activity activity = null!;
    /// <summary>
    /// Built once in OnOpen; its points read income and claims live from the player state, so a
    /// refresh only has to redraw them.
    /// </summary>
    List<TrackPoint> taskExcelList = [];

    public override void Refresh()
    {
        overtimeTxt.Text = Hud.ActivitySchedule.TimeLeftText;
        earningTxt.Text = Format.Number(Player.ActivityTotalIncome);
        rankTxt.Text = Player.ActivityMyRankData.Rank is not "" and var rank
            ? Format.Text("RankLabel", rank)
            : Format.Text("NoRankLabel");
        RefreshTaskList();
        RefreshShopList();
    }

    /// <summary>
    /// Hides the arrow once the track is scrolled to within one percent of its right end.
    /// </summary>
    public void Update() => arrowImg.Object.SetActive(scroll.NormalizedPosition.X < ScrolledToEnd);

    protected override void OnOpen()
    {
        if (Hud.ActivitySchedule.Current is not { } current)
        {
            Log.Error("Error! curActivity is null");
            Close();
            return;
        }
        activity = current;
        taskExcelList = TrackPoint.GetExcelTaskList(activity);
        ReturnNormalSceneBtn.Clicked = () => Send(ActivitySchedule.ReturnRequest);
        rankBtn.Clicked = Hud.LimitGambleRankOpen;
        // The target is fixed here, 6 units left of the starting place; an arrow at 100 swings
        // between 100 and 94.
        arrowImg.MoveAnchored(arrowImg.AnchoredPosition - new Vector2(ArrowSwing, 0), ArrowSeconds)
            .Loops(Tween.Forever, backAndForth: true);
        RefreshOn(Msg.UpdateMapValue, Msg.GetTaskAward, Msg.GetActivityShopData);
        On<GameValue>(_ => Refresh());
        On<ActivityRanking>(_ => Refresh());
        // The answer raises ActivityRanking, and the handler above then fills in the rank, so the
        // subscription comes before the request.
        UILimitGambleRank.SendGetRankDataMessage(activity);
    }

    protected override void OnShown()
    {
        // Brings the first unclaimed award into view, reached or not. Points without an award are
        // skipped, and with none left FindIndex gives -1 and the view stays put. The index fits
        // the child because the rows are drawn from this same list.
        if (taskExcelList.FindIndex(point => point.Award != null && !point.IsClaimed) is >= 0 and var next)
            scroll.ScrollTo((RectTransform)topContent.Child(next), Align.Center);
    }

    /// <summary>A box is revealed by the card windows, when its contents arrive.</summary>
    static void AddAwardToAwardList(Award award)
    {
        if (award.Kind == AwardKind.Box) return;
        if (award.Kind == AwardKind.Card) Hud.PlayGetCardParticle();
        if (award.Kind == AwardKind.Diamonds) Hud.CurrencyFlights.FlyToCounter(FlightCurrency.Diamonds);
        Hud.showAwardList.Add(award);
        Hud.GetSuccessOpen();
    }

    void RefreshTaskList() => topContent.ShowRows(taskExcelList,
        (UILimitGambleTaskGrid grid, TrackPoint point) => grid.RefreshGridData(point, GetAwardBtnClick));

    void RefreshShopList()
    {
        // The first pack contains all the others.
        var packs = Activity.PacksOf(Tables, activity.Map)
            .Select(StoreProduct.Find).OfType<StoreProduct>().ToList();
        // The first pack is read inside the row callback, so an empty list does not fail on index
        // 0.
        bottomContent.ShowRows(packs,
            (UILimitGambleShopGrid grid, StoreProduct pack) => grid.InitGridData(pack, pack.IsBought || packs[0].IsBought));
    }

    void GetAwardBtnClick(TrackPoint point)
    {
        LogUtil_qbt.LogInfo($"点击了第{point.gridID}个任务点");
        if (point is not { CanClaim: true, Award: { } award })
        {
            LogUtil_qbt.LogInfo(point.IsReached ? "当前任务奖励已领取，无法重复领取" : "当前任务进度未达到，无法领取");
            return;
        }
        // Stored before the request goes out, so that the id is in place by the time the answer
        // arrives.
        if (award.Kind == AwardKind.Box) Player.boxid = $"{award.Id}";
        Send([SocketMessage.Net_activityGetTaskAward, $"{activity.Id}", $"{point.gridID}"],
            onAccepted: () => AddAwardToAwardList(award));
    }
}
