/*
 * Counts down from the value given to Restart and rests at 0. Update redraws the label only when
 * the whole second changes, and raises Ended just in the frame that reaches 0, because later
 * frames return at once until the next Restart.
 */
using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The seconds left for betting. The last ones tick and pulse.</summary>
public sealed class RouletteCountdown : Component, IUpdate
{
    const int FirstTickSecond = 5, FirstUrgentSecond = 2;

    public Label secondsText = null!;

    /// <summary>
    /// Starts at -1, which no countdown shows, so that the first second is drawn.
    /// </summary>
    int shownSeconds = -1;

    public event Action? Ended;

    public float countDownTime { get; private set; }

    public void Restart(float seconds) => countDownTime = seconds;

    public void Update()
    {
        if (countDownTime <= 0) return;
        countDownTime = Math.Max(0, countDownTime - World.Time.RealDelta);
        // The cast cuts off the fraction: 4.9 shows 04, and the last second shows 00.
        if ((int)countDownTime != shownSeconds) Show((int)countDownTime);
        if (countDownTime == 0) Ended?.Invoke();
    }

    void Show(int seconds)
    {
        shownSeconds = seconds;
        secondsText.Text = $"{seconds:00}";
        if (seconds > FirstTickSecond) return;
        // Seconds 5, 4 and 3 play the first sound, 2, 1 and 0 the second.
        Cues.PlayAlways(seconds > FirstUrgentSecond ? "clock_dida_sound" : "clock_sound2");
        secondsText.Transform.PunchScale(new Vector3(0.4f), 0.4f, vibrato: 2);
    }
}
