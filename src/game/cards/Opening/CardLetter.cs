using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A sealed envelope that holds a card face down.</summary>
public sealed class CardLetter : Component
{
    public const float OpeningSeconds = 1.45f;
    const float FlightSeconds = 0.4f, CardRise = 150, EnvelopeDrop = -70;

    public RectTransform envelope = null!, seal = null!, card = null!;

    /// <summary>The flap covers the card while it is closed and lies behind it when open, so it is drawn twice.</summary>
    public RectTransform closedFlap = null!, openFlap = null!;

    public SceneObject sealEffect = null!;

    public void FlyTo(Vector3 position)
    {
        Transform.LocalScale = new Vector3(0.4f);
        Transform.Move(position, FlightSeconds).Ease(Eases.OutCubic);
        Transform.ScaleTo(1, FlightSeconds).Ease(Eases.OutBack);
        Transform.RotateBy(new(0, 0, position.X > 0 ? -360 : 360), FlightSeconds).Ease(Eases.OutCubic);
    }

    /// <summary>Breaks the seal and draws the card, which ends edge-on after <see cref="OpeningSeconds"/>.</summary>
    public void Open()
    {
        Transform.SetAsLastSibling();
        Tweens.Sequence(this)
            .Append(envelope.PunchAngles(new(0, 0, 9), 0.4f, vibrato: 16))
            .Join(envelope.ScaleTo(1.15f, 0.4f))
            .Call(() => sealEffect.SetActive(true))
            .Append(seal.ScaleTo(0, 0.1f).Ease(Eases.InQuad))
            .Append(closedFlap.ScaleTo(new Vector3(1, 0, 1), 0.12f).Ease(Eases.InQuad))
            .Append(openFlap.ScaleTo(Vector3.One, 0.13f))
            .Append(card.MoveLocalY(CardRise, 0.45f).Ease(Eases.OutBack))
            .Join(envelope.MoveLocalY(EnvelopeDrop, 0.45f))
            .Append(card.ScaleTo(new Vector3(0, 1.4f, 1), 0.25f).Ease(Eases.InCubic));
    }
}
