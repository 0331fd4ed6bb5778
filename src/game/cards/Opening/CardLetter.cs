using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>A sealed envelope that holds a card face down.</summary>
public sealed class CardLetter : Component
{
    const float FlightSeconds = 0.4f, CardRise = 60, EnvelopeDrop = -190;

    /// <summary>When each step of the opening starts, and when the last one ends, in seconds.</summary>
    const float ShakeAt = 0.3f, SealAt = 0.7f, FlapAt = 0.76f, FlapUpAt = 0.85f, DrawAt = 0.94f, TurnAt = 1.25f, EndAt = 1.55f;

    /// <summary>Edge-on, and as high as the tile that replaces the card.</summary>
    static readonly Vector3 turnedScale = new(0, 2.3f, 1);

    public RectTransform envelope = null!, seal = null!, card = null!;

    /// <summary>The parts of the envelope behind the card and in front of it.</summary>
    public CanvasGroup[] halves = [];

    /// <summary>The flap covers the card while it is closed and lies behind it when open, so it is drawn twice.</summary>
    public RectTransform closedFlap = null!, openFlap = null!;

    public SceneObject sealEffect = null!;

    /// <summary>Flies from a canvas point to a local place.</summary>
    public void Fly(Vector3 start, Vector3 place)
    {
        Transform.Position = start;
        Transform.LocalScale = new Vector3(0.4f);
        Transform.MoveLocal(place, FlightSeconds).Ease(Eases.OutCubic);
        Transform.ScaleTo(1, FlightSeconds).Ease(Eases.OutBack);
        Transform.RotateBy(new(0, 0, place.X > 0 ? -360 : 360), FlightSeconds).Ease(Eases.OutCubic);
    }

    /// <summary>Breaks the seal, drops the envelope and turns the card edge-on.</summary>
    public void Open()
    {
        Transform.SetAsLastSibling();
        var opening = Tweens.Sequence(this)
            .Wait(ShakeAt)
            .Append(envelope.PunchAngles(new(0, 0, 9), SealAt - ShakeAt, vibrato: 16))
            .Join(envelope.ScaleTo(1.15f, SealAt - ShakeAt))
            .Call(BreakSeal)
            .Insert(SealAt, seal.ScaleTo(0, FlapAt - SealAt).Ease(Eases.InQuad))
            .Insert(FlapAt, closedFlap.ScaleTo(new Vector3(1, 0, 1), FlapUpAt - FlapAt).Ease(Eases.InQuad))
            .Insert(FlapUpAt, openFlap.ScaleTo(Vector3.One, DrawAt - FlapUpAt))
            .Insert(DrawAt, card.MoveLocalY(CardRise, TurnAt - DrawAt).Ease(Eases.OutBack))
            .Join(card.ScaleTo(1.6f, TurnAt - DrawAt).Ease(Eases.InQuad))
            .Insert(TurnAt, card.MoveLocalY(0, EndAt - TurnAt))
            .Join(card.ScaleTo(turnedScale, EndAt - TurnAt).Ease(Eases.InCubic));
        foreach (var half in halves)
            opening.Insert(DrawAt, half.Transform.MoveLocalY(EnvelopeDrop, TurnAt - DrawAt))
                .Insert(TurnAt, half.FadeTo(0, (EndAt - TurnAt) / 2));
    }

    void BreakSeal()
    {
        sealEffect.SetActive(true);
        Cues.PlayAlways("card_seal");
    }
}
