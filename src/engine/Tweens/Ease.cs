namespace Quarnel.Engine;

/// <summary>Maps a tween's linear progress (0 to 1) to its eased progress.</summary>
public delegate float Ease(float fraction);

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
    public static readonly Ease OutExpo = static t => t >= 1 ? 1 : 1 - MathF.Pow(2, -10 * t);
    public static readonly Ease OutBack = Overshoot(0.1f);

    /// <summary>An ease that overshoots its end by the given fraction of the distance.</summary>
    public static Ease Overshoot(float fraction)
    {
        // A back coefficient s overshoots by 4s³ / 27(s+1)². Solve for s with Newton's method.
        var s = 1.7f;
        for (var i = 0; i < 12; i++)
        {
            var overshoot = 4 * s * s * s / (27 * (s + 1) * (s + 1));
            var slope = 4 * s * s * (s + 3) / (27 * MathF.Pow(s + 1, 3));
            s -= (overshoot - fraction) / slope;
        }
        return t => 1 + (s + 1) * MathF.Pow(t - 1, 3) + s * (t - 1) * (t - 1);
    }

    static Ease Power(int power) => t => MathF.Pow(t, power);

    static Ease Out(Ease ease) => t => 1 - ease(1 - t);

    static Ease InOut(Ease ease) => t => t < 0.5f ? ease(t * 2) / 2 : 1 - ease((1 - t) * 2) / 2;
}
