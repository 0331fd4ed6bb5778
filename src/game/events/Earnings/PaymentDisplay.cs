/*
 * Animates the amount and the outcome balloon of a bar that is pooled and reused. The two run
 * independently, so a failed service can show the balloon alone. Hide ends both before the bar
 * goes back to the pool.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>What a full <see cref="EventProgressBar"/> shows: the rising amount, and a balloon with the outcome.</summary>
public sealed class PaymentDisplay : Component
{
    /// <summary>
    /// 0.4 + 0.3 + 0.1 = 0.8 seconds, which the bar waits before it recycles itself, unless it
    /// hands out chips.
    /// </summary>
    public const float AmountSeconds = RiseSeconds + StaySeconds + VanishSeconds;

    const float RiseSeconds = 0.4f, StaySeconds = 0.3f, VanishSeconds = 0.1f, RiseDistance = 100;
    const float PunchSeconds = 0.5f, PunchScale = 0.2f;
    const int PunchVibrato = 20;

    public Label sumTf = null!;
    public RectTransform hintBalloons = null!;
    public Image hintIcon = null!;

    Tween? rise, punch;

    public void ShowAmount(double amount)
    {
        var textRect = sumTf.Rect;
        sumTf.Text = $"{(long)amount}";
        sumTf.Object.SetActive(true);
        // An earlier run on this pooled bar can have left the text 100 units up and squeezed to no
        // width.
        textRect.LocalScale = Vector3.Zero;
        textRect.AnchoredPosition = Vector2.Zero;
        rise = Tweens.Sequence(this)
            .Append(textRect.ScaleTo(1, RiseSeconds).Ease(Eases.OutBack))
            .Join(textRect.MoveAnchored(Vector2.UnitY * RiseDistance, RiseSeconds))
            .Wait(StaySeconds)
            .Append(textRect.ScaleTo(new Vector3(0, 1, 1), VanishSeconds));
    }

    public void ShowBalloon(bool isSuccess)
    {
        hintIcon.ShowSprite(isSuccess ? "icon_tips_zwzg" : "icon_tips_zwbz");
        hintBalloons.Object.SetActive(true);
        // A punch that Hide stopped midway can leave a different scale behind.
        hintBalloons.LocalScale = Vector3.One;
        punch = hintBalloons.PunchScale(new Vector3(PunchScale, PunchScale, 0), PunchSeconds, PunchVibrato);
    }

    public void Hide()
    {
        rise?.Stop();
        punch?.Stop();
        sumTf.Object.SetActive(false);
        hintBalloons.Object.SetActive(false);
    }
}
