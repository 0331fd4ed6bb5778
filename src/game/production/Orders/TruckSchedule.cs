using Quarnel.Engine;
using Quarnel.Rules;

namespace Quarnel;

/// <summary>The HUD's bars of the trucks on the road. It also sends the vehicles in the venue off and calls them back.</summary>
public sealed class TruckSchedule : HudWidget
{
    public Button progressBg = null!;

    /// <summary>By truck number, starting with truck 1.</summary>
    public TruckLane[] lanes = [];

    public override void SetUp() => progressBg.Clicked = ProgressBgOnClick;

    public override void Refresh()
    {
        if (Map.orderTransportDataLs.Count == 0 && !progressBg.Object.ActiveSelf) return;
        var fleet = new TruckFleet(Map);
        foreach (var (index, lane) in lanes.Index())
        {
            var truck = index + 1;
            if (fleet.ShipmentOf(truck) is { } shipment)
            {
                lane.Show(shipment);
            }
            else if (lane.Object.ActiveSelf)
            {
                lane.Object.SetActive(false);
                Bus.Fire(Msg.AIActionEvent, AIActionEventType.CallTruckBack, truck);
            }
        }
        Map.orderTransportDataLs.RemoveAll(static shipment => !shipment.isInTransit);
        progressBg.Object.SetActive(Map.orderTransportDataLs.Count > 0);
    }

    /// <summary>The new shipment is the only one whose lane is not in use yet.</summary>
    [HudRoute(Msg.Order, SocketMessage.Net_OrderTransport)]
    void SendNewTruck()
    {
        foreach (var shipment in new TruckFleet(Map).InTransit.ToList())
        {
            var truck = shipment.transportId.ToInt();
            if (lanes.ElementAtOrDefault(truck - 1) is not { Object.ActiveSelf: false }) continue;
            Cues.Play("uiBusBibiSound");
            Bus.Fire(Msg.AIActionEvent, AIActionEventType.SendTruck, truck);
        }
        Refresh();
    }

    void ProgressBgOnClick()
    {
        foreach (var lane in lanes) lane.RevealDistance();
    }
}
