using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>The clock of the venue: two game minutes pass in a second, while the player is there and the hotel is open.</summary>
sealed class GameClock
{
    const int MinutesADay = 1440;

    /// <summary>The minute of the day when the clock was last set.</summary>
    public int Minute { get; set; } = 480;

    public long SetAt { get; set; }

    public int At(long now, bool runs) =>
        runs ? (int)((Minute + (now - SetAt) * MinutesADay / ServerTime.SecondsAGameDay) % MinutesADay) : Minute;

    public void Set(int minute, long now)
    {
        Minute = (minute + MinutesADay) % MinutesADay;
        SetAt = now;
    }
}
