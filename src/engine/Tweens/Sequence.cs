namespace Quarnel.Engine;

/// <summary>
/// Plays tweens and callbacks on one timeline. Add the steps first, then configure the whole like any tween:
/// <c>Tweens.Sequence(this).Append(panel.ScaleTo(1, 0.3f)).Join(panel.Move(target, 0.3f)).Wait(1).OnComplete(Close);</c>
/// A sequence can loop, but not back and forth.
/// </summary>
public sealed class Sequence : Tween
{
    readonly List<(float Start, Tween Tween)> steps = [];
    float lastStart;

    internal Sequence(EngineObject? owner) : base(owner, 0, static _ => { }, null) =>
        Ease(Eases.Linear).OnUpdate(Seek).OnLoop(Restart);

    /// <summary>Plays a tween after everything added so far.</summary>
    public Sequence Append(Tween tween) => Insert(Seconds, tween);

    /// <summary>Plays a tween together with the previous one.</summary>
    public Sequence Join(Tween tween) => Insert(lastStart, tween);

    /// <summary>Plays a tween at a time from the start of the sequence.</summary>
    public Sequence Insert(float atSeconds, Tween tween)
    {
        tween.IsInSequence = true;
        steps.Insert(steps.FindLastIndex(step => step.Start <= atSeconds) + 1, (atSeconds, tween));
        lastStart = atSeconds;
        Seconds = Math.Max(Seconds, atSeconds + tween.TotalSeconds);
        return this;
    }

    public Sequence Wait(float seconds)
    {
        Seconds += seconds;
        return this;
    }

    /// <summary>Runs a callback after everything added so far.</summary>
    public Sequence Call(Action callback) => Append(new Tween(Owner, 0, static _ => { }, null).OnComplete(callback));

    void Seek(float progress)
    {
        var time = progress * Seconds;
        foreach (var (start, tween) in steps)
        {
            if (IsDone || start > time) return;
            // Summed durations are inexact, so compare the end time instead of letting the tween find it.
            tween.AdvanceTo(time >= start + tween.TotalSeconds ? float.PositiveInfinity : time - start);
        }
    }

    void Restart()
    {
        Seek(1);
        foreach (var (_, tween) in steps) tween.Rewind();
    }
}
