using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Lets pictures of what was won fly to where it is counted. The place swells as they arrive.</summary>
public static class Flight
{
    const float Seconds = 0.5f, Between = 0.05f, Swell = 1.12f, SwellTime = 0.16f;
    const int Order = 30000;

    /// <param name="from">A canvas point.</param>
    /// <param name="target">The icon of a counter, as a rule.</param>
    /// <param name="arrived">Runs when the first one is there: the moment to count up.</param>
    public static void Start(
        Picture picture, Vector2 from, RectTransform target, int count = 6, float size = 90, Action? arrived = null)
    {
        var canvas = new SceneObject("Flight", transform: new RectTransform());
        (canvas.Add<Canvas>().Order, canvas.Get<Canvas>()!.TakesTouches) = (Order, false);
        for (var i = 0; i < count; i++)
        {
            var isFirst = i == 0;
            var isLast = i == count - 1;
            Fly(canvas, picture, from, target, size, i * Between, () =>
            {
                if (isFirst) arrived?.Invoke();
                if (isLast) canvas.Destroy();
                if (!target.Object.IsDestroyed) Pulse(target);
            });
        }
    }

    /// <summary>Swells a thing once, to be looked at.</summary>
    public static void Pulse(RectTransform thing)
    {
        Tweens.Start(thing.Object, SwellTime, Grow).Ease(Eases.Linear).Unscaled();

        void Grow(float part) => thing.LocalScale = new(1 + (Swell - 1) * MathF.Sin(part * MathF.PI));
    }

    static void Fly(SceneObject canvas, Picture picture, Vector2 from, RectTransform target, float size, float delay, Action arrived)
    {
        var icon = new SceneObject("Icon", canvas.Transform, new RectTransform { Size = new(size) });
        icon.Add<Image>().Sprite = picture;
        var rect = (RectTransform)icon.Transform;
        var random = icon.World.Random;
        var start = from + new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * size;
        rect.AnchoredPosition = start;
        // Out of the way first, then in a bow to the target.
        var bend = start + new Vector2((random.NextSingle() - 0.5f) * 4, -1) * size;
        Tweens.Start(icon, Seconds, Move).Ease(Eases.InOutQuad).Delay(delay).Unscaled().OnComplete(() =>
        {
            icon.Destroy();
            arrived();
        });

        void Move(float part)
        {
            var to = target.Object.IsDestroyed ? start : target.Middle;
            rect.AnchoredPosition = Vector2.Lerp(Vector2.Lerp(start, bend, part), Vector2.Lerp(bend, to, part), part);
            rect.LocalScale = new(1 - 0.3f * part);
        }
    }
}
