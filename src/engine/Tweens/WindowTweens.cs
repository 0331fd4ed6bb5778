using System.Numerics;

namespace Quarnel.Engine;

/// <summary>Tweens of what stands on canvases. Each starts from how things are when it begins, after its delay.</summary>
public static class WindowTweens
{
    extension(Graphic graphic)
    {
        /// <summary>Changes the opacity alone.</summary>
        public Tween FadeTo(float alpha, float seconds) =>
            Between(graphic, seconds, alpha, () => graphic.Color.A, value => graphic.Color = graphic.Color.WithAlpha(value));

        public Tween ColorTo(Color to, float seconds)
        {
            var from = to;
            return Tweens.Start(graphic, seconds, part => graphic.Color = Color.Mix(from, to, part), () => from = graphic.Color);
        }
    }

    extension(Label label)
    {
        /// <summary>Counts from one number to another.</summary>
        /// <param name="write">Makes the text of a number; the game's way to shorten it, as a rule.</param>
        public Tween CountTo(double from, double to, Func<double, string> write, float seconds = 0.5f) =>
            Tweens.Start(label, seconds, part => label.Text = write(part < 1 ? Math.Round(from + (to - from) * part) : to)).Ease(Eases.OutCubic);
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
        /// <summary>Moves the value there without telling anyone on the way.</summary>
        public Tween SlideTo(float value, float seconds) => Between(slider, seconds, value, () => slider.Value, slider.Set);
    }

    extension(RectTransform rect)
    {
        public Tween MoveAnchored(Vector2 to, float seconds) =>
            Between(rect, seconds, to, static r => r.AnchoredPosition, static (r, value) => r.AnchoredPosition = value);

        public Tween SizeTo(Vector2 to, float seconds) =>
            Between(rect, seconds, to, static r => r.Size, static (r, value) => r.Size = value);
    }

    static Tween Between(EngineObject owner, float seconds, float to, Func<float> get, Action<float> set)
    {
        var from = to;
        return Tweens.Start(owner, seconds, part => set(from + (to - from) * part), () => from = get());
    }

    static Tween Between(RectTransform rect, float seconds, Vector2 to, Func<RectTransform, Vector2> get, Action<RectTransform, Vector2> set)
    {
        var from = to;
        return Tweens.Start(rect.Object, seconds, part => set(rect, from + (to - from) * part), () => from = get(rect));
    }
}
