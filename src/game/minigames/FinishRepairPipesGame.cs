/*
 * Shows what a finished mini-game pays and claims it. Open picks one of two templates, whose Type
 * decides IsWon, and Init fills in the amounts and texts for that outcome. Click sends the settle
 * request with the same outcome, and the window stays up until a message with the finish code
 * arrives.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

public enum FinishMiniGameType
{
    /// <summary>The player won.</summary>
    doityourself,

    /// <summary>The player asked for help, gave up or lost.</summary>
    Pleaseforeignaid,
}

/// <summary>The result of any mini-game. Confirming asks the server for the reward, and its reply closes the window.</summary>
public sealed class FinishRepairPipesGame : SlidingWindow
{
    public Label Tital = null!, Description = null!, Reward = null!, diamondsText = null!;
    public SceneObject diamonds = null!;
    public Image picture = null!;
    public Button confirmButton = null!;

    MiniGameLevel game = new(MiniGameLevel.Pipes, 1);

    /// <summary>Set by the template.</summary>
    public FinishMiniGameType Type { get; set; }

    bool IsWon => Type == FinishMiniGameType.doityourself;

    public static void Open(MiniGameLevel game, bool isWon) => Windows.Open<FinishRepairPipesGame>(
        window => window.Init(game.Game, game.Level), isWon ? "CompleteTheMiniGame" : "PleaseForeignAidWindow");

    public void Init(int type, int level)
    {
        game = new(type, level);
        Reward.Text = Format.Signed(IsWon ? game.WinCash : game.HelpCash);
        diamonds.SetActive(IsWon && game.WinDiamonds > 0);
        diamondsText.Text = Format.Signed(game.WinDiamonds);
        // A game without art keeps the template's picture and texts, but its amounts are already
        // set above.
        if (MiniGameArt.Of(type) is not { } art) return;
        picture.ShowSprite(IsWon ? art.Won : art.Helped);
        Tital.Text = game.Text("Title");
        // For the pipes, a win reads "game01ContentText03" and a loss "game01ContentText02".
        Description.Text = game.Text(IsWon ? art.WonText : "ContentText02");
    }

    public void Click() => Send(game.SettleRequest(IsWon));

    protected override void OnOpen()
    {
        base.OnOpen();
        confirmButton.Clicked = Click;
        // If the program ends before the player confirms, the reward is still requested.
        On(Msg.Quit, _ => Click());
        On(Msg.UpdateMapValue, args =>
        {
            if (args is [SocketMessage.Net_RepairPipesFinish, ..]) Close();
        });
    }
}
