using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Lets its object come up when it is shown: it fades in and swells from a little smaller, a bit beyond its size and back. With
/// <see cref="Rows"/> what its layout group places follows one after the other, rising. All of this is for the eye only: places,
/// sizes and touches are right from the first moment. <see cref="Close()"/> lets it go again.
/// </summary>
public sealed class Opening : Component
{
    const float RowTime = 0.18f, RowDelay = 0.03f, RowRise = 16;
    const float CloseTime = 0.14f, ClosedScale = 0.92f;

    static readonly Ease swell = Eases.Overshoot(0.2f);

    double shownAt, closedAt = double.PositiveInfinity;

    /// <summary>The size that it begins with, as a part of its own.</summary>
    public float Scale { get; set; } = 0.86f;

    public float Seconds { get; set; } = 0.26f;

    public bool Rows { get; set; }

    /// <summary>Fades and shrinks a little, out of reach of fingers. Then the object is gone.</summary>
    public void Close()
    {
        if (closedAt <= World.Time.RealNow) return;
        closedAt = World.Time.RealNow;
        Object.GetOrAdd<CanvasGroup>().Interactable = false;
        Tweens.Start(Object, CloseTime, static _ => { }).Unscaled().OnComplete(Object.Destroy);
    }

    /// <summary>Closes a window in the way that it opened, or at once when it just stood there.</summary>
    public static void Close(SceneObject window)
    {
        if (window.Get<Opening>() is { IsWorking: true } opening) opening.Close();
        else window.Destroy();
    }

    protected override void OnEnable()
    {
        shownAt = World.Time.RealNow;
        ((RectTransform)Transform).Opening = this;
    }

    protected override void OnDisable() => ((RectTransform)Transform).Opening = null;

    /// <summary>Whether there is still something to see of it.</summary>
    internal bool IsRunning => Closed > 0 || Since < Seconds + (Rows ? RowTime + Transform.ChildCount * RowDelay : 0);

    internal float Alpha => Math.Min(1, 3 * Since / Seconds) * (1 - Closed);

    /// <summary>What it does to its object, which has this place.</summary>
    internal Matrix3x2 Motion(in Matrix3x2 place)
    {
        var opened = Scale + (1 - Scale) * swell(Math.Clamp(Since / Seconds, 0, 1));
        return Matrix3x2.CreateScale(opened * (1 - (1 - ClosedScale) * Closed), place.Translation);
    }

    internal float AlphaOf(int row) => Math.Clamp((Since - row * RowDelay) / RowTime, 0, 1);

    internal Matrix3x2 MotionOf(int row) => Matrix3x2.CreateTranslation(0, -RowRise * MathF.Pow(1 - AlphaOf(row), 2));

    /// <summary>The part of the closing that has passed.</summary>
    float Closed => (float)Math.Clamp((World.Time.RealNow - closedAt) / CloseTime, 0, 1);

    float Since => (float)(World.Time.RealNow - shownAt);
}
