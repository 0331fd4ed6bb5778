/*
 * Animates UI properties through the same pattern as the transform tweens: begin stores the
 * current value and apply writes a blend of it and the target. The two Between helpers do this for
 * floats and for anchored positions, while CountTo supplies its own apply. The animated element,
 * or the rect's object, owns the tween, which ends when that owner is destroyed.
 */
using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Tweens for UI elements. Each reads its start value after its delay.</summary>
public static class WindowTweens
{
    extension(Graphic graphic)
    {
        // Only alpha is replaced in the current colour, so other colour changes made during the
        // fade are kept.
        public Tween FadeTo(float alpha, float seconds) =>
            Between(graphic, seconds, alpha, () => graphic.Color.A, value => graphic.Color = graphic.Color.WithAlpha(value));
    }

    /// <summary>
    /// CountTo takes its start as an argument and reads nothing from the label. Steps on the way
    /// are rounded to whole numbers, but the last shows the exact target: 0 to 2.5 passes through 1
    /// and 2, then ends at 2.5.
    /// </summary>
    extension(Label label)
    {
        /// <summary>Counts from one number to another.</summary>
        /// <param name="format">Formats the number.</param>
        public Tween CountTo(double from, double to, Func<double, string> format, float seconds = 0.5f) =>
            Tweens.Start(label, seconds,
                progress => label.Text = format(progress < 1 ? Math.Round(from + (to - from) * progress) : to))
                .Ease(Eases.OutCubic);
    }

    extension(CanvasGroup group)
    {
        public Tween FadeTo(float alpha, float seconds) =>
            Between(group, seconds, alpha, () => group.Alpha, value => group.Alpha = value);
    }

    extension(Image image)
    {
        public Tween FillTo(float amount, float seconds) =>
            Between(image, seconds, amount, () => image.FillAmount, value => image.FillAmount = value);
    }

    extension(Slider slider)
    {
        /// <summary>Animates the value without raising <see cref="Slider.Changed"/>.</summary>
        public Tween SlideTo(float value, float seconds) => Between(slider, seconds, value, () => slider.Value, slider.Set);
    }

    extension(RectTransform rect)
    {
        public Tween MoveAnchored(Vector2 to, float seconds) =>
            Between(rect, seconds, to, static r => r.AnchoredPosition, static (r, value) => r.AnchoredPosition = value);
    }

    static Tween Between(EngineObject owner, float seconds, float to, Func<float> get, Action<float> set)
    {
        // The target is only a placeholder, since begin replaces it before the first apply.
        var from = to;
        return Tweens.Start(owner, seconds, progress => set(from + (to - from) * progress), () => from = get());
    }

    static Tween Between(RectTransform rect, float seconds, Vector2 to, Func<RectTransform, Vector2> get,
        Action<RectTransform, Vector2> set)
    {
        var from = to;
        return Tweens.Start(rect.Object, seconds, progress => set(rect, from + (to - from) * progress), () => from = get(rect));
    }
}
