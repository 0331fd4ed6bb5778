using Quarnel.Engine;

namespace Quarnel;

/// <summary>One figure of a dining-room level, with what the level adds to it.</summary>
public sealed class LevelValueRow : Component
{
    const float SweepSeconds = 1.5f, SweepPauseSeconds = 0.5f;

    public Image icon = null!;
    public Label valueText = null!, gainText = null!;

    /// <summary>A tint that keeps sweeping across a figure that rises.</summary>
    public Image sweep = null!;

    public void ShowValue(string value, string gain = "")
    {
        valueText.Text = value;
        gainText.Text = gain;
        sweep.Object.SetActive(gain != "");
    }

    public void ShowGain(long current, long raised) =>
        ShowValue(Format.Abbreviated(current), raised > current ? $"+{Format.Abbreviated(raised - current)}" : "");

    protected override void Awake() => Tweens.Sequence(this)
        .Append(Tweens.Number(this, 0, 1, SweepSeconds, amount => sweep.FillAmount = amount).Ease(Eases.InQuad))
        .Wait(SweepPauseSeconds).Loops(Tween.Forever);
}
