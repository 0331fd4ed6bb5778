using Quarnel.Engine;

namespace Quarnel;

/// <summary>The result of a round: the winnings, or the loss if they are less than the stakes.</summary>
public sealed class RouletteSettlement : Component
{
    public SceneObject win = null!, loss = null!;
    public Label amountText = null!;

    public void Show(long stakes, long winnings)
    {
        var isWin = winnings >= stakes;
        win.SetActive(isWin);
        loss.SetActive(!isWin);
        amountText.Text = $"{(isWin ? winnings : winnings - stakes)}";
        Object.SetActive(true);
        Cues.PlayAlways("clock_dida_sound");
    }
}
