using Quarnel.Rules;

namespace Quarnel;

/// <summary>A truck on the road. The truck panel removes it from the list when it returns.</summary>
public sealed class OrderTransportData
{
    readonly long finish;

    internal OrderTransportData(int truck, ShipmentRecord shipment, double now)
    {
        transportId = truck.ToString();
        sendId = shipment.Place.ToString();
        finish = shipment.Finish;
        UpdateTime(now);
        transportTotalTime = Math.Max(shipment.Seconds, finishTime);
    }

    /// <summary>The one-based truck number.</summary>
    public string transportId { get; }

    /// <summary>The zero-based index that the order had in the map's order list.</summary>
    public string sendId { get; }

    /// <summary>Seconds until the truck returns.</summary>
    public float finishTime { get; private set; }

    /// <summary>The length of the whole trip, in seconds.</summary>
    public float transportTotalTime { get; }

    public bool isInTransit => finishTime > 0;

    /// <summary>The share of the trip that is done, from 0 to 1.</summary>
    public float Progress => Math.Clamp(1 - finishTime / Math.Max(1, transportTotalTime), 0, 1);

    internal void UpdateTime(double now) => finishTime = (float)Countdown.SecondsTo(finish, now);
}
