using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The one roulette table. It runs while somebody sits at it or has a stake on it. The clock numbers the rounds.
/// </summary>
sealed class RouletteGame(World world)
{
    const int Shown = 10, Remembered = 20, MostWinners = 10;

    /// <summary>Seconds before a draw: in the last one nobody can bet, in the last two nobody is shown the table.</summary>
    const int Closed = 1, Quiet = 2;

    readonly HashSet<Player> seated = [], betting = [], arriving = [];
    readonly SimulatedBets others = new(world);
    readonly List<RouletteRoundRecord> rounds = [];
    List<RouletteWinnerRecord> lastWinners = [];
    long round;

    public RouletteRanking Ranking { get; } = new(world);

    /// <summary>The last rounds, the newest last.</summary>
    public IReadOnlyList<RouletteRoundRecord> Rounds => rounds;

    public bool IsOpen => SecondsToDraw > Closed;

    int Seconds => world.Settings.RoundSeconds;

    long SecondsToDraw => Seconds - world.Now % Seconds;

    public bool IsSeated(Player player) => seated.Contains(player);

    /// <summary>Seats a player. Answers the table, or null when it is only shown after the draw.</summary>
    public RouletteTable? Sit(Player player)
    {
        Pass();
        if (seated.Add(player)) player.Roulette.Balance = 0;
        if (round == 0) Begin();
        if (SecondsToDraw > Quiet) return Show();
        arriving.Add(player);
        return null;
    }

    public void Leave(Player player)
    {
        seated.Remove(player);
        arriving.Remove(player);
    }

    /// <summary>Adds gold that the player has paid to what lies on a cell.</summary>
    public void Bet(Player player, int cell, long gold)
    {
        if (betting.Add(player)) player.Count(Counter.RouletteRounds);
        player.Roulette.Stakes[cell] = player.Roulette.Stakes.GetValueOrDefault(cell) + gold;
        player.Roulette.Balance -= gold;
        foreach (var other in seated.Where(other => other != player)) other.Send(Total(cell));
    }

    /// <summary>All that lies on a cell.</summary>
    public CellStake Total(int cell) => new(cell, Stakes().GetValueOrDefault(cell));

    /// <summary>The winners of the last round as a player sees them: who won is always among them.</summary>
    public IReadOnlyList<RouletteWinnerRecord> WinnersFor(Player player)
    {
        var own = lastWinners.Find(winner => winner.Player == player.Id);
        var isShown = own == null || own.Place <= MostWinners;
        return isShown ? [.. lastWinners.Take(MostWinners)] : [.. lastWinners.Take(MostWinners - 1), own!];
    }

    /// <summary>To be called every second: draws when a round is over, and lets the simulated players bet.</summary>
    public void Pass()
    {
        seated.RemoveWhere(player => !player.IsOnline);
        if (round == 0) return;
        if (seated.Count + betting.Count == 0) round = 0;
        else if (world.Now / Seconds != round) Draw();
        else foreach (var cell in others.Place().Select(bet => bet.Cell).Distinct())
            foreach (var player in seated) player.Send(Total(cell));
    }

    /// <summary>Starts the table, or its next round. Rounds that nobody watched had numbers too.</summary>
    void Begin()
    {
        round = world.Now / Seconds;
        var last = rounds.LastOrDefault()?.Round ?? 0;
        for (var missed = Math.Max(last + 1, round - Remembered); missed < round; missed++) Remember(missed, DrawNumber());
        others.Plan(round * Seconds);
    }

    void Draw()
    {
        var number = DrawNumber();
        var cells = RouletteCells.WinningOn(number);
        Remember(round, number);
        var payouts = betting.ToDictionary(player => player, player => PayOut(player, cells));
        lastWinners = Winners(payouts, cells);
        Begin();
        List<Player> watching = [.. seated.Except(arriving)];
        foreach (var player in watching)
        {
            var won = payouts.GetValueOrDefault(player, []);
            var own = cells.Select(cell => new StakeRecord { Cell = cell, Gold = won.GetValueOrDefault(cell) });
            player.Send(new RouletteFinish([.. own], WinnersFor(player)), Show(), player.Venue.Balances());
        }
        foreach (var player in betting.Except(watching)) player.Venue.OwesBalances = true;
        foreach (var player in arriving) player.SendAnswer(SocketMessage.Net_rouletteEnterOrLeave, Show());
        arriving.Clear();
        betting.Clear();
    }

    /// <summary>Pays a player and answers what each cell brought.</summary>
    Dictionary<int, long> PayOut(Player player, List<int> cells)
    {
        var bets = player.Roulette;
        var won = cells.Where(bets.Stakes.ContainsKey).ToDictionary(cell => cell, cell => bets.Stakes[cell] * Multiple(cell));
        var sum = won.Values.Sum();
        player.Grant(new Bundle { Gold = sum });
        player.IsChanged = true;
        bets.Balance += sum;
        bets.WonEver += sum;
        player.Day.RouletteWon += sum;
        bets.Remember(round);
        return won;
    }

    List<RouletteWinnerRecord> Winners(Dictionary<Player, Dictionary<int, long>> payouts, List<int> cells)
    {
        var simulated = others.Placed.Where(bet => cells.Contains(bet.Cell)).GroupBy(bet => bet.Player)
            .Select(bets => (Number: bets.Key, Won: bets.Sum(bet => bet.Gold * Multiple(bet.Cell)))).ToList();
        foreach (var (winner, won) in simulated) Ranking.Won(winner, won);
        return
        [
            .. payouts.Select(payout => (payout.Key.Id, Won: payout.Value.Values.Sum()))
                .Concat(simulated.Select(winner => (Id: SimulatedPlayers.Id(winner.Number), winner.Won)))
                .Where(winner => winner.Won > 0)
                .OrderByDescending(winner => winner.Won)
                .Select((winner, place) => new RouletteWinnerRecord { Place = place + 1, Player = winner.Id, Won = winner.Won }),
        ];
    }

    public int Multiple(int cell) => world.Tables.Row("Roulette", cell).Int("multiple");

    int DrawNumber() => world.Random.Next(RouletteCells.Numbers);

    void Remember(long round, int number)
    {
        rounds.Add(new RouletteRoundRecord { Round = round, Number = number });
        if (rounds.Count > Remembered) rounds.RemoveAt(0);
    }

    Dictionary<int, long> Stakes() => betting
        .SelectMany(player => player.Roulette.Stakes.Select(stake => (Cell: stake.Key, Gold: stake.Value)))
        .Concat(others.Placed.Select(bet => (bet.Cell, bet.Gold)))
        .GroupBy(stake => stake.Cell)
        .ToDictionary(cell => cell.Key, cell => cell.Sum(stake => stake.Gold));

    RouletteTable Show() => new(new RouletteRecord
    {
        LastNumber = rounds.LastOrDefault()?.Number ?? 0,
        Players = seated.Count + world.Settings.Bots,
        SecondsToDraw = SecondsToDraw,
        Numbers = [.. rounds.TakeLast(Shown).Select(past => past.Number)],
        Stakes = Stakes().ToDictionary(stake => stake.Key, stake => new StakeRecord { Cell = stake.Key, Gold = stake.Value }),
    });
}
