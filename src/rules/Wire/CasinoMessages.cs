namespace Quarnel.Rules;

[Message(SocketMessage.Net_rouletteInfo)]
public sealed record RouletteTable(RouletteInfo Table) : Message;

/// <summary>All of the player's stakes in the current round.</summary>
[Message(SocketMessage.Net_roulettePlayerBets)]
public sealed record OwnStakes(IReadOnlyList<Bets> Stakes) : Message;

/// <summary>The new total of all players' stakes on a cell.</summary>
[Message(SocketMessage.Net_rouletteAllBets)]
public sealed record CellStake(int Cell, long Total) : Message;

/// <summary>The winning cells with the player's payout, and the winners of the round.</summary>
[Message(SocketMessage.Net_rouletteFinish)]
public sealed record RouletteFinish(IReadOnlyList<Bets> Cells, IReadOnlyList<RankInfo> Winners) : Message;

[Message(SocketMessage.Net_rouletteRankInfo)]
public sealed record PreviousRound(IReadOnlyList<RankInfo> Winners) : Message;

[Message(SocketMessage.Net_rouletteRecord)]
public sealed record RouletteRounds(
    IReadOnlyList<RecordInfo> Rounds,
    IReadOnlyList<RecordBets> OwnStakes) : Message;

/// <summary>Payouts minus stakes since the player joined the table.</summary>
[Message(SocketMessage.Net_rouletteLeaveResult)]
public sealed record RouletteResult(long Gold) : Message;

[Message(SocketMessage.Net_rouletteWorldRankInfo, Start = 4)]
public sealed record WorldRanking(WorldDailyRank Ranking) : Message;

[Message(SocketMessage.Net_rouletteDailyRankInfo, Start = 4)]
public sealed record DailyRanking(WorldDailyRank Ranking) : Message;

[Message(SocketMessage.Net_activityGetReward)]
public sealed record ActivityPoints(IReadOnlyList<int> Claimed) : Message;

[Message(SocketMessage.Net_activityRspRankData)]
public sealed record ActivityRanking(ActivityRankRecord Own, ActivityRankingRecord Ranking) : Message;
