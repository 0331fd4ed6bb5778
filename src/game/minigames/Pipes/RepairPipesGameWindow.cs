/*
 * Runs one pipes level from the opening animation to the result. Init sets the level and builds
 * the board, and each turn of a pipe then clears the markers and checks the flow again. The hint
 * and skip buttons only send requests; their effect comes when the server's answer reaches
 * OnPurchased. A solved board and a granted skip both end in Celebrate, which sets IsWon, and that
 * flag keeps later turns, answers and quits from ending the game twice.
 */
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The pipes game: turn the pipes until the water reaches the bath. Hints cost cash, a skip diamonds.</summary>
public sealed class RepairPipesGameWindow : MiniGameWindow
{
    const float OpeningScale = 0.2f, OpeningSeconds = 0.5f, CelebrationSeconds = 1;

    public RectTransform panel = null!, LevelParent = null!;
    public PipeMarkers markers = null!;
    public PipesToast NotEnoughDollar = null!;
    public Tip successMark = null!;
    public Button TipButton = null!, SkipButton = null!;
    public Label Tishi = null!, RewardText = null!, ConsumeText = null!, SkipCostText = null!;

    /// <summary>
    /// Set by the first turn or granted hint, so that the guide does not appear if the player acts
    /// before the opening animation ends.
    /// </summary>
    bool hasPlayed;

    /// <summary>Null if the level does not exist.</summary>
    public ItemManagement? Board { get; private set; }

    public int Level => Game.Level;

    /// <summary>The hints used in this level, as reported by the server.</summary>
    public int HintNum { get; private set; }

    public void Init(int level)
    {
        Game = new(MiniGameLevel.Pipes, level);
        RewardText.Text = Format.Signed(Game.WinCash);
        ConsumeText.Text = Format.Number(MiniGameLevel.HintPrice);
        SkipCostText.Text = Format.Number(MiniGameLevel.SkipPrice);
        RandomLevel();
    }

    public override void Refresh()
    {
        Tishi.Text = Format.Text("ConsumeDiamonds", HintNum, Economy.MaxHints);
        TipButton.Interactable = !IsWon && HintNum < Economy.MaxHints;
        SkipButton.Interactable = !IsWon;
    }

    /// <summary>
    /// The cash check only chooses between the notice and the request. Nothing is deducted or
    /// revealed here.
    /// </summary>
    public void TipBnt()
    {
        if (Board == null) LogUtil_qbt.LogError("关卡未生成");
        else if (Map.CashNum < MiniGameLevel.HintPrice) ShowNotEnoughDollar("InsufficientBillsTips");
        else Send(Game.HintRequest);
    }

    public void Skip()
    {
        LogUtil_qbt.LogInfo($"跳过需要消耗的钻石Cost:{MiniGameLevel.SkipPrice}");
        if (Player.m_diamondNum < MiniGameLevel.SkipPrice) ShowNotEnoughDollar("InsufficientDiamondTips");
        else Send(Game.SkipRequest);
    }

    /// <summary>
    /// Does nothing after a win, because Celebrate has already scheduled the result, or while a
    /// purchase awaits its answer.
    /// </summary>
    public void Quit()
    {
        if (!IsWon && !IsPurchasePending) ShowResult(isWon: false);
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        this.LiftCounters();
        TipButton.Clicked = TipBnt;
        SkipButton.Clicked = Skip;
        On(Msg.SmallGameRepairPipesGameHint, args => OnPurchased(hintsUsed: (int)args[1]));
        panel.LocalScale = new Vector3(OpeningScale);
        panel.ScaleTo(1, OpeningSeconds).Ease(Eases.OutExpo).OnComplete(NoviceGuide);
    }

    protected override void OnDismiss() => Quit();

    void RandomLevel()
    {
        // For an unknown level Board stays null, which the methods that use it have to allow for.
        if (PipeSolutions.Of(Level) is not { } solution)
        {
            LogUtil_qbt.LogError($"Error+++不存在关卡{Level}");
            return;
        }
        LogUtil_qbt.LogInfo($"当前关卡:{Level}");
        Board = Templates.Create<ItemManagement>($"RepairPipesGameLevel_{Level}", LevelParent)!;
        Board.Init(solution);
        Board.Turned += OnTurned;
    }

    void NoviceGuide()
    {
        ShowFlow();
        if (!hasPlayed && Board?.tipItem is { } pipe) markers.ShowGuide(pipe);
    }

    void OnTurned()
    {
        hasPlayed = true;
        Cues.PlayClip("pipes_turn");
        markers.Hide();
        ShowFlow();
    }

    /// <summary>
    /// Runs once after the opening animation and then after each turn. The leak is updated before
    /// the win check, so a solving turn also refreshes it.
    /// </summary>
    void ShowFlow()
    {
        markers.ShowLeak(Board?.DeadEnd);
        if (Board is not { IsSolved: true } || IsWon) return;
        LogUtil_qbt.LogInfo("过关");
        successMark.ShowOrHide(true);
        Board.FinishAnimation();
        Celebrate();
    }

    /// <summary>
    /// The answer carries either the skip marker or the total of hints used. Only a higher total
    /// counts: with HintNum at 1, another 1 is ignored and a 2 shows a hint.
    /// </summary>
    void OnPurchased(int hintsUsed)
    {
        if (Board == null || IsWon) return;
        if (hintsUsed == MiniGameHint.Skip) Skip2(Board);
        else if (hintsUsed > HintNum) RefreshPromptNum(Board, hintsUsed);
    }

    /// <summary>Ends the game after a granted skip.</summary>
    void Skip2(ItemManagement board)
    {
        board.Skip();
        markers.Hide();
        // Hide leaves the leak alone, so it is removed separately.
        markers.ShowLeak(null);
        Celebrate();
    }

    /// <summary>Shows a granted hint and its count.</summary>
    void RefreshPromptNum(ItemManagement board, int hintsUsed)
    {
        HintNum = hintsUsed;
        hasPlayed = true;
        if (board.tipItem is { } pipe) markers.GameTips(pipe, board.WinArr[pipe.Cell.Index]);
        Refresh();
    }

    void Celebrate()
    {
        // Must precede Refresh, which disables both buttons by this flag. The result follows one
        // second later, leaving time for the effect.
        IsWon = true;
        Refresh();
        OneShotEffects.Play("EFF_caidai", Transform);
        Cues.PlayAlways("game01_chenggong");
        After(CelebrationSeconds, () => ShowResult(isWon: true));
    }

    void ShowNotEnoughDollar(string textKey) => NotEnoughDollar.Show(Format.Text(textKey));
}
