namespace Quarnel.Server.Tests;

/// <summary>A clock that advances only on request. Each advance runs every timer once.</summary>
sealed class TestClock(DateTimeOffset start) : TimeProvider
{
    readonly List<Timer> timers = [];
    DateTimeOffset now = start;

    public override DateTimeOffset GetUtcNow() => now;

    public void Pass(int seconds)
    {
        now += TimeSpan.FromSeconds(seconds);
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
