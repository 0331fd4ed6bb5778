using Quarnel.Rules;

namespace Quarnel;

/// <summary>Base class of the three games.</summary>
public abstract class MiniGameWindow : Window
{
    protected MiniGameLevel Game { get; set; }

    protected bool IsWon { get; set; }

    /// <summary>Giving up must wait for the answer, or a skip that was paid for would be settled as lost.</summary>
    protected static bool IsPurchasePending => Requests.IsPending(SocketMessage.Net_RepairPipesHint);

    /// <summary>If the program ends before the player has confirmed a win, settles it.</summary>
    protected override void OnOpen() => On(Msg.Quit, _ =>
    {
        if (IsWon) SettleWin();

        // The reply to a skip, which wins the game, can still be on its way.
        On(Msg.SmallGameRepairPipesGameHint, args =>
        {
            if (args is [_, MiniGameHint.Skip]) SettleWin();
        });
    });

    protected void SettleWin() => Send(Game.SettleRequest(isWon: true));

    /// <summary>Replaces the game with its result window. Further calls do nothing.</summary>
    protected void ShowResult(bool isWon)
    {
        if (!IsOpen) return;
        Close();
        FinishRepairPipesGame.Open(Game, isWon);
    }
}
