using Quarnel.Engine;

namespace Quarnel;

/// <summary>The server's time: what it said last, and the time that has passed here since.</summary>
sealed class ServerClock
{
    double said;
    DateTime heardAt;

    /// <summary>Seconds since the start of 2010.</summary>
    public double Now => said == 0 ? 0 : said + (Here - heardAt).TotalSeconds;

    static DateTime Here => World.Current.Host.Now.ToUniversalTime();

    public void Set(long now) => (said, heardAt) = (now, Here);
}
