using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Lets its object come up when it is shown: it fades in and swells from a little smaller, a bit beyond its size and back. With
/// <see cref="Rows"/> what its layout group places follows one after the other, rising. All of this is for the eye only: places, sizes and touches
/// are right from the first moment.
/// </summary>
public sealed class Opening : Component
{
    const float RowTime = 0.18f, RowDelay = 0.03f, RowRise = 16;

    static readonly Ease swell = Eases.Overshoot(0.03f);

    double shownAt;

    /// <summary>The size that it begins with, as a part of its own.</summary>
    public float Scale { get; set; } = 0.86f;

    public float Seconds { get; set; } = 0.26f;

    public bool Rows { get; set; }

    protected override void OnEnable()
    {
        shownAt = World.Time.RealNow;
        ((RectTransform)Transform).Opening = this;
    }

    protected override void OnDisable() => ((RectTransform)Transform).Opening = null;

    /// <summary>Whether there is still something to see of it.</summary>
    internal bool IsRunning => Since < Seconds + (Rows ? RowTime + Transform.ChildCount * RowDelay : 0);

    internal float Alpha => Math.Min(1, 3 * Since / Seconds);

    /// <summary>What it does to its object, which has this place.</summary>
    internal Matrix3x2 Motion(in Matrix3x2 place) =>
        Matrix3x2.CreateScale(Scale + (1 - Scale) * swell(Math.Clamp(Since / Seconds, 0, 1)), place.Translation);

    internal float AlphaOf(int row) => Math.Clamp((Since - row * RowDelay) / RowTime, 0, 1);

    internal Matrix3x2 MotionOf(int row) => Matrix3x2.CreateTranslation(0, -RowRise * MathF.Pow(1 - AlphaOf(row), 2));

    float Since => (float)(World.Time.RealNow - shownAt);
}
