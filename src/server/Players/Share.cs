namespace Quarnel.Server;

/// <summary>A daily sum that is paid out bit by bit: what has passed since the last time, fractions carried over.</summary>
sealed class Share
{
    const int Day = Rules.Economy.Day;

    public long Since { get; set; }

    /// <summary>What was left over, in parts of a whole day.</summary>
    public double Rest { get; set; }

    /// <summary>The whole part due now at that sum a day.</summary>
    public long Take(double daily, long now)
    {
        var due = daily * Math.Max(0, now - Since) / Day + Rest;
        var whole = (long)Math.Floor(due);
        Since = now;
        Rest = due - whole;
        return whole;
    }
}

/// <summary>How many guests of an area can have paid: so many a second on average, so many at once.</summary>
sealed class PaymentRate
{
    const int ASecond = 5, AtOnce = 100;

    double free = AtOnce;
    long since;

    public int Take(int wanted, long now)
    {
        free = Math.Min(AtOnce, free + ASecond * Math.Max(0, now - since));
        since = now;
        var taken = Math.Min(wanted, (int)free);
        free -= taken;
        return taken;
    }
}
