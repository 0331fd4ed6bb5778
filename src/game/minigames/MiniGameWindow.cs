using Quarnel.Rules;

namespace Quarnel;

/// <summary>Base class of the three games.</summary>
public abstract class MiniGameWindow : Window
{
    protected MiniGameLevel Game { get; set; }

    /// <summary>Giving up must wait for the answer, or a skip that was paid for would be settled as lost.</summary>
    protected static bool IsPurchasePending => Requests.IsPending(SocketMessage.Net_RepairPipesHint);

    /// <summary>Replaces the game with its result window. Further calls do nothing.</summary>
    protected void ShowResult(bool isWon)
    {
        if (!IsOpen) return;
        Close();
        FinishRepairPipesGame.Open(Game, isWon);
    }
}
