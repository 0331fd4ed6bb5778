using System.Numerics;

namespace Quarnel.Engine;

/// <summary>
/// Flies its children from one canvas point to another along a curve. Several children scatter first and then leave one after
/// another. The descendant "Icon" of each child is hidden when that child arrives.
/// </summary>
public sealed class Flight : Component
{
    const float PulseScale = 1.12f, PulseSeconds = 0.16f;

    /// <summary>Fractions of the flight's duration: the scattering, and the time between two departures.</summary>
    const float ScatterPart = 0.3f, Stagger = 0.04f;

    /// <summary>The sideways bend of the path, as a fraction of its length.</summary>
    const float Bend = 0.16f;

    const float ArrivalScale = 0.7f;

    /// <summary>Spreads any number of children evenly over a disc.</summary>
    const float GoldenAngle = 2.39996f;

    /// <summary>The radius over which the children scatter at the start, in canvas units.</summary>
    public float Scatter { get; set; }

    /// <summary>Briefly enlarges an element to draw attention to it.</summary>
    public static void Pulse(RectTransform target)
    {
        Tweens.Start(target.Object, PulseSeconds, Grow).Ease(Eases.Linear).Unscaled();

        void Grow(float progress) => target.LocalScale = new(1 + (PulseScale - 1) * MathF.Sin(progress * MathF.PI));
    }

    /// <summary>The tween completes when the last child arrives.</summary>
    public Tween Fly(Vector3 from, Vector3 to, float seconds)
    {
        Place(from, to, 0);
        return Tweens.Start(this, seconds, progress => Place(from, to, progress)).Ease(Eases.Linear);
    }

    void Place(Vector3 from, Vector3 to, float progress)
    {
        var count = Transform.ChildCount;
        var firstDeparture = Scatter > 0 ? ScatterPart / 2 : 0;
        var travelPart = 1 - firstDeparture - (count - 1) * Stagger;
        var scattered = Scatter * Eases.OutCubic(Math.Min(progress / ScatterPart, 1));
        var sideways = new Vector3(to.Y - from.Y, from.X - to.X, 0) * Bend;
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            var start = from + new Vector3(cos, sin, 0) * scattered * MathF.Sqrt(1 - (float)i / count);
            var travelled = Eases.InQuad(Math.Clamp((progress - firstDeparture - i * Stagger) / travelPart, 0, 1));
            var child = Transform.Child(i);
            child.Position = Vector3.Lerp(start, to, travelled) + sideways * cos * MathF.Sin(travelled * MathF.PI);
            child.LocalScale = new(float.Lerp(1, ArrivalScale, travelled));
            child.Find("Icon")?.Object.SetActive(travelled < 1);
        }
    }
}
