using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>A board of bet cells. It only shows amounts until <see cref="AcceptBets"/> is called.</summary>
public sealed class RouletteBoard : Component, IButtonObserver
{
    bool acceptsBets;

    Dictionary<int, BetCell> Cells =>
        field ??= Object.GetAllBelow<BetCell>(includeInactive: true).ToDictionary(cell => cell.Cell);

    /// <summary>Null for an id that is not on the board.</summary>
    public BetCell? this[int cell] => Cells.GetValueOrDefault(cell);

    public void AcceptBets(Action<BetCell> onTap)
    {
        acceptsBets = true;
        foreach (var cell in Cells.Values) cell.Get<Button>()!.Clicked = () => onTap(cell);
    }

    public void CleanBetsFrame()
    {
        foreach (var cell in Cells.Values) cell.Clear();
    }

    public void ShowTotals(IReadOnlyDictionary<int, long> totals)
    {
        foreach (var (cell, total) in totals) this[cell]?.ShowTotal(total);
    }

    public void ShowStakes(IEnumerable<Bets> stakes)
    {
        foreach (var stake in stakes) this[stake.ID]?.ShowStake(stake.Amount);
    }

    void IButtonObserver.OnButtonClick(Button button)
    {
        if (acceptsBets) Cues.PlayAlways("roulettebet_sound");
    }
}
