using Quarnel.Engine;

namespace Tutorial;

/// <summary>Fades the venue's colors while the hotel is run down, and lets them return when it is cleaned.</summary>
public sealed class DustVeil : Component, ILateUpdate
{
    const float LiftSeconds = 1.2f;

    float amount = 1;

    public void Lift() => Tweens.Number(this, amount, 0, LiftSeconds, left => amount = left).OnComplete(Destroy);

    /// <summary>Runs late to replace the light that the game's clock has set. The restaurant's own view has no dust.</summary>
    public void LateUpdate()
    {
        var light = DayLight.At(Player.m_curHour + Player.m_curMinute / 60f);
        World.Service<DrawList>().Light = light.Dusty(Player.IsOpenProduct ? 0 : amount);
    }
}
