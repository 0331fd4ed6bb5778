using Quarnel.Rules;

namespace Quarnel;

public sealed partial class MapData
{
    ProduceData[] giftBoxes = [];

    /// <summary>Indexed by send id.</summary>
    public List<OrderData> orderData { get; private set; } = [];

    /// <summary>The trucks on the road.</summary>
    public List<OrderTransportData> orderTransportDataLs { get; private set; } = [];

    /// <summary>The gift box in production, at most one.</summary>
    public IReadOnlyList<ProduceData> sceneProduceDatas => giftBoxes;

    internal void SetOrders(IReadOnlyList<OrderRecord> orders, double now) =>
        orderData = [.. orders.Select((order, index) => new OrderData(index, order, now))];

    internal void SetOrder(int index, OrderRecord order, double now)
    {
        var changed = new OrderData(index, order, now);
        orderData.Replace(changed, old => old.sendId == changed.sendId);
    }

    internal void AddShipment(int truck, ShipmentRecord shipment, double now)
    {
        var data = new OrderTransportData(truck, shipment.Place, shipment.Finish, now);
        if (data.isInTransit) orderTransportDataLs.Replace(data, old => old.transportId == data.transportId);
    }

    internal void SetGiftBoxes(IReadOnlyList<ProduceRecord> productions, double now) =>
        giftBoxes = [.. productions.Select(produce => new ProduceData(produce, now))];

    void SetShipments(IReadOnlyDictionary<int, ShipmentRecord> trucks, double now)
    {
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
    /// Requests each finished gift box once. After a reconnect the server resends the list, which resets the requested flags.
    /// </summary>
    void CollectGiftBoxes()
    {
        foreach (var produce in giftBoxes)
        {
            if (produce.SurplusTime > 0 || produce.IsRequested) continue;
            produce.IsRequested = true;
            Player.SendCounted(SocketMessage.Net_GetProduction, "0", produce.RecipeId);
        }
    }
}
