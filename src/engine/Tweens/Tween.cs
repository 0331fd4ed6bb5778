namespace Quarnel.Engine;

/// <summary>
/// Animates a value over time and stops when its owner is destroyed. Configure it in the statement that starts it:
/// <c>icon.MoveLocalY(40, 0.3f).Ease(Eases.InQuad).Delay(1).OnComplete(Close);</c>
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

    /// <param name="apply">Receives the eased progress, from 0 to 1.</param>
    /// <param name="begin">Runs after the delay; read start values here.</param>
    internal Tween(EngineObject? owner, float seconds, Action<float> apply, Action? begin)
    {
        this.owner = owner;
        this.seconds = MathF.Max(seconds, 0);
        this.apply = apply;
        this.begin = begin;
    }

    public bool IsDone { get; private set; }

    public bool IsPaused { get; private set; }

    public Tween Ease(Ease easing)
    {
        ease = easing;
        return this;
    }

    public Tween Delay(float secondsBefore)
    {
        delay = secondsBefore;
        return this;
    }

    /// <summary>Runs the given number of times, or forever for −1. Back and forth, each direction counts as one loop.</summary>
    public Tween Loops(int times, bool backAndForth = false)
    {
        (loops, isReturning) = (times, backAndForth);
        return this;
    }

    /// <summary>Uses real time, so the tween continues while the game is paused.</summary>
    public Tween Unscaled()
    {
        isUnscaled = true;
        return this;
    }

    public Tween OnComplete(Action callback)
    {
        onComplete += callback;
        return this;
    }

    /// <summary>Runs after each loop but the last.</summary>
    public Tween OnLoop(Action callback)
    {
        onLoop += callback;
        return this;
    }

    /// <summary>Runs every frame after the value has been set.</summary>
    public Tween OnUpdate(Action<float> callback)
    {
        apply += callback;
        return this;
    }

    public void Pause() => IsPaused = true;

    public void Play() => IsPaused = false;

    /// <summary>Stops without running the completion callbacks.</summary>
    public void Stop() => IsDone = true;

    /// <summary>Jumps to the end and runs the completion callbacks.</summary>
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
        var cycles = seconds > 0 ? (elapsed - delay) / seconds : loops < 0 ? done + 1 : loops;
        while (!IsDone && (int)cycles > done && (loops < 0 || done < loops - 1))
        {
            done++;
            onLoop?.Invoke();
        }
        if (IsDone) return;
        if (loops > 0 && cycles >= loops)
        {
            Complete();
            return;
        }
        var progress = Math.Clamp(cycles - done, 0, 1);
        apply(ease(isReturning && done % 2 == 1 ? 1 - progress : progress));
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

/// <summary>Advances all tweens of a world.</summary>
public sealed class Tweens : IFrameService
{
    readonly List<Tween> running = [];

    public Phase Phase => Phase.Tweens;

    public int Count => running.Count;

    /// <summary>Starts a tween that calls <paramref name="apply"/> with the eased progress.</summary>
    public static Tween Start(EngineObject? owner, float seconds, Action<float> apply, Action? begin = null)
    {
        var tween = new Tween(owner, seconds, apply, begin);
        World.Current.Service<Tweens>().running.Add(tween);
        return tween;
    }

    public static Tween Number(EngineObject? owner, float from, float to, float seconds, Action<float> apply) =>
        Start(owner, seconds, progress => apply(from + (to - from) * progress));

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
                Log.Error($"A tween threw {error}");
            }
        }
        running.RemoveAll(static tween => tween.IsDone);
    }
}
