namespace Quarnel.Play;

/// <summary>
/// A simulated clock. It advances only through <see cref="Pass"/>, which also fires the timers that become due.
/// </summary>
sealed class PlayClock(DateTime start) : TimeProvider
{
    readonly List<Timer> timers = [];
    DateTimeOffset now = new(start.Ticks, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => now;

    public void Pass(double seconds)
    {
        for (var end = now + TimeSpan.FromSeconds(seconds); ;)
        {
            var next = timers.MinBy(timer => timer.Due);
            if (next == null || next.Due > end)
            {
                now = end;
                return;
            }
            now = next.Due;
            next.Run();
        }
    }

    /// <summary>Changes the time without running timers, as when the computer sleeps or its clock is set.</summary>
    public void Jump(double seconds)
    {
        var change = TimeSpan.FromSeconds(seconds);
        now += change;
        foreach (var timer in timers) timer.Due += change;
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state), period) { Due = now + dueTime };
        timers.Add(timer);
        return timer;
    }

    sealed class Timer(PlayClock clock, Action step, TimeSpan period) : ITimer
    {
        public DateTimeOffset Due { get; set; }

        public void Run()
        {
            Due += period;
            step();
        }

        public bool Change(TimeSpan dueTime, TimeSpan period) => throw new NotSupportedException();

        public void Dispose() => clock.timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
