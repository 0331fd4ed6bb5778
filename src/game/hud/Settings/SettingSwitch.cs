using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>An on/off switch whose knob slides. It ignores taps while it does.</summary>
public sealed class SettingSwitch : Component
{
    const float moveTime = 0.2f, KnobTravel = 65;

    public Image fill = null!;
    public RectTransform knob = null!;
    public Label onText = null!, offText = null!;

    bool isOn;
    Tween? slide;

    /// <param name="onChanged">Runs at the tap.</param>
    /// <param name="onSettled">Runs when the knob has arrived.</param>
    public void Show(bool startsOn, Action<bool> onChanged, Action onSettled)
    {
        isOn = startsOn;
        Draw(isOn ? 1 : 0);
        Get<Button>()!.Clicked = OnToOffOnClick;

        void OnToOffOnClick()
        {
            if (slide is { IsDone: false }) return;
            isOn = !isOn;
            onChanged(isOn);
            slide = Tweens.Number(this, isOn ? 0 : 1, isOn ? 1 : 0, moveTime, Draw).Unscaled().OnComplete(onSettled);
        }
    }

    /// <param name="position">From 0, off, to 1, on.</param>
    void Draw(float position)
    {
        fill.FillAmount = position;
        knob.AnchoredPosition = new Vector2(float.Lerp(-KnobTravel, KnobTravel, position), knob.AnchoredPosition.Y);
        onText.Color = onText.Color.WithAlpha(position);
        offText.Color = offText.Color.WithAlpha(1 - position);
    }
}
