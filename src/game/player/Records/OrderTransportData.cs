namespace Quarnel;

/// <summary>A truck on the road. The truck panel removes it from the list when it returns.</summary>
public sealed class OrderTransportData
{
    readonly long finish;

    internal OrderTransportData(int truck, int place, long finish, double now)
    {
        transportId = truck.ToString();
        sendId = place.ToString();
        this.finish = finish;
        UpdateTime(now);
    }

    /// <summary>The one-based truck number.</summary>
    public string transportId { get; }

    /// <summary>The zero-based index that the order had in the map's order list.</summary>
    public string sendId { get; }

    /// <summary>Seconds until the truck returns.</summary>
    public float finishTime { get; private set; }

    /// <summary>The length of the whole trip; null if the truck left before this login.</summary>
    public float? TotalSeconds { get; set; }

    public bool isInTransit => finishTime > 0;

    internal bool IsSameTrip(OrderTransportData other) => transportId == other.transportId && finish == other.finish;

    internal void UpdateTime(double now) => finishTime = (float)Countdown.SecondsTo(finish, now);
}
