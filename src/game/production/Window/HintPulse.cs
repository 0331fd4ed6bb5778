using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Punches a button at intervals while it wants the player's attention.</summary>
sealed class HintPulse(Transform button, float intervalSeconds, float punch)
{
    const float PunchSeconds = 0.5f;

    Tween? tween;
    float elapsed;

    public void Update(float seconds, bool isWanted)
    {
        if (!isWanted)
        {
            Stop();
            return;
        }
        elapsed += seconds;
        if (elapsed < intervalSeconds) return;
        elapsed = 0;
        tween = button.PunchScale(new Vector3(punch), PunchSeconds, vibrato: 1, elasticity: 0).Loops(2);
    }

    public void Stop()
    {
        elapsed = 0;
        if (tween is not { IsDone: false }) return;
        tween.Stop();
        button.LocalScale = Vector3.One;
    }
}
