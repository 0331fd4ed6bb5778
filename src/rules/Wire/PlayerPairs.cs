namespace Quarnel.Rules;

/// <summary>A daily counter.</summary>
[Pair("6")]
public sealed record DayCounterChanged(int Counter, int Unused, long Total) : Pair;

/// <summary>A counter of a map other than the current one.</summary>
[Pair("114")]
public sealed record MapCounterChanged(int Map, int Counter, int Unused, long Total) : Pair;

[Pair("110")]
public sealed record MallChanged(MallRecord Mall) : Pair;

/// <summary>A slot of the current map's mall was bought.</summary>
[Pair("111")]
public sealed record MallSlotBought(int Slot) : Pair;

[Pair("201")]
public sealed record DispatchEnded(int Place) : Pair;

[Pair("202")]
public sealed record DispatchStarted(DispatchRecord Dispatch) : Pair;

[Pair("300")]
public sealed record MainTaskFinished(int Map, int Task) : Pair;

[Pair("301")]
public sealed record DailyTaskReceived(int Task) : Pair;
