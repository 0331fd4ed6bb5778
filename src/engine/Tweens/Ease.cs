namespace Quarnel.Engine;

/// <summary>How a tween goes from its start (0) to its end (1).</summary>
public delegate float Ease(float part);

public static class Eases
{
    public static readonly Ease Linear = static t => t;
    public static readonly Ease OutSine = static t => MathF.Sin(t * MathF.PI / 2);
    public static readonly Ease InOutSine = static t => (1 - MathF.Cos(t * MathF.PI)) / 2;
    public static readonly Ease InQuad = Power(2);
    public static readonly Ease OutQuad = Out(InQuad);
    public static readonly Ease InOutQuad = InOut(InQuad);
    public static readonly Ease InCubic = Power(3);
    public static readonly Ease OutCubic = Out(InCubic);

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
