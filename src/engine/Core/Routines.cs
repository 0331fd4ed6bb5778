using System.Collections;

namespace Quarnel.Engine;

/// <summary>
/// Runs routines: iterators that yield what they wait for. <c>yield return null</c> resumes in the next frame, a number waits
/// that many game seconds, another routine or iterator is awaited, and <see cref="Wait"/> offers the other conditions.
/// </summary>
public sealed class Routines(World world)
{
    readonly List<Routine> running = [];

    public int Count => running.Count;

    public Routine Start(IEnumerator steps, EngineObject? owner = null)
    {
        var routine = new Routine(steps, owner);
        routine.Advance(world.Time);
        if (!routine.IsDone) running.Add(routine);
        return routine;
    }

    public Routine After(float seconds, Action step, EngineObject? owner = null)
    {
        return Start(Steps(), owner);

        IEnumerator Steps()
        {
            yield return seconds;
            step();
        }
    }

    public void StopAll(EngineObject owner)
    {
        foreach (var routine in running)
            if (routine.Owner == owner)
                routine.Stop();
    }

    internal void Run()
    {
        var count = running.Count;
        for (var i = 0; i < count; i++) running[i].Advance(world.Time);
        running.RemoveAll(static routine => routine.IsDone);
    }
}

/// <summary>Handle of a started routine.</summary>
public sealed class Routine
{
    static readonly object GameSeconds = new();
    static readonly object RealSeconds = new();

    readonly Stack<IEnumerator> steps = new();
    object? waitingFor;
    double until;

    internal Routine(IEnumerator first, EngineObject? owner)
    {
        steps.Push(first);
        Owner = owner;
    }

    public bool IsDone { get; private set; }

    internal EngineObject? Owner { get; }

    public void Stop() => IsDone = true;

    internal void Advance(GameTime time)
    {
        if (Owner is { IsDestroyed: true }) Stop();
        while (!IsDone)
        {
            bool more;
            try
            {
                if (IsWaiting(time)) return;
                waitingFor = null;
                more = steps.Peek().MoveNext();
            }
            catch (Exception error)
            {
                Log.Error($"A routine of {Owner} threw {error}");
                Stop();
                return;
            }
            if (!more)
            {
                steps.Pop();
                if (steps.Count == 0) Stop();
                continue;
            }
            switch (steps.Peek().Current)
            {
                case null: waitingFor = Wait.Frame; return;
                case IEnumerator inner: steps.Push(inner); break;
                case float seconds: WaitUntil(time.Now + seconds); break;
                case double seconds: WaitUntil(time.Now + seconds); break;
                case int seconds: WaitUntil(time.Now + seconds); break;
                case Wait.Real real: WaitUntil(time.RealNow + real.Seconds, RealSeconds); break;
                case Wait or Routine: waitingFor = steps.Peek().Current; break;
                case var other:
                    Log.Error($"A routine of {Owner} cannot wait for {other}");
                    Stop();
                    break;
            }
        }
    }

    void WaitUntil(double moment, object? clock = null)
    {
        waitingFor = clock ?? GameSeconds;
        until = moment;
    }

    bool IsWaiting(GameTime time) => waitingFor switch
    {
        null => false,
        Routine other => !other.IsDone,
        Wait.Condition condition => !condition.IsMet(),
        _ when waitingFor == GameSeconds => time.Now < until,
        _ when waitingFor == RealSeconds => time.RealNow < until,
        _ => false,
    };
}

/// <summary>What a timed routine can wait for besides a frame, a number of seconds or another routine.</summary>
public abstract record Wait
{
    internal static readonly object Frame = new();

    /// <summary>Waits for seconds that ignore the time scale.</summary>
    public static Wait RealSeconds(float seconds) => new Real(seconds);

    public static Wait Until(Func<bool> condition) => new Condition(condition);

    /// <summary>
    /// Waits for a background task; the routine must check the outcome itself. When the host is not real-time, this blocks until
    /// the task completes, so that runs are deterministic.
    /// </summary>
    public static Wait For(Task work) => new Condition(() =>
    {
        if (!World.Current.Host.IsRealTime) Task.WhenAny(work).Wait();
        return work.IsCompleted;
    });

    internal sealed record Real(float Seconds) : Wait;

    internal sealed record Condition(Func<bool> IsMet) : Wait;
}
