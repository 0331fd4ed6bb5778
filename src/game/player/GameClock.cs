using Quarnel.Rules;

namespace Quarnel;

/// <summary>One step of the game clock.</summary>
/// <param name="Number">The number of ticks so far.</param>
/// <param name="Now">Server time.</param>
readonly record struct GameTick(int Number, double Now);

/// <summary>
/// Advances the player's maps. A tick is half a second of real time and one minute of game time. The time of day advances only
/// once the hotel is open.
/// </summary>
sealed class GameClock(GlobalDataManater player)
{
    internal const int MinutesPerDay = 24 * 60;
    const int Sunrise = 6 * 60, Sunset = 18 * 60;

    int ticks;

    public int MinuteOfDay { get; set; }

    public WorkType Shift => MinuteOfDay is >= Sunrise and < Sunset ? WorkType.daytime : WorkType.night;

    public void Tick()
    {
        var tick = new GameTick(++ticks, player.ServerNow);
        foreach (var map in player.Maps) map.UpdateMapTime(tick);
        foreach (var mall in player.curAlpsMallData) mall.UpdateTime(tick.Now);
        player.CalPromotionTime();
        if (player.ModuleActive(ModuleType.Hotel)) PassMinute();
    }

    /// <summary>Jumps to a time on the current day, running each skipped minute's events exactly once.</summary>
    public void SkipTo(int minuteOfDay)
    {
        while (MinuteOfDay < minuteOfDay) PassMinute();
        MinuteOfDay = minuteOfDay;
    }

    void PassMinute()
    {
        MinuteOfDay = (MinuteOfDay + 1) % MinutesPerDay;
        if (MinuteOfDay is Sunrise or Sunset && !player.IsAnimalMap) Bus.Fire(Msg.DayNightChange, Shift);
        if (MinuteOfDay == 0 && !player.IsAnimalMap) Bus.Fire(Msg.ShowSkipNightEvent, true);
        if (MinuteOfDay == Tables.MinuteOfDay(ConfigRow.WakeUpTime))
        {
            Bus.Fire(Msg.AIActionEvent, AIActionEventType.WakeUp);
            if (ServiceUpManage.instance is { MoonCameOutState: not 0 })
                Bus.Fire(Msg.ShowSkipNightEvent, false);
        }
        player.GetCurMapData().OpenAndClose(MinuteOfDay);
    }
}
