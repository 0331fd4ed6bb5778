using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Something that a clip can animate.</summary>
interface IClipTarget
{
    /// <summary>Captures the current pose as the start of a cross-fade.</summary>
    void BeginFade();

    /// <param name="time">From 0 to 1.</param>
    /// <param name="mix">Blend weight: 0 is the pose captured by <see cref="BeginFade"/>, 1 is the clip alone.</param>
    void Show(Clip clip, float time, float mix);
}

/// <summary>Advances one clip and cross-fades into the next.</summary>
sealed class ClipPlayer(Component owner)
{
    IClipTarget? target;
    Vector3 lastPosition;
    float fade, fadeSeconds;

    public Clip? Clip { get; private set; }

    /// <summary>Normalized time, not wrapped: 2.5 is halfway through the third loop.</summary>
    public double Time { get; private set; }

    public void Play(Clip clip, float from, float fadeOver)
    {
        target ??= clip is PoseClip ? owner.Get<Figure>() : new PartMover(owner.Transform);
        if (Clip != null && fadeOver > 0) target?.BeginFade();
        fadeSeconds = Clip == null ? 0 : fadeOver;
        Clip = clip;
        Time = from;
        fade = 0;
        lastPosition = owner.Transform.Position;
        Show();
    }

    public void Advance(float seconds, float speed)
    {
        if (Clip == null || seconds <= 0 || speed == 0) return;
        Time += seconds * (Clip.Pace > 0 ? SpeedOverGround(seconds, speed) : speed) / Clip.Seconds;
        fade += seconds;
        Show();
    }

    void Show() => target?.Show(Clip!, Clip!.Wrap(Time), fade < fadeSeconds ? fade / fadeSeconds : 1);

    float SpeedOverGround(float seconds, float speed)
    {
        const float MinPace = 0.05f;
        var (before, now) = (lastPosition, owner.Transform.Position);
        lastPosition = now;
        var displacement = now - before;
        displacement.Y = 0;
        var size = owner.Transform.WorldScale.Y * ((target as Figure)?.Size ?? 1);
        var pace = displacement.Length() / (seconds * size * Clip!.Pace);
        return pace > MinPace ? pace : Clip.Rolls ? 0 : speed;
    }
}
