namespace Quarnel.Engine;

/// <summary>
/// Animates a value over time and stops when its owner is destroyed. Configure it in the statement that starts it:
/// <c>icon.MoveLocalY(40, 0.3f).Ease(Eases.InQuad).Delay(1).OnComplete(Close);</c>
/// </summary>
public class Tween
{
    /// <summary>The count for <see cref="Loops"/> that never ends.</summary>
    public const int Forever = -1;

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
        Owner = owner;
        Seconds = MathF.Max(seconds, 0);
        this.apply = apply;
        this.begin = begin;
    }

    public bool IsDone { get; private set; }

    /// <summary>A sequence advances its tweens itself.</summary>
    internal bool IsInSequence { get; set; }

    /// <summary>The delay and all loops. An endless tween counts as one loop.</summary>
    internal float TotalSeconds => delay + Seconds * Math.Max(loops, 1);

    private protected EngineObject? Owner { get; }

    /// <summary>The duration of one loop.</summary>
    private protected float Seconds { get; set; }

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

    /// <summary>
    /// Runs the given number of times, or <see cref="Forever"/>. Back and forth, each direction counts as one loop.
    /// </summary>
    public Tween Loops(int times, bool backAndForth = false)
    {
        loops = times;
        isReturning = backAndForth;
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
        if (!IsInSequence) AdvanceTo(elapsed + (isUnscaled ? time.RealDelta : time.Delta));
    }

    /// <summary>Prepares another run from the same start value.</summary>
    internal void Rewind()
    {
        IsDone = false;
        done = 0;
    }

    /// <param name="time">Seconds since the start, including the delay. Infinity completes the tween.</param>
    internal void AdvanceTo(float time)
    {
        if (Owner is { IsDestroyed: true }) Stop();
        if (IsDone) return;
        if (float.IsPositiveInfinity(time))
        {
            Complete();
            return;
        }
        elapsed = time;
        if (elapsed < delay) return;
        Begin();
        var cycles = Seconds > 0 ? (elapsed - delay) / Seconds : loops < 0 ? done + 1 : loops;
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

    /// <summary>Starts an empty <see cref="Engine.Sequence"/>. Add its steps in the same statement.</summary>
    public static Sequence Sequence(EngineObject? owner)
    {
        var sequence = new Sequence(owner);
        World.Current.Service<Tweens>().running.Add(sequence);
        return sequence;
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
        running.RemoveAll(static tween => tween.IsDone || tween.IsInSequence);
    }
}
