/*
 * Presents the current activity with its description, its awards totalled by kind and a countdown.
 * OnOpen fills the fixed parts once and starts an endless tween that calls Refresh every second.
 * Refresh reads the schedule anew each time, so the countdown and the travel button follow a stage
 * change while the window stays open.
 */
using Quarnel.Engine;
using Quarnel.Rules;
using static Quarnel.ServiceUpManage;

namespace Quarnel;

/// <summary>Announces the activity, and leads to its map while it is open.</summary>
public sealed class UILimitActivityEntrance : Window
{
    const float RefreshSeconds = 1;

    public Label activityIntroduce = null!, countdownText = null!;
    public RectTransform countdown = null!, content = null!;
    public Button goToActivitySceneBtn = null!;

    static ActivitySchedule Schedule => instance!.ActivitySchedule;

    public override void Refresh()
    {
        var left = Schedule.TimeLeft;
        var text = Schedule.Stage == ActivityStage.YURE ? "activityStartsIn" : "activityEndsIn";
        // In the last minute, say with 40 seconds left, Minutes is 0 and the text gets 1 instead.
        countdownText.Text = Format.Text(text, left.Days, left.Hours, Math.Max(1, left.Minutes));
        countdown.Object.SetActive(Schedule.Stage is ActivityStage.YURE or ActivityStage.NOSCENE);
        // NOSCENE means that the activity is open but the player stands on another map.
        goToActivitySceneBtn.Interactable = Schedule.Stage == ActivityStage.NOSCENE;
    }

    protected override void OnOpen()
    {
        if (Schedule.Current is not { } activity)
        {
            Log.Error("Error! curActivity is null");
            return;
        }
        activityIntroduce.Text = Tables.Row(Activity.Table, activity.Id).Localized("desc_");
        content.ShowRows(TrackPoint.IntegrationTaskAwardList(TrackPoint.GetExcelTaskList(activity)),
            (RewardSlot slot, Award award) => slot.Show(award.Picture, award.Count), "UILimitActivityEntranceAwardGrid");
        goToActivitySceneBtn.Clicked = () =>
        {
            Close();
            UpdateMapManager.ChangeScene($"{activity.Map}");
        };
        Tweens.Sequence(this).Wait(RefreshSeconds).Call(Refresh).Loops(Tween.Forever);
    }
}
