using System.Numerics;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>The seconds left for betting. The last ones tick and pulse.</summary>
public sealed class RouletteCountdown : Component, IUpdate
{
    const int FirstTickSecond = 5, FirstUrgentSecond = 2;

    public Label secondsText = null!;

    int shownSeconds = -1;

    public event Action? Ended;

    public float Seconds { get; private set; }

    public void Restart(float seconds) => Seconds = seconds;

    public void Update()
    {
        if (Seconds <= 0) return;
        Seconds = Math.Max(0, Seconds - World.Time.RealDelta);
        if ((int)Seconds != shownSeconds) Show((int)Seconds);
        if (Seconds == 0) Ended?.Invoke();
    }

    void Show(int seconds)
    {
        shownSeconds = seconds;
        secondsText.Text = $"{seconds:00}";
        if (seconds > FirstTickSecond) return;
        RouletteWindow.Play(seconds > FirstUrgentSecond ? "clock_dida_sound" : "clock_sound2");
        secondsText.Transform.PunchScale(new Vector3(0.4f), 0.4f, vibrato: 2);
    }
}
