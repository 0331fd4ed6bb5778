using Quarnel.Engine;

namespace Quarnel;

/// <summary>Writes a running time into a label. It may be called every frame, and formats once a second.</summary>
struct CountdownText
{
    int? shownSeconds;

    public void Show(Label label, double secondsLeft)
    {
        var seconds = (int)Math.Ceiling(secondsLeft);
        if (seconds != shownSeconds) label.Text = ProductionFormat.TimeStringFormat(seconds);
        shownSeconds = seconds;
    }
}
