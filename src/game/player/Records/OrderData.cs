using Quarnel.Rules;

namespace Quarnel;

/// <summary>An order that waits to be shipped, or its slot while it waits for the next order.</summary>
public sealed class OrderData
{
    readonly long waitEnd;

    internal OrderData(int place, OrderRecord record, double now)
    {
        sendId = place.ToString();
        orderId = record.Id.ToString();
        waitEnd = record.WaitEnd;
        UpdateTime(now);
    }

    /// <summary>The place in the map's list, from "0".</summary>
    public string sendId { get; }

    /// <summary>The row id of "SceneOrder".</summary>
    public string orderId { get; }

    /// <summary>The server time at which the wait ends, "0" for none.</summary>
    public string effectiveTime => waitEnd.ToString();

    public string carriageId => "0";

    /// <summary>Seconds of wait left.</summary>
    public double timeRemaining { get; private set; }

    internal void UpdateTime(double now) => timeRemaining = Countdown.SecondsTo(waitEnd, now);
}
