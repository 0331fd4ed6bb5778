namespace Quarnel.Engine;

/// <summary>
/// A value on its way over some seconds. It belongs to a component or object and ends with it. Set it up in the line that starts
/// it: <c>icon.MoveLocalY(40, 0.3f).Ease(Eases.InQuad).Delay(1).OnComplete(Close);</c>
/// </summary>
public sealed class Tween
{
    readonly EngineObject? owner;
    readonly float seconds;
    Action<float> apply;
    Action? begin;
    Action? onComplete, onLoop;
    Ease ease = Eases.OutQuad;
    float delay, elapsed;
    int loops = 1, done;
    bool isReturning, isUnscaled, hasBegun;

    /// <param name="apply">Gets the part of the way, from 0 to 1, bent by the ease.</param>
    /// <param name="begin">Runs when the delay is over: the place to read where things start from.</param>
    internal Tween(EngineObject? owner, float seconds, Action<float> apply, Action? begin)
    {
        this.owner = owner;
        this.seconds = MathF.Max(seconds, 0);
        this.apply = apply;
        this.begin = begin;
    }

    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    public Tween Ease(Ease way)
    {
        ease = way;
        return this;
    }

    public Tween Delay(float secondsBefore)
    {
        delay = secondsBefore;
        return this;
    }

    /// <summary>Runs that many times, −1 for ever; going back and forth counts each way as one.</summary>
    public Tween Loops(int times, bool backAndForth = false)
    {
        (loops, isReturning) = (times, backAndForth);
        return this;
    }

    /// <summary>Goes on while game time stands still.</summary>
    public Tween Unscaled()
    {
        isUnscaled = true;
        return this;
    }

    public Tween OnComplete(Action step)
    {
        onComplete += step;
        return this;
    }

    /// <summary>Runs after each loop but the last.</summary>
    public Tween OnLoop(Action step)
    {
        onLoop += step;
        return this;
    }

    /// <summary>Runs with each step of the way, after the value has been set.</summary>
    public Tween OnUpdate(Action<float> step)
    {
        apply += step;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Play() => IsPaused = false;

    /// <summary>Ends here; the completion steps do not run.</summary>
    public void Stop() => IsDone = true;

    /// <summary>Jumps to the end, with its completion steps.</summary>
    public void Complete()
    {
        if (IsDone) return;
        Begin();
        apply(isReturning && loops > 0 && loops % 2 == 0 ? ease(0) : ease(1));
        Finish();
    }

    internal void Advance(GameTime time)
    {
        if (owner is { IsDestroyed: true }) Stop();
        if (IsDone || IsPaused) return;
        elapsed += isUnscaled ? time.RealDelta : time.Delta;
        if (elapsed < delay) return;
        Begin();
        var way = seconds > 0 ? (elapsed - delay) / seconds : loops < 0 ? done + 1 : loops;
        while (!IsDone && (int)way > done && (loops < 0 || done < loops - 1))
        {
            done++;
            onLoop?.Invoke();
        }
        if (IsDone) return;
        if (loops > 0 && way >= loops)
        {
            Complete();
            return;
        }
        var part = Math.Clamp(way - done, 0, 1);
        apply(ease(isReturning && done % 2 == 1 ? 1 - part : part));
    }

    void Begin()
    {
        if (hasBegun) return;
        hasBegun = true;
        begin?.Invoke();
        begin = null;
    }

    void Finish()
    {
        IsDone = true;
        onComplete?.Invoke();
    }
}

/// <summary>Runs every tween of a world.</summary>
public sealed class Tweens : IFrameWork
{
    readonly List<Tween> running = [];

    public Phase Phase => Phase.Tweens;

    public int Count => running.Count;

    /// <summary>Starts a tween that calls <paramref name="apply"/> with the part of the way.</summary>
    public static Tween Start(EngineObject? owner, float seconds, Action<float> apply, Action? begin = null)
    {
        var tween = new Tween(owner, seconds, apply, begin);
        World.Current.Service<Tweens>().running.Add(tween);
        return tween;
    }

    /// <summary>Starts a tween of a number from one value to another.</summary>
    public static Tween Number(EngineObject? owner, float from, float to, float seconds, Action<float> apply) =>
        Start(owner, seconds, part => apply(from + (to - from) * part));

    public void RunFrame(World world)
    {
        var count = running.Count;
        for (var i = 0; i < count; i++)
        {
            try
            {
                running[i].Advance(world.Time);
            }
            catch (Exception error)
            {
                running[i].Stop();
                Log.Error($"A tween ended with {error}");
            }
        }
        running.RemoveAll(static tween => tween.IsDone);
    }
}
