using Quarnel.Rules;

namespace Quarnel;

/// <summary>An order slot: either an order ready to ship or a wait for the next order.</summary>
public sealed class OrderData
{
    readonly long waitEnd;

    internal OrderData(int index, OrderRecord record, double now)
    {
        sendId = index.ToString();
        orderId = record.Id.ToString();
        waitEnd = record.WaitEnd;
        UpdateTime(now);
    }

    /// <summary>The zero-based index in the map's order list.</summary>
    public string sendId { get; }

    /// <summary>The row id of "SceneOrder".</summary>
    public string orderId { get; }

    /// <summary>The server time at which the wait ends, "0" for none.</summary>
    public string effectiveTime => waitEnd.ToString();

    public string carriageId => "0";

    /// <summary>In seconds.</summary>
    public double timeRemaining { get; private set; }

    internal void UpdateTime(double now) => timeRemaining = Countdown.SecondsTo(waitEnd, now);
}
