namespace Quarnel;

/// <summary>A truck on the road. The truck panel takes it off the list when the truck is back.</summary>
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

    /// <summary>A truck that stands ready.</summary>
    public OrderTransportData()
    {
    }

    /// <summary>The truck's number, from "1".</summary>
    public string transportId { get; } = "";

    /// <summary>The place that the order had in the map's list, from "0".</summary>
    public string sendId { get; } = "";

    /// <summary>Seconds until it is back.</summary>
    public float finishTime { get; private set; }

    public bool isInTransit => finishTime > 0;

    internal void UpdateTime(double now) => finishTime = (float)Countdown.SecondsTo(finish, now);
}
