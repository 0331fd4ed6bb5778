namespace Quarnel.Server.Tests;

/// <summary>Time that passes only when a test says so. Each timer runs once for every full period.</summary>
sealed class TestClock(DateTimeOffset start) : TimeProvider
{
    readonly List<Timer> timers = [];
    DateTimeOffset now = start;

    public override DateTimeOffset GetUtcNow() => now;

    /// <summary>Moves on in steps of a second, as the real clock would.</summary>
    public void Pass(int seconds)
    {
        for (; seconds > 0; seconds--)
        {
            now += TimeSpan.FromSeconds(1);
            foreach (var timer in timers.ToList()) timer.Run();
        }
    }

    /// <summary>Jumps; the timers run once.</summary>
    public void Jump(int seconds)
    {
        now += TimeSpan.FromSeconds(seconds - 1);
        Pass(1);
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
