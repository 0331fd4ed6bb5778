using Quarnel.Engine;

namespace Quarnel;

/// <summary>A notice that slides in from the right, stays for a moment and leaves to the left.</summary>
public sealed class WarningStrip : Component
{
    const float SlideSeconds = 0.5f, StaySeconds = 1.5f;

    public Label text = null!;

    /// <summary>The small second line.</summary>
    public Label RaffleJinDu_Text2 = null!;

    Tween? sliding;

    public void Show(string notice, string detail)
    {
        text.Text = notice;
        RaffleJinDu_Text2.Text = detail;
        Object.SetActive(true);
        var outside = (World.Service<Canvases>().Size.X + ((RectTransform)Transform).Width) / 2;
        Transform.LocalPosition = Transform.LocalPosition with { X = outside };
        sliding?.Stop();
        sliding = Tweens.Sequence(this)
            .Append(Transform.MoveLocalX(0, SlideSeconds))
            .Wait(StaySeconds)
            .Append(Transform.MoveLocalX(-outside, SlideSeconds).Ease(Eases.InQuad))
            .OnComplete(() => Object.SetActive(false));
    }
}
