/*
 * Shows one past round per page, with the player's stakes and the winning cells marked on a board.
 * Open hands over the rounds, and the two buttons change pageIndex through TurnTo, which calls
 * Refresh to redraw the page from records. Index 0 is the newest round, so a higher index is an
 * older one.
 */
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Leafs through the past rounds, with the player's stakes and winnings in each.</summary>
public sealed class RouletteRecordPage : RouletteWindow
{
    public RouletteBoard _recordBetsFrame = null!;
    public RouletteNumber _winNum = null!;
    public Label _periodText = null!, _accountText = null!, _profitText = null!, _pageText = null!;
    public Button LastRecordButton = null!, NextRecordButton = null!;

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
        // With 3 rounds, index 0 offers only the older round and index 2 only the newer one.
        // TurnTo checks no range and relies on this.
        LastRecordButton.Object.SetActive(pageIndex < records.Rounds.Count - 1);
        NextRecordButton.Object.SetActive(pageIndex > 0);
        // Without a round at this index, the labels and the board keep their contents.
        if (records.Rounds.ElementAtOrDefault(pageIndex) is not { } round) return;

        _pageText.Text = $"{pageIndex + 1}/{records.Rounds.Count}";
        _periodText.Text = Format.Text("rouletteRound").Replace("|", $"{round.Period}");
        _winNum.Show(round.WinNum);

        var winning = RouletteCells.WinningOn(round.WinNum);
        // A round without own stakes gives an empty list, so both sums below are 0.
        var stakes = records.OwnStakes.LastOrDefault(own => own.Period == round.Period)?.BetsDic.Values.ToList() ?? [];
        _recordBetsFrame.CleanBetsFrame();
        _recordBetsFrame.ShowStakes(stakes);
        foreach (var cell in winning) _recordBetsFrame[cell]?.Highlight();
        _accountText.Text = $"{stakes.Sum(stake => stake.Amount)}";
        _profitText.Text = $"{stakes.Where(stake => winning.Contains(stake.ID)).Sum(Payout)}";
    }

    protected override void OnOpen()
    {
        base.OnOpen();
        LastRecordButton.Clicked = () => TurnTo(pageIndex + 1);
        NextRecordButton.Clicked = () => TurnTo(pageIndex - 1);
    }

    /// <summary>
    /// A stake of 10 with a multiple of 2 pays 20.
    /// </summary>
    static long Payout(Bets stake) => stake.Amount * Tables.Row("Roulette", stake.ID).Int("multiple");

    void TurnTo(int index)
    {
        pageIndex = index;
        Refresh();
    }
}
