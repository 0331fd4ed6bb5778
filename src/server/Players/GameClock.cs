using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>
/// The in-game time of day. It advances two minutes per second while the player is online and the hotel is open.
/// </summary>
sealed class GameClock
{
    const int MinutesPerDay = 1440;

    /// <summary>The minute of the day when the clock was last set.</summary>
    public int Minute { get; set; } = 480;

    [StoredTime] public long SetAt { get; set; }

    public int At(long now, bool runs) =>
        runs ? (int)((Minute + (now - SetAt) * MinutesPerDay / ServerTime.SecondsPerGameDay) % MinutesPerDay) : Minute;

    public void Set(int minute, long now)
    {
        Minute = (minute + MinutesPerDay) % MinutesPerDay;
        SetAt = now;
    }
}
