/*
 * Adds up the time passed to HintUpdate while the hint is wanted, and punches the button's scale
 * whenever the interval is reached.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Punches a button at intervals while it wants the player's attention.</summary>
sealed class HintPulse(Transform button, float intervalSeconds, float punch)
{
    const float PunchSeconds = 0.5f;

    Tween? hintTween;
    float hintTimeCount;

    public void HintUpdate(float seconds, bool isWanted)
    {
        if (!isWanted)
        {
            StopHintUpdate();
            return;
        }
        hintTimeCount += seconds;
        if (hintTimeCount < intervalSeconds) return;
        // The excess is dropped, so one long frame gives one punch, not several.
        hintTimeCount = 0;
        hintTween = button.PunchScale(new Vector3(punch), PunchSeconds, vibrato: 1, elasticity: 0).Loops(2);
    }

    public void StopHintUpdate()
    {
        hintTimeCount = 0;
        // A punch cut short leaves the scale in mid-swing, so it is set back to one.
        if (hintTween is not { IsDone: false }) return;
        hintTween.Stop();
        button.LocalScale = Vector3.One;
    }
}
