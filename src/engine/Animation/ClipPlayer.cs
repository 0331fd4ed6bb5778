using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Something that a clip can move.</summary>
interface IClipTarget
{
    /// <summary>Keeps how things stand now as the start of a fade.</summary>
    void BeginFade();

    /// <param name="time">From 0 to 1.</param>
    /// <param name="mix">From 0, as things stood when the fade began, to 1, the clip alone.</param>
    void Show(Clip clip, float time, float mix);
}

/// <summary>The clock of an animated thing: plays one clip and fades into the next.</summary>
sealed class ClipPlayer(Component owner)
{
    IClipTarget? target;
    Vector3 place;
    float fade, fadeSeconds;

    public Clip? Clip { get; private set; }

    /// <summary>How often the clip has run through, with the part of the present round.</summary>
    public double Time { get; private set; }

    public void Play(Clip clip, float from, float fadeOver)
    {
        target ??= clip is PoseClip ? owner.Get<Figure>() : new PartMover(owner.Transform);
        if (Clip != null && fadeOver > 0) target?.BeginFade();
        (Clip, Time, fade, fadeSeconds) = (clip, from, 0, Clip == null ? 0 : fadeOver);
        place = owner.Transform.Position;
        Show();
    }

    public void Advance(float seconds, float speed)
    {
        if (Clip == null || seconds <= 0 || speed == 0) return;
        Time += seconds * (Clip.Pace > 0 ? SpeedOverGround(seconds, speed) : speed) / Clip.Seconds;
        fade += seconds;
        Show();
    }

    void Show() => target?.Show(Clip!, Clip!.Fold(Time), fade < fadeSeconds ? fade / fadeSeconds : 1);

    float SpeedOverGround(float seconds, float speed)
    {
        const float Standing = 0.05f;
        var (before, now) = (place, owner.Transform.Position);
        place = now;
        var way = now - before;
        way.Y = 0;
        var size = owner.Transform.WorldScale.Y * ((target as Figure)?.Size ?? 1);
        var pace = way.Length() / (seconds * size * Clip!.Pace);
        return pace > Standing ? pace : Clip.Rolls ? 0 : speed;
    }
}
