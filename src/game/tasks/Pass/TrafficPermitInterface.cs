using Quarnel.Engine;
using Quarnel.Rules;
using Tutorial;

namespace Quarnel;

/// <summary>The level pass window: the player's level, and the rewards of the current map's levels.</summary>
public sealed class TrafficPermitInterface : Window
{
    /// <summary>Claiming one of these levels starts a guide when the window closes.</summary>
    static readonly int[] guideLevels = [6, 10, 12];

    public Label levelTex = null!, experienceTex = null!, nextLevelText = null!;
    public Image roleIco = null!, progressBarIcoRt = null!;
    public ScrollView scrollViewRt = null!;

    /// <summary>The map's last level, which stays in view under the list.</summary>
    public TrafficPermitItem lastItem = null!;
    public SceneObject lastItemGroup = null!;
    public AwardAttributePage awardAttributePage = null!;
    public TrafficSuccessReceivePage trafficSuccessReceivePage = null!;

    List<PassLevel> levelListData = [];
    List<TrafficPermitItem> rows = [];
    int gotoId = -1;
    int? lastClamLevel;
    bool isRoll;

    /// <summary>Opens the pass window over whatever is open.</summary>
    /// <param name="gotoId">The code of a function whose level the list scrolls to, or -1.</param>
    public static void Open(int gotoId)
    {
        if (Windows.Open<TrafficPermitInterface>(window => window.gotoId = gotoId) != null) AdvanceGuide();
    }

    public override void Refresh()
    {
        ShowHeader();
        rows = scrollViewRt.Content.ShowRows(levelListData.SkipLast(1),
            (TrafficPermitItem row, PassLevel level) => row.Init(this, level, hasTrack: level != levelListData[0]));
        scrollViewRt.Object.SetActive(levelListData.Count > 0);
        lastItemGroup.SetActive(levelListData.Count > 0);
        if (levelListData is [.., var last]) lastItem.Init(this, last, hasTrack: false);
    }

    /// <summary>Scrolls a level to the top of the list. Without force, only the first call scrolls.</summary>
    public void MoveGetPos(int levelVal, bool force)
    {
        if (isRoll && !force || rows.Count == 0) return;
        isRoll = true;
        var row = rows[Math.Clamp(levelVal - levelListData[0].Level, 0, rows.Count - 1)];
        scrollViewRt.ScrollTo(row.Rect, Align.Top);
    }

    /// <summary>Opens the claim page of a claimable level, or else describes the tapped reward.</summary>
    public void AwardOnClick(PassLevel level, string description, string icon)
    {
        if (level.State != ClaimState.Claimable)
        {
            awardAttributePage.SetActiveAndDescribeText(description, icon);
            return;
        }
        trafficSuccessReceivePage.SetIco(level, onClaim: () =>
            Send([SocketMessage.Net_GetPassportAward, $"{level.Level}"], onAccepted: () => RefreshGetSucceedReturn(level)));
        AdvanceGuide();
    }

    protected override void OnOpen()
    {
        this.CoverHud();
        levelListData = PassLevel.OfMap(Player.m_mapId);
        scrollViewRt.Vertical = !TutorialManager.IsTutorial;
        RefreshOn(Msg.GetPassportAwardState, Msg.Reconnect);
        On(Msg.Reconnect, _ =>
        {
            // The server has granted the claim, but its reply was lost.
            if (trafficSuccessReceivePage.Level is { State: not ClaimState.Claimable } level) RefreshGetSucceedReturn(level);
        });
    }

    /// <summary>Scrolls to the level that the player has come for, or else to the first one to claim.</summary>
    protected override void OnShown()
    {
        var wanted = levelListData.Find(level => level.Unlocks(gotoId));
        if (wanted != null) (rows.Find(row => row.Level == wanted) ?? lastItem).Pulse();
        var target = wanted ?? levelListData.Find(level => level.State == ClaimState.Claimable);
        MoveGetPos(target?.Level ?? Player.PassportLevel, force: false);
    }

    protected override void OnDismiss()
    {
        Close();
        if (TutorialManager.IsTutorial) AdvanceGuide();
        else if (lastClamLevel is { } level) Bus.Fire(Msg.TutorialWeak, $"{level}");
        Hud.SetTrafficPermitAwardItemMove(isProductionEsc: false);
    }

    [HudAction("experienceLevelIcoBtn")]
    static void OpenFromHud() => Open(gotoId: -1);

    static void AdvanceGuide() => TutorialManager.Notify(Msg.WeakTutorialNext);

    static void StatisticsGetState(PassLevel claimed) =>
        AdManager.Instance.TrackEvent($"LVftue_{claimed.Level:00}_LV{claimed.Level}reward", "");

    void ShowHeader()
    {
        var (level, experience) = (Player.PassportLevel, Player.PassportExp);
        var maxExperience = PassLevel.MaxExperience(level);
        roleIco.Sprite = Heads.SpriteOf(Player.PlayrHeadId);
        levelTex.Text = $"LV{level}";
        experienceTex.Text = $"{Math.Min(experience, maxExperience)}/{maxExperience}";
        progressBarIcoRt.FillAmount = PassLevel.Progress(level, experience);
        // The figures count from the start of the pass, while the bar shows only the current level.
        nextLevelText.Text = level < Tables.Rows("Level").LastOrDefault().Int("level")
            ? Format.Text("passNextLevel", Format.Number(maxExperience - experience), level + 1)
            : Format.Text("passTopLevel");
    }

    void RefreshGetSucceedReturn(PassLevel level)
    {
        Cues.PlayMenu(isOpen: true);
        SetSendClosedState(level);
        trafficSuccessReceivePage.SucceedReturn(level);
        if (level.Unlocks(PassFunction.NextMap)) Hud.uiMainInterface.UnlockMapHintUpdate();
        StatisticsGetState(level);
        AdvanceGuide();
    }

    void SetSendClosedState(PassLevel claimed)
    {
        if (guideLevels.Contains(claimed.Level)) lastClamLevel = claimed.Level;
    }
}
