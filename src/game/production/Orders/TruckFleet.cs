namespace Quarnel;

/// <summary>The delivery trucks of a map, numbered from 1.</summary>
public readonly struct TruckFleet(MapData map)
{
    /// <summary>How many trucks the map's stars allow.</summary>
    public int truckSum => GlobalDataManater.Economy.Trucks(map.MapId.ToInt(), map.StarNum);

    public IEnumerable<OrderTransportData> InTransit => map.orderTransportDataLs.Where(shipment => shipment.isInTransit);

    /// <summary>The lowest number of a usable truck that is at home, or null.</summary>
    public int? FindFreeTruchIndex
    {
        get
        {
            for (var truck = 1; truck <= truckSum; truck++)
                if (ShipmentOf(truck) == null)
                    return truck;
            return null;
        }
    }

    public OrderTransportData? FirstToReturn => InTransit.MinBy(shipment => shipment.finishTime);

    public int GetInTransitTrucksSum() => InTransit.Count();

    /// <summary>Null while the truck is at home.</summary>
    public OrderTransportData? ShipmentOf(int truck) =>
        InTransit.FirstOrDefault(shipment => shipment.transportId.ToInt() == truck);
}
