using Quarnel.Rules;

namespace Quarnel.Server;

/// <summary>Accrues a daily amount over time, carrying fractions over to the next booking.</summary>
sealed class Accrual
{
    const int Day = Rules.Economy.Day;

    [StoredTime] public long Since { get; set; }

    /// <summary>What is carried over from the last booking: a fraction of a unit, and wages that were not paid.</summary>
    public double Rest { get; set; }

    /// <summary>Returns the whole units accrued since the previous call.</summary>
    public long Take(double daily, long now)
    {
        var due = daily * Math.Max(0, now - Since) / Day + Rest;
        var whole = (long)Math.Floor(due);
        Since = now;
        Rest = due - whole;
        return whole;
    }
}

/// <summary>A token bucket that limits how many guest payments an area can report.</summary>
sealed class PaymentLimiter
{
    const int PerSecond = 5, Burst = 100;

    double free = Burst;
    long since;

    public int Take(int wanted, long now)
    {
        free = Math.Min(Burst, free + PerSecond * Math.Max(0, now - since));
        since = now;
        var taken = Math.Min(wanted, (int)free);
        free -= taken;
        return taken;
    }
}
