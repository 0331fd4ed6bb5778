/*
 * Runs the spy game as a loop of rounds. Data_Init draws a wanted spy and a line-up, and
 * IsSeizeSpyUI compares the centered suspect with the wanted one and slides in a verdict. After a
 * wrong choice the player starts a new round through AgainUI while retries remain, or gives up
 * through CloseUI. After a right one ConfirmSeizeUI settles the win, and the window closes itself
 * when the server reports the finished game.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The spy game: find the face on the poster in a line-up of six. A win is settled from this window.</summary>
public sealed class SeizeSpyGame : MiniGameWindow
{
    const int Retries = 3;
    const float ArrowSeconds = 4, VerdictSlideSeconds = 0.2f, VerdictSlideDistance = 1920, DoubleTapSeconds = 0.35f;
    const string CaptionColor = "7A6250", CountColor = "FF7E00";

    public SpyLineup lineup = null!;
    public Image portrait = null!;

    /// <summary>The poster and the seize button.</summary>
    public SceneObject search = null!;

    public SceneObject arrows = null!, closeBtn = null!;
    public RectTransform seizeWin = null!, seizeLose = null!;
    public Button isSeizeBtn = null!, lose_AgainBtn = null!, lose_ExitBtn = null!, win_ConfirmBtn = null!;
    public Label lose_ResidueCount = null!, win_TitleText = null!, win_RewardText = null!;

    /// <summary>
    /// Retries left, not counting the first try: three retries allow four rounds, and at 0 the
    /// again button is disabled.
    /// </summary>
    int currentResidueCount = Retries;

    public Spy Wanted { get; private set; }

    static UiMainInterface? HudView => ServiceUpManage.instance?.uiMainInterface;

    /// <summary>
    /// OnOpen reads the reward from Game, so this has to come first.
    /// </summary>
    public void GetSeizeSpyGameData(int gameId, int gameLevel) => Game = new(gameId, gameLevel);

    public override void Refresh()
    {
        lose_AgainBtn.Interactable = currentResidueCount > 0;
        lose_ResidueCount.Text = Format.Colored($"{Format.Text("NoCaptureSpyContent")}: ", CaptionColor)
            + Format.Colored($"{currentResidueCount}", CountColor);
    }

    public void IsSeizeSpyUI()
    {
        search.SetActive(false);
        arrows.SetActive(false);
        // Locked before the comparison, so that no swipe can move the row behind the verdict.
        // Showing the next line-up unlocks it.
        lineup.IsLocked = true;
        IsWon = lineup.Centered == Wanted;
        // A win can only be confirmed, so the close button disappears; CloseUI also ignores a win.
        closeBtn.SetActive(!IsWon);
        if (IsWon) SlideIn(seizeWin).OnComplete(Arrest);
        else SlideIn(seizeLose).OnComplete(() => Cues.PlayClip("game02_jingbao"));
    }

    public void AgainUI()
    {
        currentResidueCount--;
        seizeLose.Object.SetActive(false);
        Data_Init();
        IgnoreSecondTap(search);
        Refresh();
    }

    /// <summary>Gives up.</summary>
    public void CloseUI()
    {
        if (IsWon) return;
        Cues.PlayClip("game02_shibai");
        ShowResult(isWon: false);
    }

    public void ConfirmSeizeUI() => SettleWin();

    protected override void OnOpen()
    {
        base.OnOpen();
        HudView?.SetLowerUiState(false);
        Closing += () => HudView?.SetLowerUiState(true);
        isSeizeBtn.Clicked = IsSeizeSpyUI;
        lose_AgainBtn.Clicked = AgainUI;
        lose_ExitBtn.Clicked = CloseUI;
        win_ConfirmBtn.Clicked = ConfirmSeizeUI;
        win_RewardText.Text = Format.Number(Game.BaseCash);
        Data_Init();
        // Counted once from the opening. Later rounds do not bring the arrows back, since
        // Data_Init shows only the search panel.
        After(ArrowSeconds, () => arrows.SetActive(false));
        On(Msg.UpdateMapValue, args =>
        {
            // Other changes of map values arrive by the same message and must not close the
            // window.
            if (args is not [SocketMessage.Net_RepairPipesFinish, ..]) return;
            Cues.PlayClip("game02_chenggong");
            Close();
        });
    }

    protected override void OnDismiss() => CloseUI();

    /// <summary>The buttons of the search and of the verdicts share one place, so a double tap would press two of them.</summary>
    void IgnoreSecondTap(SceneObject panel)
    {
        var group = panel.GetOrAdd<CanvasGroup>();
        group.IsLocked = true;
        // The lock of 0.35 seconds outlasts the slide of a verdict, which takes 0.2.
        After(DoubleTapSeconds, () => group.IsLocked = false);
    }

    Tween SlideIn(RectTransform verdict)
    {
        IgnoreSecondTap(verdict.Object);
        verdict.Object.SetActive(true);
        verdict.AnchoredPosition = new(0, -VerdictSlideDistance);
        return verdict.MoveAnchored(default, VerdictSlideSeconds).Ease(Eases.InQuad);
    }

    void Data_Init()
    {
        // Next(10) gives 0 to 9, and adding 1 gives the indexes 1 to 10 that Spy expects. A retry
        // draws again, so the poster may change.
        Wanted = new Spy(World.Random.Next(Spy.Count) + 1);
        portrait.ShowSprite(Wanted.graffitiName);
        win_TitleText.Text = Wanted.spyName;
        lineup.Show(Wanted);
        search.SetActive(true);
    }

    void Arrest()
    {
        lineup.HandcuffCentered();
        Cues.PlayClip("game02_shoukao");
    }
}
