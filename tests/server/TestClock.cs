namespace Quarnel.Server.Tests;

/// <summary>A clock that advances only on request.</summary>
sealed class TestClock(DateTimeOffset start) : TimeProvider
{
    /// <summary>The longest step without a run of the timers. A longer one would count as sleep.</summary>
    const int MaxStepSeconds = 30;

    readonly List<Timer> timers = [];
    DateTimeOffset now = start;

    public override DateTimeOffset GetUtcNow() => now;

    /// <summary>Advances in steps, and runs every timer once after each.</summary>
    public void Pass(int seconds)
    {
        for (; seconds > MaxStepSeconds; seconds -= MaxStepSeconds) Jump(MaxStepSeconds);
        Jump(seconds);
    }

    /// <summary>Changes the time at once, as when the computer sleeps or its clock is set.</summary>
    public void Jump(int seconds, bool runTimers = true)
    {
        now += TimeSpan.FromSeconds(seconds);
        if (!runTimers) return;
        foreach (var timer in timers.ToList()) timer.Run();
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timers.Add(timer);
        return timer;
    }

    sealed class Timer(TestClock clock, Action run) : ITimer
    {
        public void Run() => run();

        public bool Change(TimeSpan dueTime, TimeSpan period) => true;

        public void Dispose() => clock.timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
