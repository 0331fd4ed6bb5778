using System.Numerics;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>A place that a step points at. It is measured every frame, because windows move while they open.</summary>
/// <param name="Measure">Returns center x and y, width and height, in canvas units.</param>
/// <param name="IsShown">Whether the player can still see and use it.</param>
public sealed record Spot(Func<Vector4> Measure, Func<bool> IsShown)
{
    public Vector2 Center => Measure().AsVector2();

    /// <summary>The list that the spot scrolls with, or null.</summary>
    public ScrollView? List { get; init; }

    /// <summary>A missing element gives the zero rectangle.</summary>
    public static Spot Of(RectTransform? element) => new(
        () => UIHelper.GetUIRect(element), () => element is { Object: { IsDestroyed: false, IsActive: true } })
    {
        List = element?.Object.GetAbove<ScrollView>(),
    };

    /// <inheritdoc cref="UIHelper.GetUIRT"/>
    public static Spot At(string path) => Of(UIHelper.GetUIRT(path));

    /// <inheritdoc cref="UIHelper.GetUIRTByClass"/>
    public static Spot Item<T>(int index, string? child = null) => Of(UIHelper.GetUIRTByClass(typeof(T).Name, index, child));

    public static Spot Fixed(float x, float y, float width, float height) => new(() => new(x, y, width, height), () => true);

    /// <summary>A square around a model of the venue.</summary>
    public static Spot Over(Transform model, float size) => new(() => new(UIHelper.GetFingerPos(model), size, size), () => true);

    public Spot Moved(float x, float y) => Changed(rect => rect + new Vector4(x, y, 0, 0));

    public Spot Grown(float width, float height) => Changed(rect => rect + new Vector4(0, 0, width, height));

    public Spot Sized(float width, float height) => Changed(rect => new(rect.X, rect.Y, width, height));

    /// <summary>A band at the same height, centered on the screen.</summary>
    public Spot Band(float width) => Changed(rect => new(0, rect.Y, width, rect.W));

    /// <summary>The smallest rectangle around both spots.</summary>
    public Spot With(Spot other) => Changed(rect =>
    {
        var (own, added) = (AreaOf(rect), AreaOf(other.Measure()));
        var both = new CanvasArea(Vector2.Min(own.Min, added.Min), Vector2.Max(own.Max, added.Max));
        return new(both.Center, both.Size.X, both.Size.Y);
    });

    static CanvasArea AreaOf(Vector4 rect) =>
        new(rect.AsVector2() - new Vector2(rect.Z, rect.W) / 2, rect.AsVector2() + new Vector2(rect.Z, rect.W) / 2);

    Spot Changed(Func<Vector4, Vector4> change) => this with { Measure = () => change(Measure()) };
}
