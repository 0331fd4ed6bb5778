/*
 * Keeps the client's copy of a map's orders, trucks and gift box productions. Server records
 * replace the entries, either all together from SetRecord or one at a time through SetOrder and
 * AddShipment. On each tick UpdateMapTime calls OrderTimeUpdate first and then, on the current map
 * only, CollectGiftBoxes, which relies on the remaining times just updated.
 */
using Quarnel.Rules;

namespace Quarnel;

public sealed partial class MapData
{
    const int GiftBoxRetrySeconds = 3;

    ProduceData[] giftBoxes = [];

    /// <summary>Indexed by send id.</summary>
    public List<OrderData> orderData { get; private set; } = [];

    /// <summary>The trucks on the road.</summary>
    public List<OrderTransportData> orderTransportDataLs { get; private set; } = [];

    /// <summary>The gift box in production, at most one.</summary>
    public IReadOnlyList<ProduceData> sceneProduceDatas => giftBoxes;

    /// <summary>
    /// The position in the server's list becomes the send id, so the order of the records matters.
    /// </summary>
    internal void SetOrders(IReadOnlyList<OrderRecord> orders, double now) =>
        orderData = [.. orders.Select((order, index) => new OrderData(index, order, now))];

    internal void SetOrder(int index, OrderRecord order, double now)
    {
        var changed = new OrderData(index, order, now);
        orderData.Replace(changed, old => old.sendId == changed.sendId);
    }

    internal void AddShipment(int truck, ShipmentRecord shipment, double now)
    {
        var data = new OrderTransportData(truck, shipment, now);
        // A shipment that is not in transit leaves the list unchanged.
        if (data.isInTransit) orderTransportDataLs.Replace(data, old => old.transportId == data.transportId);
    }

    /// <summary>
    /// Builds new objects, so a running retry wait does not carry over.
    /// </summary>
    internal void SetGiftBoxes(IReadOnlyList<ProduceRecord> productions, double now) =>
        giftBoxes = [.. productions.Select(produce => new ProduceData(produce, now))];

    void SetShipments(IReadOnlyDictionary<int, ShipmentRecord> trucks, double now)
    {
        // Starting from an empty list drops trucks that the new record no longer contains.
        orderTransportDataLs = [];
        foreach (var (truck, shipment) in trucks) AddShipment(truck, shipment, now);
    }

    void OrderTimeUpdate(double now)
    {
        foreach (var order in orderData) order.UpdateTime(now);
        foreach (var truck in orderTransportDataLs) truck.UpdateTime(now);
        foreach (var produce in giftBoxes) produce.UpdateTime(now);
    }

    /// <summary>
    /// Requests each finished gift box until it is gone: the server only acknowledges the request while its clock is behind.
    /// </summary>
    void CollectGiftBoxes(double now)
    {
        foreach (var produce in giftBoxes)
        {
            if (produce.SurplusTime > 0 || now < produce.NextRequestAt) continue;
            // Limits requests per box: one sent at 100 blocks the next until 103.
            produce.NextRequestAt = now + GiftBoxRetrySeconds;
            Player.SendCounted(SocketMessage.Net_GetProduction, "0", produce.RecipeId);
        }
    }
}
