using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Leafs through the past rounds, with the player's stakes and winnings in each.</summary>
public sealed class RouletteRecordPage : RouletteWindow
{
    public RouletteBoard board = null!;
    public RouletteNumber number = null!;
    public Label roundText = null!, stakeText = null!, wonText = null!, pageText = null!;
    public Button olderButton = null!, newerButton = null!;

    RouletteRounds records = null!;
    int pageIndex;

    public static void Open(RouletteController table, RouletteRounds records) =>
        Windows.Open<RouletteRecordPage>(page => page.records = records, "RecordUI", table.Transform);

    /// <param name="newestFirst">The rounds whose result the player has seen.</param>
    public void Show(RouletteRounds newestFirst)
    {
        records = newestFirst;
        TurnTo(0);
    }

    public override void Refresh()
    {
        olderButton.Object.SetActive(pageIndex < records.Rounds.Count - 1);
        newerButton.Object.SetActive(pageIndex > 0);
        if (records.Rounds.ElementAtOrDefault(pageIndex) is not { } round) return;

        pageText.Text = $"{pageIndex + 1}/{records.Rounds.Count}";
        roundText.Text = Format.Text("rouletteRound").Replace("|", $"{round.Round}");
        number.Show(round.Number);

        var winning = RouletteCells.WinningOn(round.Number);
        var stakes = records.OwnStakes.LastOrDefault(own => own.Round == round.Round)?.Stakes.Values.ToList() ?? [];
        board.Clear();
        board.ShowStakes(stakes);
        foreach (var cell in winning) board[cell]?.Highlight();
        stakeText.Text = $"{stakes.Sum(stake => stake.Gold)}";
        wonText.Text = $"{stakes.Where(stake => winning.Contains(stake.Cell)).Sum(Payout)}";
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        olderButton.Clicked = () => TurnTo(pageIndex + 1);
        newerButton.Clicked = () => TurnTo(pageIndex - 1);
    }

    static long Payout(StakeRecord stake) => stake.Gold * GlobalDataManater.Tables.Row("Roulette", stake.Cell).Int("multiple");

    void TurnTo(int index)
    {
        pageIndex = index;
        Refresh();
    }
}
