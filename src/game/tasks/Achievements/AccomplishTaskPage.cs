using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The tab of the map's current achievement group.</summary>
public sealed class AccomplishTaskPage : TaskPane
{
    /// <summary>How far the rows slide when the next group comes.</summary>
    const float offVal = 960;
    const float SlideSeconds = 0.3f;

    public Button getButton = null!;
    public Label alreadyReceivedText = null!, groupProgress = null!;
    public TaskPrizeSlots awardRt = null!;
    public AchievementProgress progress = null!;
    public ScrollView curScrollRect = null!;

    /// <summary>Holds the rows of the finished group while they slide out.</summary>
    public RectTransform outgoingRows = null!;

    PointCrystal? noFinishEff;
    bool isRefresh, isOnClickLeave;

    public override TaskTab Tab => TaskTab.Achievements;

    public override bool HasReward => IsCanGetAchievementAward();

    static AchieveGroupData Group => Map.CurAchieveGroup;

    public static bool IsCanGetAchievementAward() =>
        Group.CanClaim || !Group.IsFinished && Group.AchieveDatas.Any(achievement => achievement.State == ClaimState.Claimable);

    public override void Refresh()
    {
        var group = Group;
        awardRt.Show(group.Prizes);
        progress.OverallProgressUpdate(group.FinishedNum, group.TotalNum);
        GroupTaskFinis(group);
        ShowRows(group.AchieveDatas.OrderBy(achievement => achievement.State),
            (row, achievement) => row.Init(achievement, onClaim: () => Claim(achievement)));
    }

    public IReadOnlyList<RewardData> AchieveGroupDataRewardDatas() => Group.RewardDatas;

    /// <summary>Flies the group's reward. After a group claim, the HUD does this by itself. The game does not use it.</summary>
    public void EffectEnter() => TaskPrize.Fly(Group.Prizes);

    /// <summary>Adds an empty, hidden crystal to the tab. The game does not use it.</summary>
    public void EffectInit()
    {
        noFinishEff = Templates.Create<PointCrystal>(PointCrystal.Template, progress.Transform);
        noFinishEff?.Show(0);
        SetEffectState(false);
    }

    public void SetEffectState(bool isActive) => noFinishEff?.Object.SetActive(isActive);

    /// <summary>The first call arms leaving, and the second destroys the tab. The game does not use it.</summary>
    public void MoveEnter()
    {
        if (isOnClickLeave) Object.Destroy();
        isOnClickLeave = true;
    }

    public void EscOnClick()
    {
        if (isOnClickLeave) Cues.PlayMenu(isOpen: false);
    }

    protected override void OnOpen()
    {
        getButton.Clicked = GroupOnClick;
        Bus.On(this, Msg.FinishSubAchieveReward, _ => progress.PlayStageUp());
        Bus.On(this, Msg.FinishAchieveGroup, _ => GroupTaskRefresh());
    }

    void GroupOnClick() => taskManagement.Send([SocketMessage.Net_AchieveGroupReward, $"{Group.GroupId}"]);

    void Claim(AchieveData achievement) => taskManagement.Send(
        [SocketMessage.Net_SubAchieveReward, achievement.Id], onAccepted: () => TaskPrize.Fly([achievement.Prize]));

    void GroupTaskFinis(AchieveGroupData group)
    {
        var isComplete = group.IsFinished || group.CanClaim;
        getButton.Interactable = group.CanClaim;
        groupProgress.Object.SetActive(!isComplete);
        groupProgress.Text = $"({group.FinishedNum}/{group.TotalNum})";
        alreadyReceivedText.Object.SetActive(isComplete);
        alreadyReceivedText.Text = Format.Text(group.IsFinished ? "alreadyReceivedText" : "receive");
    }

    /// <summary>Slides the rows of the finished group out to the left, and those of the next group in from the right.</summary>
    void GroupTaskRefresh()
    {
        if (isRefresh) return;
        SetSliding(true);
        foreach (var row in contentTf.Children.ToArray()) row.SetParent(outgoingRows, keepWorld: false);
        outgoingRows.AnchoredPosition = contentTf.AnchoredPosition;
        contentTf.AnchoredPosition = new Vector2(offVal, 0);
        Refresh();
        Tweens.Sequence(taskManagement)
            .Append(outgoingRows.MoveAnchored(outgoingRows.AnchoredPosition with { X = -offVal }, SlideSeconds))
            .Join(contentTf.MoveAnchored(Vector2.Zero, SlideSeconds))
            .Unscaled().OnComplete(() => SetSliding(false));
    }

    void SetSliding(bool isSliding)
    {
        isRefresh = isSliding;
        curScrollRect.Enabled = !isSliding;
        foreach (var row in outgoingRows.Children.ToArray()) row.Object.Destroy();
    }
}
