using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.ServiceUpManage;

namespace Quarnel;

/// <summary>The activity's button in the HUD. It also takes the player off the activity's map when the activity ends.</summary>
public sealed class ActivityEntrance : HudWidget
{
    const string ButtonName = "limitGambleIsClickBtn", RankingIcon = "main_icon_01_paihangbang";

    /// <summary>Until then, the loading screen still covers the map.</summary>
    const float TipDelay = 0.5f;

    public Image gambleIconImg = null!;
    public Label activityEndTime = null!, nextProcessTxt = null!;
    public RectTransform openProcessBgImg = null!, openProcessContent = null!;

    List<TrackPoint>? track;
    (ActivityStage Stage, long Minutes, long Income) shown;

    public override void SetUp()
    {
        if (Map.IsActivityScene) ActivitySceneEntrance();
    }

    public override void Refresh()
    {
        var schedule = Hud.ActivitySchedule;
        var stage = schedule.Stage;
        if (Map.IsActivityScene && stage != ActivityStage.OPEN) Requests.Send(this, ActivitySchedule.ReturnRequest);

        var state = (stage, (long)schedule.TimeLeft.TotalMinutes, Player.ActivityTotalIncome);
        if (state == shown) return;
        shown = state;
        Object.SetActive(stage != ActivityStage.NULL);
        RefreshActivityIcon(stage);
        activityEndTime.Text = schedule.TimeLeftText;
        openProcessBgImg.Object.SetActive(stage == ActivityStage.OPEN);
        if (stage == ActivityStage.OPEN) RefreshTaskProcess(schedule.Current!);
    }

    [HudAction(ButtonName)]
    static void OpenWindow()
    {
        if (Hud.EntranceShowStage == ActivityStage.OPEN) Hud.LimitGambleOpen();
        else if (Hud.EntranceShowStage == ActivityStage.RANK) Hud.LimitGambleRankOpen();
        else Hud.LimitGambleEntrance();
    }

    /// <summary>Tells a player who has been taken home that the activity has ended.</summary>
    [HudRoute(Msg.LoadingMapFinish)]
    static void ExplainReturn(ServiceUpManage hud)
    {
        if (Player.FindMap(Player.PrevMapId) is { IsActivityScene: true } && hud.EntranceShowStage != ActivityStage.NOSCENE)
            hud.After(TipDelay, () => Bus.Fire(Msg.Tips, Format.Text("activityClosed")));
    }

    /// <summary>Marks an activity that the player has not joined, and rewards that wait.</summary>
    [HudDot(ButtonName)]
    static bool IsShowActivityRedPoint() =>
        Player.ActivityId != Hud.curActivity || View.Widget<ActivityEntrance>()?.track?.Exists(point => point.CanClaim) == true;

    /// <summary>On the activity's map, the task button opens the ranking.</summary>
    static void ActivitySceneEntrance()
    {
        var taskButton = View.taskButton.Transform;
        taskButton.Find("Icon")!.Object.Get<Image>()!.ShowSprite(RankingIcon);
        taskButton.Find("Label/Text")!.Object.Get<Label>()!.Text = Format.Text("rouletteRanking");
    }

    void RefreshActivityIcon(ActivityStage stage) => gambleIconImg.ShowSprite(stage switch
    {
        ActivityStage.OPEN => "icon_ty_sjjm_xhqb",
        ActivityStage.RANK => RankingIcon,
        _ => "main_icon_02_huodongchangjing",
    });

    void RefreshTaskProcess(Activity activity)
    {
        nextProcessTxt.Text = Format.Number(Player.ActivityTotalIncome);
        track ??= TrackPoint.GetExcelTaskList(activity);
        openProcessContent.ShowRows(track, (UIOpenPoint row, TrackPoint point) => row.RefreshProcessStage(point));
    }
}
