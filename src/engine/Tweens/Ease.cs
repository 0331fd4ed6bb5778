namespace Quarnel.Engine;

/// <summary>How a tween goes from its start (0) to its end (1).</summary>
public delegate float Ease(float part);

public static class Eases
{
    public static readonly Ease Linear = static t => t;
    public static readonly Ease InSine = static t => 1 - MathF.Cos(t * MathF.PI / 2);
    public static readonly Ease OutSine = static t => MathF.Sin(t * MathF.PI / 2);
    public static readonly Ease InOutSine = static t => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static readonly Ease InQuad = Power(2);
    public static readonly Ease OutQuad = Out(InQuad);
    public static readonly Ease InOutQuad = InOut(InQuad);
    public static readonly Ease InCubic = Power(3);
    public static readonly Ease OutCubic = Out(InCubic);
    public static readonly Ease InOutCubic = InOut(InCubic);
    public static readonly Ease InQuint = Power(5);
    public static readonly Ease OutQuint = Out(InQuint);
    public static readonly Ease InExpo = static t => t <= 0 ? 0 : MathF.Pow(2, 10 * (t - 1));
    public static readonly Ease OutExpo = Out(InExpo);

    /// <summary>Draws back first.</summary>
    public static readonly Ease InBack = static t => t * t * (2.70158f * t - 1.70158f);

    /// <summary>Goes a little too far and comes back.</summary>
    public static readonly Ease OutBack = Out(InBack);

    public static readonly Ease OutBounce = static t =>
    {
        const float Height = 7.5625f;
        return t switch
        {
            < 1 / 2.75f => Height * t * t,
            < 2 / 2.75f => Height * (t -= 1.5f / 2.75f) * t + 0.75f,
            < 2.5f / 2.75f => Height * (t -= 2.25f / 2.75f) * t + 0.9375f,
            _ => Height * (t -= 2.625f / 2.75f) * t + 0.984375f,
        };
    };

    public static readonly Ease OutElastic = static t =>
        t is <= 0 or >= 1 ? Math.Clamp(t, 0, 1) : MathF.Pow(2, -10 * t) * MathF.Sin((t - 0.075f) * MathF.Tau / 0.3f) + 1;

    /// <summary>Overshoots by that part of the way.</summary>
    public static Ease Overshoot(float part)
    {
        // The way beyond the end is 4s³ / 27(s+1)² for a draw-back of s; a few steps of Newton's rule find s for it.
        var s = 1.7f;
        for (var i = 0; i < 12; i++)
        {
            var reach = 4 * s * s * s / (27 * (s + 1) * (s + 1));
            var slope = 4 * s * s * (s + 3) / (27 * MathF.Pow(s + 1, 3));
            s -= (reach - part) / slope;
        }
        return t => 1 + (s + 1) * MathF.Pow(t - 1, 3) + s * (t - 1) * (t - 1);
    }

    static Ease Power(int power) => t => MathF.Pow(t, power);

    static Ease Out(Ease ease) => t => 1 - ease(1 - t);

    static Ease InOut(Ease ease) => t => t < 0.5f ? ease(t * 2) / 2 : 1 - ease((1 - t) * 2) / 2;
}
