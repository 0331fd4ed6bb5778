using System.Numerics;
using Quarnel.Engine;

namespace Tutorial;

/// <summary>A box that pops up, types a line and offers a pulsing button. It runs on real time.</summary>
public sealed class SpeechBox : Component
{
    const float ShowWordsPersecond = 80;
    const float PopSeconds = 0.2f, ButtonSeconds = 0.3f, PulseSeconds = 0.5f, PulseScale = 1.2f;

    public Label text = null!, speakerName = null!;
    public Button button = null!;

    /// <summary>Boxes do not share one, because two of them can be open at once.</summary>
    readonly Typewriter typewriter = new();

    Tween? pop, pulse;

    /// <summary>Whether the box is open or opening.</summary>
    public bool IsOpen { get; private set; }

    public bool HasButton => button.Object.IsActive;

    public void Say(string line, Action onTyped)
    {
        Interrupt();
        text.Text = "";
        if (!Object.ActiveSelf) Transform.LocalScale = Vector3.Zero;
        IsOpen = true;
        Object.SetActive(true);
        if (Transform.LocalScale == Vector3.One) Type();
        else pop = Transform.ScaleTo(1, PopSeconds).Ease(Eases.Overshoot(0.05f)).Unscaled().OnComplete(Type);

        void Type() => typewriter.Type(text, line, onTyped, ShowWordsPersecond);
    }

    public void Close(Action? onClosed)
    {
        Interrupt();
        IsOpen = false;
        pop = Transform.ScaleTo(0, PopSeconds).Unscaled().OnComplete(() =>
        {
            Object.SetActive(false);
            onClosed?.Invoke();
        });
    }

    public void ShowButton(bool isShown)
    {
        pulse?.Stop();
        button.Object.SetActive(isShown);
        if (!isShown) return;
        button.Transform.LocalScale = Vector3.Zero;
        pulse = button.Transform.ScaleTo(1, ButtonSeconds).Unscaled().OnComplete(() =>
            pulse = Tweens.Start(button, PulseSeconds, Pulse).Loops(Tween.Forever, backAndForth: true).Unscaled());
    }

    /// <summary>
    /// A pressed button keeps its size. Otherwise it could shrink away from the pointer, and the tap would be lost.
    /// </summary>
    void Pulse(float progress)
    {
        if (!button.IsPressed) button.Transform.LocalScale = new Vector3(float.Lerp(1, PulseScale, progress));
    }

    protected override void OnDestroy() => typewriter.Stop();

    void Interrupt()
    {
        pop?.Stop();
        typewriter.Stop();
        ShowButton(false);
    }
}
