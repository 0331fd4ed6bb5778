using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>One step of the game clock.</summary>
/// <param name="Number">Counts the steps.</param>
/// <param name="Now">The server's time.</param>
readonly record struct GameTick(int Number, double Now);

/// <summary>
/// Moves the player's maps on: a tick stands for half a second of real time and a minute of the game day. The day itself
/// begins to run when the hotel opens.
/// </summary>
sealed class GameClock(GlobalDataManater player)
{
    const int MinutesADay = 24 * 60;
    const int Sunrise = 6 * 60, Sunset = 18 * 60;

    /// <summary>The row of "Config" that says when the guests get up, and what the people of the venue hear then.</summary>
    const int WakeUpTime = 3, WakeUp = 300;

    int ticks;

    /// <summary>The time of the game day.</summary>
    public int MinuteOfDay { get; set; }

    public WorkType Shift => MinuteOfDay is >= Sunrise and < Sunset ? WorkType.daytime : WorkType.night;

    /// <summary>The minute of the day in a row of "Config", where 702 stands for two minutes past seven.</summary>
    public static int ReadTime(int row)
    {
        var time = GlobalDataManater.Tables.Row("Config", row).Int("deploy");
        return time / 100 * 60 + time % 100;
    }

    public void Tick()
    {
        var tick = new GameTick(++ticks, player.ServerNow);
        foreach (var map in player.Maps) map.UpdateMapTime(tick);
        foreach (var mall in player.curAlpsMallData) mall.UpdateTime(tick.Now);
        player.CalPromotionTime();
        if (player.ModuleActive(ModuleType.Hotel)) PassMinute();
    }

    /// <summary>Goes to a time of this day. What lies before it happens at once; nothing happens twice.</summary>
    public void SkipTo(int minuteOfDay)
    {
        while (MinuteOfDay < minuteOfDay) PassMinute();
        MinuteOfDay = minuteOfDay;
    }

    void PassMinute()
    {
        MinuteOfDay = (MinuteOfDay + 1) % MinutesADay;
        if (MinuteOfDay is Sunrise or Sunset && !player.IsAnimalMap) Bus.Fire("Msg_DayNightChange", Shift);
        if (MinuteOfDay == ReadTime(WakeUpTime))
        {
            Bus.Fire("Msg_AIActionEvent", WakeUp);
            if (World.Current.ServiceOrNull<IHudClock>() is { MoonCameOutState: not 0 })
                Bus.Fire("Msg_ShowSkipNightEvent", false);
        }
        player.GetCurMapData().OpenAndClose(MinuteOfDay);
    }
}
