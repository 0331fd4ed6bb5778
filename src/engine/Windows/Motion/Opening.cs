using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Fades and scales its object in when it is enabled, with a slight overshoot. With <see cref="Rows"/>, the children of its
/// layout group rise in one after another. The animation affects neither layout nor hit testing. <see cref="Close()"/> plays the
/// exit.
/// </summary>
public sealed class Opening : Component
{
    const float RowTime = 0.18f, RowDelay = 0.03f, RowRise = 16;
    const float CloseTime = 0.14f, ClosedScale = 0.92f;

    static readonly Ease swell = Eases.Overshoot(0.2f);

    double shownAt, closedAt = double.PositiveInfinity;

    /// <summary>The initial scale.</summary>
    public float Scale { get; set; } = 0.86f;

    public float Seconds { get; set; } = 0.26f;

    public bool Rows { get; set; }

    /// <summary>Locks the buttons, fades and shrinks the object, then destroys it.</summary>
    public void Close()
    {
        if (closedAt <= World.Time.RealNow) return;
        closedAt = World.Time.RealNow;
        Object.GetOrAdd<CanvasGroup>().IsLocked = true;
        Tweens.Start(Object, CloseTime, static _ => { }).Unscaled().OnComplete(Object.Destroy);
    }

    /// <summary>Closes a window with its exit animation, or destroys it at once if it has none.</summary>
    public static void Close(SceneObject window)
    {
        if (window.Get<Opening>() is { IsActiveAndEnabled: true } opening) opening.Close();
        else window.Destroy();
    }

    protected override void OnEnable()
    {
        shownAt = World.Time.RealNow;
        ((RectTransform)Transform).Opening = this;
    }

    protected override void OnDisable() => ((RectTransform)Transform).Opening = null;

    /// <summary>Whether an animation is still playing.</summary>
    internal bool IsRunning => Closed > 0 || Since < Seconds + (Rows ? RowTime + Transform.ChildCount * RowDelay : 0);

    internal float Alpha => Math.Min(1, 3 * Since / Seconds) * (1 - Closed);

    /// <summary>The visual transform for an object with the given matrix.</summary>
    internal Matrix3x2 Motion(in Matrix3x2 matrix)
    {
        var opened = Scale + (1 - Scale) * swell(Math.Clamp(Since / Seconds, 0, 1));
        return Matrix3x2.CreateScale(opened * (1 - (1 - ClosedScale) * Closed), matrix.Translation);
    }

    internal float AlphaOf(int row) => Math.Clamp((Since - row * RowDelay) / RowTime, 0, 1);

    internal Matrix3x2 MotionOf(int row) => Matrix3x2.CreateTranslation(0, -RowRise * MathF.Pow(1 - AlphaOf(row), 2));

    /// <summary>Progress of the exit animation, from 0 to 1.</summary>
    float Closed => (float)Math.Clamp((World.Time.RealNow - closedAt) / CloseTime, 0, 1);

    float Since => (float)(World.Time.RealNow - shownAt);
}
