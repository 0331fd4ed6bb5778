using Quarnel.Rules;

namespace Quarnel;

public sealed partial class GlobalDataManater
{
    /// <summary>In hours.</summary>
    const int BedtimeStart = 21, BedtimeEnd = 7;

    readonly ServerClock serverClock = new();
    readonly GameClock clock;

    public int MinuteOfDay => clock.MinuteOfDay;
    public int m_curHour => clock.MinuteOfDay / 60;

    public int m_curMinute => clock.MinuteOfDay % 60;

    /// <summary>Day or night; the zoo has no night.</summary>
    public WorkType Shift => IsAnimalMap ? WorkType.daytime : clock.Shift;

    /// <summary>Whether the lodgers are in their rooms and hardly any other guest comes.</summary>
    public bool IsBedtime => m_curHour is >= BedtimeStart or < BedtimeEnd;

    internal double ServerNow => serverClock.Now;

    /// <summary>Advances the game by one game minute.</summary>
    public void UpdateTime() => clock.Tick();

    /// <inheritdoc cref="GameClock.SkipTo"/>
    internal void SkipTo(int minuteOfDay) => clock.SkipTo(minuteOfDay);

    public DateTime GetCurrServerTime() => ServerTime.WallClock(ServerNow);

    public DateTime GetSpecServerTime(double seconds) => ServerTime.WallClock(seconds);

    public int GetCurServerTimeStamp() => (int)Math.Round(ServerNow);

    public double GetSecondsToFinishTime(double finishTime) => finishTime - ServerNow;
}
