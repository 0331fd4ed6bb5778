using Quarnel.Engine;

namespace Quarnel;

/// <summary>The typewriter of the got-card page. It types in the center, then moves down to hand out the letters.</summary>
public sealed class TypingAnim : Component
{
    const int Lines = 4;
    const float RecoilSeconds = 0.25f, LeaveSeconds = 0.3f, GoneY = -1700;
    const float LineHeight = 46, CarriageTravel = 60, ParkSeconds = 0.35f, ParkedY = -740, ParkedScale = 0.42f;

    public RectTransform machine = null!, keyboard = null!, carriage = null!, paper = null!;

    Sequence? typing;

    public void Type(float seconds)
    {
        var lineSeconds = (seconds - ParkSeconds) / Lines;
        typing = Tweens.Sequence(this);
        for (var line = 1; line <= Lines; line++)
            typing.Call(() => Cues.PlayAlways("card_typing"))
                .Append(carriage.MoveLocalX(-CarriageTravel, lineSeconds * 0.75f).Ease(Eases.Linear))
                .Join(keyboard.Shake(5, lineSeconds * 0.75f, vibrato: 30))
                .Call(() => OneShotEffects.Play("EFF_card_typed", carriage, seconds: 1))
                .Append(carriage.MoveLocalX(CarriageTravel, lineSeconds * 0.25f))
                .Join(paper.MoveLocalY(paper.LocalPosition.Y + line * LineHeight, lineSeconds * 0.25f));
        typing.Append(machine.MoveLocalY(ParkedY, ParkSeconds).Ease(Eases.InOutQuad))
            .Join(machine.ScaleTo(ParkedScale, ParkSeconds))
            .Join(carriage.MoveLocalX(0, ParkSeconds));
    }

    /// <summary>Jolts the machine as a letter leaves it.</summary>
    public void Recoil() => keyboard.PunchScale(new(0.14f, -0.14f, 0), RecoilSeconds, vibrato: 6);

    /// <summary>Stops typing and drops off the screen.</summary>
    public void Leave()
    {
        typing?.Stop();
        machine.MoveLocalY(GoneY, LeaveSeconds).Ease(Eases.InQuad).OnComplete(() => machine.Object.SetActive(false));
    }
}
