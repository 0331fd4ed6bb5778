using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Flies reward icons to their counter, which pulses as they arrive.</summary>
public static class Flight
{
    const float Seconds = 0.5f, IntervalSeconds = 0.05f, PulseScale = 1.12f, PulseSeconds = 0.16f;
    const int Order = 30000;

    /// <param name="from">A canvas point.</param>
    /// <param name="target">Usually the icon of a counter.</param>
    /// <param name="arrived">Runs when the first icon arrives; start counting up here.</param>
    public static void Start(
        Picture picture, Vector2 from, RectTransform target, int count = 6, float size = 90, Action? arrived = null)
    {
        var canvas = new SceneObject("Flight", transform: new RectTransform());
        (canvas.Add<Canvas>().Order, canvas.Get<Canvas>()!.TakesTouches) = (Order, false);
        for (var i = 0; i < count; i++)
        {
            var isFirst = i == 0;
            var isLast = i == count - 1;
            Fly(canvas, picture, from, target, size, i * IntervalSeconds, () =>
            {
                if (isFirst) arrived?.Invoke();
                if (isLast) canvas.Destroy();
                if (!target.Object.IsDestroyed) Pulse(target);
            });
        }
    }

    /// <summary>Briefly enlarges an element to draw attention to it.</summary>
    public static void Pulse(RectTransform target)
    {
        Tweens.Start(target.Object, PulseSeconds, Grow).Ease(Eases.Linear).Unscaled();

        void Grow(float progress) => target.LocalScale = new(1 + (PulseScale - 1) * MathF.Sin(progress * MathF.PI));
    }

    static void Fly(SceneObject canvas, Picture picture, Vector2 from, RectTransform target, float size, float delay, Action arrived)
    {
        var icon = new SceneObject("Icon", canvas.Transform, new RectTransform { Size = new(size) });
        icon.Add<Image>().Sprite = picture;
        var rect = (RectTransform)icon.Transform;
        var random = icon.World.Random;
        var start = from + new Vector2(random.NextSingle() - 0.5f, random.NextSingle() - 0.5f) * size;
        rect.AnchoredPosition = start;
        // A quadratic curve that first dips away from the start.
        var bend = start + new Vector2((random.NextSingle() - 0.5f) * 4, -1) * size;
        Tweens.Start(icon, Seconds, Move).Ease(Eases.InOutQuad).Delay(delay).Unscaled().OnComplete(() =>
        {
            icon.Destroy();
            arrived();
        });

        void Move(float progress)
        {
            var to = target.Object.IsDestroyed ? start : target.Center;
            rect.AnchoredPosition = Vector2.Lerp(Vector2.Lerp(start, bend, progress), Vector2.Lerp(bend, to, progress), progress);
            rect.LocalScale = new(1 - 0.3f * progress);
        }
    }
}
