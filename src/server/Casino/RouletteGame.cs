using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The shared roulette table. It runs while any player is seated or has a stake. Round numbers derive from server time.
/// </summary>
sealed class RouletteGame(ServerState server)
{
    const int ShownNumbers = 10, HistoryLength = 20, MaxWinners = 10;
    const string NoteName = "roulette rounds";

    /// <summary>
    /// Seconds before the draw at which betting closes, and at which joining players must wait for the next round.
    /// </summary>
    const int ClosedSeconds = 1, NoJoinSeconds = 2;

    readonly HashSet<Player> seated = [], betting = [], arriving = [];
    readonly SimulatedBets simulatedBets = new(server);
    readonly List<RecordInfo> rounds = server.Store.ReadNote<List<RecordInfo>>(NoteName) ?? [];
    List<RankInfo> lastWinners = [];
    long round;

    public RouletteRanking Ranking { get; } = new(server);

    /// <summary>The last rounds, the newest last.</summary>
    public IReadOnlyList<RecordInfo> Rounds => rounds;

    public bool IsOpen => SecondsToDraw > ClosedSeconds;

    int Seconds => server.Settings.RoundSeconds;

    long SecondsToDraw => Seconds - server.Now % Seconds;

    public bool IsSeated(Player player) => seated.Contains(player);

    /// <summary>Seats a player. Returns the table, or null if it will be sent after the imminent draw.</summary>
    public RouletteTable? Sit(Player player)
    {
        Update();
        if (seated.Add(player)) player.Roulette.Balance = 0;
        if (round == 0) BeginRound();
        if (SecondsToDraw > NoJoinSeconds) return Snapshot();
        arriving.Add(player);
        return null;
    }

    public void Leave(Player player)
    {
        seated.Remove(player);
        arriving.Remove(player);
    }

    /// <summary>Adds a stake to a cell. The caller has already charged the gold.</summary>
    public void Bet(Player player, int cell, long gold)
    {
        if (betting.Add(player)) player.Count(Counter.RouletteRounds);
        player.Roulette.Stakes[cell] = player.Roulette.Stakes.GetValueOrDefault(cell) + gold;
        player.Roulette.Balance -= gold;
        foreach (var other in seated.Where(other => other != player)) other.Send(Total(cell));
    }

    /// <summary>The sum of all stakes on a cell.</summary>
    public CellStake Total(int cell) => new(cell, Stakes().GetValueOrDefault(cell));

    /// <summary>The top winners of the last round. The given player is always included if they won.</summary>
    public IReadOnlyList<RankInfo> WinnersFor(Player player)
    {
        var own = lastWinners.Find(winner => winner.PlayerID == player.Id);
        var isShown = own == null || own.Rank <= MaxWinners;
        return isShown ? [.. lastWinners.Take(MaxWinners)] : [.. lastWinners.Take(MaxWinners - 1), own!];
    }

    /// <summary>Call every second. Draws when the round is over, and places the simulated bets that are due.</summary>
    public void Update()
    {
        seated.RemoveWhere(player => !player.IsOnline);
        if (round == 0) return;
        if (seated.Count + betting.Count == 0) round = 0;
        else if (server.Now / Seconds != round) Draw();
        else foreach (var cell in simulatedBets.Place().Select(bet => bet.Cell).Distinct())
            foreach (var player in seated) player.Send(Total(cell));
    }

    /// <summary>Starts a round, and fills the history with numbers for the rounds during which the table was idle.</summary>
    void BeginRound()
    {
        round = server.Now / Seconds;
        // Later rounds were drawn before the clock was set back.
        rounds.RemoveAll(drawn => drawn.Period >= round);
        var last = rounds.LastOrDefault()?.Period ?? 0;
        for (var missed = Math.Max(last + 1, round - HistoryLength); missed < round; missed++) AddToHistory(missed, DrawNumber());
        simulatedBets.Plan(round * Seconds);
    }

    void Draw()
    {
        var number = DrawNumber();
        var cells = RouletteCells.WinningOn(number);
        AddToHistory(round, number);
        var payouts = betting.ToDictionary(player => player, player => PayOut(player, cells));
        lastWinners = Winners(payouts, cells);
        BeginRound();
        List<Player> watching = [.. seated.Except(arriving)];
        foreach (var player in watching)
        {
            var won = payouts.GetValueOrDefault(player, []);
            var own = cells.Select(cell => new Bets { ID = cell, Amount = won.GetValueOrDefault(cell) });
            player.Send(new RouletteFinish([.. own], WinnersFor(player)), Snapshot(), player.Venue.Balances());
        }
        foreach (var player in betting.Except(watching)) player.Venue.HasUnsentBalances = true;
        foreach (var player in arriving) player.SendAnswer(SocketMessage.Net_rouletteEnterOrLeave, Snapshot());
        arriving.Clear();
        betting.Clear();
    }

    /// <summary>Pays the player's winnings and returns them by cell.</summary>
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
        bets.Archive(round);
        return won;
    }

    List<RankInfo> Winners(Dictionary<Player, Dictionary<int, long>> payouts, List<int> cells)
    {
        var simulated = simulatedBets.Placed.Where(bet => cells.Contains(bet.Cell)).GroupBy(bet => bet.Player)
            .Select(bets => (Number: bets.Key, Won: bets.Sum(bet => bet.Gold * Multiple(bet.Cell)))).ToList();
        foreach (var (winner, won) in simulated) Ranking.AddWinnings(winner, won);
        return
        [
            .. payouts.Select(payout => (payout.Key.Id, Won: payout.Value.Values.Sum()))
                .Concat(simulated.Select(winner => (Id: SimulatedPlayers.Id(winner.Number), winner.Won)))
                .Where(winner => winner.Won > 0)
                .OrderByDescending(winner => winner.Won)
                .Select((winner, place) => new RankInfo { Rank = place + 1, PlayerID = winner.Id, Amount = winner.Won }),
        ];
    }

    public int Multiple(int cell) => server.Tables.Row("Roulette", cell).Int("multiple");

    int DrawNumber() => server.Random.Next(RouletteCells.Numbers);

    void AddToHistory(long round, int number)
    {
        rounds.Add(new RecordInfo { Period = round, WinNum = number });
        if (rounds.Count > HistoryLength) rounds.RemoveAt(0);
        server.Store.WriteNote(NoteName, rounds);
    }

    Dictionary<int, long> Stakes() => betting
        .SelectMany(player => player.Roulette.Stakes.Select(stake => (Cell: stake.Key, Gold: stake.Value)))
        .Concat(simulatedBets.Placed.Select(bet => (bet.Cell, bet.Gold)))
        .GroupBy(stake => stake.Cell)
        .ToDictionary(cell => cell.Key, cell => cell.Sum(stake => stake.Gold));

    RouletteTable Snapshot() => new(new RouletteInfo
    {
        LastWinNum = rounds.LastOrDefault()?.WinNum ?? 0,
        Players = seated.Count + server.Settings.Bots,
        Time = SecondsToDraw,
        LastNumList = [.. rounds.TakeLast(ShownNumbers).Select(past => past.WinNum)],
        BetsInfo = Stakes().ToDictionary(stake => stake.Key, stake => new Bets { ID = stake.Key, Amount = stake.Value }),
    });
}
