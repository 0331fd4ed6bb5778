using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>Estimates server time from the last received timestamp and the local time elapsed since.</summary>
sealed class ServerClock
{
    readonly ForwardClock clock = new();
    double serverTime;
    DateTime receivedAt;

    /// <summary>Seconds since the start of 2010.</summary>
    public double Now => serverTime == 0 ? 0 : serverTime + (LocalNow - receivedAt).TotalSeconds;

    DateTime LocalNow => clock.Follow(World.Current.Host.UtcNow);

    public void Set(long now)
    {
        serverTime = now;
        receivedAt = LocalNow;
    }
}
