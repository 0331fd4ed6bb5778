/*
 * Shows the daily tasks, the points they have earned, the chest and the time left in the server's
 * day. Refresh draws all but the clock from DailyTasks, and Update keeps the clock. A task claim
 * is noted in sentClaims until its DailyTaskReceived message arrives and the prize flies. The
 * chest instead goes through taskManagement, which runs the effect on acceptance.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The tab of the daily tasks, under the bar of points that opens the day's chest.</summary>
public sealed class EveryDataTaskPane : TaskPane, IUpdate
{
    const string PointsColor = "d7173c";
    const float FillSeconds = 0.35f;

    public Label timeText = null!, timeValText = null!, energyProgressText = null!;
    public Image progressIco = null!, timeIco = null!;
    public Button energyProgressIcoBut = null!;
    public PointCrystal noFinishEff = null!;

    /// <summary>The marks of a chest that can be opened, and of one that has been.</summary>
    public SceneObject fullBarMarker = null!, alreadyReceivedText = null!;

    /// <summary>A daily claim shows no loading indicator, so several can be under way at once.</summary>
    readonly HashSet<string> sentClaims = [];

    /// <summary>
    /// Null until points are first shown, so that the bar starts at its value and only later
    /// changes are animated.
    /// </summary>
    int? curPoint;
    /// <summary>
    /// The time left is at least 1, so -1 makes the first Update write the text.
    /// </summary>
    int timeRemaining = -1;
    Tween? filling;

    public override TaskTab Tab => TaskTab.Daily;

    public override bool HasReward => DailyTasks.HasReward;

    public override void Refresh()
    {
        ShowRows(DailyTasks.Sorted, (row, task) => row.SetEveryDataInit(task, onClaim: () => Claim(task)));
        ShowPoints(DailyTasks.Points, DailyTasks.livenessMaximumValue);
        DailyRewardInit(DailyTasks.Chest);
        DailyRewardReturn(Player.ReceiveDayActivityReward);
    }

    public void Update()
    {
        // Rounding up keeps the value between 1 and 86,400: half a second before midnight gives 1,
        // and midnight itself gives 86,400. The text is written only when the whole second
        // changes.
        var seconds = (int)Math.Ceiling((TimeSpan.FromDays(1) - Player.GetCurrServerTime().TimeOfDay).TotalSeconds);
        if (seconds == timeRemaining) return;
        timeRemaining = seconds;
        timeText.Text = Format.Clock(seconds);
    }

    protected override void OnOpen()
    {
        energyProgressIcoBut.Clicked = GetDailyRewardOnClick;
        ServerMessages.Instance.Listen<DailyTaskReceived>(this, (received, _) => GetAwardReturn($"{received.Task}"));
        // The handler does not look at which request was refused, so it forgets all pending
        // claims. An id left behind would block further claims of that task, which is also why a
        // lost or restored connection clears the set.
        Bus.On(this, Msg.RequestRefused, _ => sentClaims.Clear());
        Bus.On(this, Msg.ConnectionLost, _ => sentClaims.Clear());
        Bus.On(this, Msg.Reconnect, _ => sentClaims.Clear());
        Update();
    }

    void Claim(DailyTask task)
    {
        // Add returns false for an id that is already pending, so a second tap sends nothing.
        if (sentClaims.Add(task.Id)) Player.SendCounted(SocketMessage.Net_GetEveryDataTask, task.Id);
    }

    void GetAwardReturn(string id)
    {
        // A message for a task that is not pending here flies no prize.
        if (sentClaims.Remove(id)) TaskPrize.Fly(DailyTasks.All.First(task => task.Id == id).Prizes);
    }

    void GetDailyRewardOnClick()
    {
        // The button stays usable until the chest has been opened, so an early tap can tell how
        // many points are needed.
        if (!DailyTasks.CanOpenChest)
        {
            Bus.Fire(Msg.Tips, Format.Text("dailyChestHint", DailyTasks.livenessMaximumValue));
            return;
        }
        // Read before sending, because the chest depends on the player state, which may differ by
        // the time the request is accepted.
        var chest = DailyTasks.Chest;
        taskManagement.Send(Player.Counted(SocketMessage.Net_GetDailyTaskReward), onAccepted: () => EffectEnter(chest));
    }

    void EffectEnter(DailyChest chest)
    {
        Cues.Play("xinshoulibaoOpen");
        OneShotEffects.Play("EFF_shengxing", timeIco.Transform, seconds: 1);
        // A chest with double earnings has 0 diamonds, so nothing flies for it.
        if (chest.Diamonds > 0) TaskPrize.Fly([new TaskPrize(RewardType.Diamond, chest.Diamonds)]);
    }

    void ShowPoints(int points, int maxPoints)
    {
        // A refresh with unchanged points leaves a running animation alone.
        if (points == curPoint) return;
        var fill = TaskViews.Fraction(points, maxPoints);
        filling?.Stop();
        if (curPoint == null) ShowFill(fill);
        else filling = Tweens.Number(this, progressIco.FillAmount, fill, FillSeconds, ShowFill).Unscaled();
        curPoint = points;
        energyProgressText.Text = $"( {Format.Colored($"{points}", PointsColor)}/{maxPoints} )";
    }

    void ShowFill(float fill)
    {
        progressIco.FillAmount = fill;
        noFinishEff.Show(fill);
    }

    void DailyRewardInit(DailyChest chest)
    {
        timeIco.ShowSprite(chest.Icon);
        // Whole minutes only: 1,800 seconds show as 30, and 90 show as 1.
        timeValText.Text = chest.BuffSeconds > 0
            ? $"{chest.BuffSeconds / TimeSpan.SecondsPerMinute}{Format.Text("minTex")}"
            : $"{chest.Diamonds}";
    }

    void DailyRewardReturn(bool isOpened)
    {
        timeIco.Object.SetGray(isOpened);
        energyProgressIcoBut.Interactable = !isOpened;
        alreadyReceivedText.SetActive(isOpened);
        // CanOpenChest is false once the reward has been received, so this mark and the received
        // mark do not appear together.
        fullBarMarker.SetActive(DailyTasks.CanOpenChest);
    }
}
