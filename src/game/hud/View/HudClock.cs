using System.Globalization;
using Quarnel.Engine;

namespace Quarnel;

/// <summary>Shows the time of the game day, with a sun or a moon.</summary>
public sealed class HudClock : HudWidget
{
    public Label amText = null!;
    public SceneObject sun = null!, moon = null!;

    /// <summary>Shows "13:05" as "01:05  PM".</summary>
    public void Show(string time) =>
        amText.Text = TimeOnly.Parse(time, CultureInfo.InvariantCulture).ToString("hh:mm  tt", CultureInfo.InvariantCulture);

    public override void SetUp() => Show($"{Player.m_curHour:00}:{Player.m_curMinute:00}");

    public override void Refresh()
    {
        sun.SetActive(Player.Shift == WorkType.daytime);
        moon.SetActive(Player.Shift == WorkType.night);
    }
}
