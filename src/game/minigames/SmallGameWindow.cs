/*
 * Presents the server's offer of a mini-game and acts on the player's choice. ShowOffer opens the
 * window, or reuses the open one, and passes the offer to Init, which stores it in the game field
 * and fills in the texts. Both buttons go through CloseThen, so the next window opens only after
 * this one has slid out. Declining leads to the result window as a game not won; accepting leads
 * to StartGame.
 */
using Quarnel.Engine;
using Tutorial;

namespace Quarnel;

/// <summary>Offers a mini-game: play it for the doubled reward, or call for help and take the small one.</summary>
public sealed class SmallGameWindow : SlidingWindow
{
    const string Template = "smallgamewindow", SeenSetting = "SmallGame";

    public Button ForeignAidButton = null!, DoItYourselfButton = null!;
    public Label Tital = null!, Description = null!, RewardText = null!, HelpRewardText = null!;
    public Label waiyuanButton = null!, zijilaiButton = null!;
    public Image picture = null!;

    /// <summary>
    /// A placeholder that Init replaces with the real offer.
    /// </summary>
    MiniGameLevel game = new(MiniGameLevel.Pipes, 1);

    public int GameType => game.Game;

    public int Level => game.Level;

    /// <summary>
    /// Can run again while the window is open, so everything taken from the offer has to be set
    /// here and not in OnOpen.
    /// </summary>
    public void Init(int type, int level)
    {
        game = new(type, level);
        RewardText.Text = Format.Signed(game.BaseCash);
        HelpRewardText.Text = Format.Signed(game.HelpCash);
        // Without art for the type, the rewards are still updated but the picture and the other
        // texts stay as they were.
        if (MiniGameArt.Of(type) is not { } art) return;
        picture.ShowSprite(art.Offer);
        Tital.Text = game.Text("Title");
        Description.Text = game.Text("ContentText01");
        waiyuanButton.Text = game.Text("ButtonText01");
        zijilaiButton.Text = game.Text("ButtonText02");
    }

    public void ForeignAid() => CloseThen(() => FinishRepairPipesGame.Open(game, isWon: false));

    public void DoItYourself() => CloseThen(StartGame);

    protected override void OnOpen()
    {
        base.OnOpen();
        ForeignAidButton.Clicked = ForeignAid;
        DoItYourselfButton.Clicked = DoItYourself;
        // Waits for the slide-in to end, so that the finger points at the button in its final
        // place. The setting limits this to the first time.
        if (DeviceSettings.MarkFirstTime(SeenSetting))
            After(SlideInSeconds, () => TutorialManager.Instance.ShowFinger(DoItYourselfButton.Rect));
    }

    /// <summary>The server remembers only its latest offer, so a second one replaces the first in the open window.</summary>
    [HudRoute(Msg.SmallGame)]
    static void ShowOffer(ServiceUpManage hud, int type, int level) =>
        (Windows.Find<SmallGameWindow>() ?? Windows.Open<SmallGameWindow>(template: Template))?.Init(type, level);

    /// <summary>
    /// Each game has its own window and set-up call. A type without a case opens nothing.
    /// </summary>
    void StartGame()
    {
        switch (GameType)
        {
            case MiniGameLevel.Pipes:
                Windows.Open<RepairPipesGameWindow>(window => window.Init(Level), "repairpipesgame");
                break;
            case MiniGameLevel.Spy:
                Windows.Open<SeizeSpyGame>(window => window.GetSeizeSpyGameData(GameType, Level));
                break;
            case MiniGameLevel.DreamHouse:
                Windows.Open<DreamHouseWindow>(window => window.Init(GameType, Level));
                break;
        }
    }
}
