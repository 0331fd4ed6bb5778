using System.Collections;
using System.Numerics;
using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The wheel. The ball always ends straight up on its arm, so the arm's rotation decides the pocket.</summary>
public sealed class RouletteWheel : Component
{
    const float RollSeconds = 12, Laps = 9;
    const float SectorDegrees = 13.84f, DegreesOfTwo = 55.5f;
    const float TrackRadius = 318, NumberRadius = 260, PocketRadius = 200;

    /// <summary>The fractions of the roll between which the ball drops from the track and bounces into its pocket.</summary>
    const float DropStart = 0.55f, DropEnd = 0.92f;

    const float Bounces = 3.5f;

    /// <summary>The arm that carries the ball.</summary>
    public RectTransform _turnBall = null!;

    public RectTransform numbers = null!, ball = null!, cap = null!;
    public Label _numText = null!;

    /// <summary>The arm's Euler angles for a number. A blank sector lies between 12 and 13.</summary>
    public static Vector3 GetEndRotation(int winNum) =>
        new(0, 0, DegreesOfTwo + SectorDegrees * ((winNum > 12 ? 1 : 2) - winNum));

    /// <summary>Rolls the ball into a number's pocket and then shows the number.</summary>
    public IEnumerator Spin(int number)
    {
        _turnBall.LocalRotation = Angles.ToRotation(GetEndRotation(number));
        ball.Object.SetActive(true);
        Cues.PlayAlways("roulette");
        Tweens.Start(this, RollSeconds, progress => ball.AnchoredPosition = BallPosition(progress)).Ease(Eases.Linear);
        yield return RollSeconds;
        cap.Object.SetActive(false);
        _numText.Text = number == 0 ? "0" : $"{number:00}";
        _numText.Object.SetActive(true);
        Flight.Pulse(_numText.Rect);
    }

    public void Clear()
    {
        ball.Object.SetActive(false);
        _numText.Object.SetActive(false);
        cap.Object.SetActive(true);
    }

    protected override void Start()
    {
        for (var number = 0; number < RouletteCells.Numbers; number++)
        {
            if (Templates.Create<Label>("RoulettePocket", numbers) is not { } label) return;
            label.Text = $"{number}";
            label.Rect.LocalRotation = Angles.ToRotation(GetEndRotation(number));
            label.Rect.LocalPosition = Vector3.Transform(new(0, NumberRadius, 0), label.Rect.LocalRotation);
        }
    }

    static Vector2 BallPosition(float progress)
    {
        var angle = Laps * MathF.Tau * (Eases.OutQuad(Math.Min(1, progress / DropEnd)) - 1);
        var drop = Math.Clamp((progress - DropStart) / (DropEnd - DropStart), 0, 1);
        var height = (1 - drop) * MathF.Abs(MathF.Cos(drop * drop * Bounces * MathF.PI));
        return new Vector2(MathF.Sin(angle), MathF.Cos(angle)) * float.Lerp(PocketRadius, TrackRadius, height);
    }
}
